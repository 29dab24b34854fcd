/*
 * Turns a localized line into a sound that can be played, and binds the parts of an audio service
 * into a container. The path leads from the line to its table, from there to the entry and its
 * clip key, and then as AudioData into the inherited PlayAudio. A step that finds nothing logs its
 * reason and returns no token.
 */
#include "presentation/audio/AudioService.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/locales/Locales.h"

namespace Olm_Core::Audio {

static constexpr const char* speechGroup = "VO";  // of the mixer

AudioPlayTokenPointer LocalizedAudioService::PlayAudio(const LocalizedAudioData& localizedData, bool isLoop,
                                                       CancellationToken cancellationToken) {
    const auto fail = [](const std::string& reason) -> AudioPlayTokenPointer {
        Log::Error("LocalizedAudioService::PlayLocalizedClip " + reason);
        return nullptr;
    };
    const LocalisedReference& line = localizedData.Line();
    // An unset line is caught before the table lookup, so that it gets a message of its own and
    // not one about a missing table.
    if (line.IsEmpty()) return fail("The data names no line.");
    const auto table = The<Locales>().FindAssetTable(line.table);
    if (!table) return fail(fmt::format("AssetTable '{}' not found.", line.table));
    const AssetReference* const clip = table->Find(line.entry);
    if (!clip || !clip->IsSet())
        return fail(
            fmt::format("Entry with key '{}' not found in table '{}'.", line.entry.ToText(), line.table));

    // The AudioData argument selects the inherited overload, not this method again. Its values
    // count as given in code, so no config is needed: the volume is 1 and the clip is unloaded
    // with its scope.
    return PlayAudio(AudioData(clip->RuntimeKey(), speechGroup, AudioClipUnloadType::Scope, 1,
                               localizedData.AudioLayerName()),
                     isLoop, std::move(cancellationToken));
}

void BindAudioService(Container& container, AudioScope scope, const SceneObject& audioSourceTemplate) {
    const bool isProject = scope == AudioScope::Project;
    container.BindInterfaces<Loaders::ResourceManagerAudioLoader>();
    container.Bind<AudioLayersScopeContainer>();
    container.Bind<CorePlaybackAudioController>();  // for players that have a source of their own
    // The plan holds the address of the template, which must therefore stay alive for as long as
    // copies are made from it.
    container.Bind<PoolAudioController>().With(
        AudioSourcesPlan{.original = &audioSourceTemplate,
                         .poolName = isProject ? "ProjectAudioServicePool" : "ActivityAudioServicePool"});
    if (isProject)
        container.Bind<LocalizedAudioService, LocalizedAudioService, AudioService>().Eager();
    else
        container.Bind<LocalizedAudioService>().Eager();
}

}  // namespace Olm_Core::Audio
