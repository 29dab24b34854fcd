#include "presentation/audio/AudioService.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/locales/Locales.h"

namespace Olm_Core::Audio {

AudioPlayTokenPointer LocalizedAudioService::PlayAudio(const LocalizedAudioData& localizedData, bool isLoop,
                                                       CancellationToken cancellationToken) {
    const std::string key = localizedData.LocalizationKey();
    if (key.empty()) {
        Log::Warning("LocalizedAudioService::PlayLocalizedClip Invalid localized data or empty key.");
        return nullptr;
    }
    const auto fail = [](const std::string& reason) -> AudioPlayTokenPointer {
        Log::Error("LocalizedAudioService::PlayLocalizedClip " + reason);
        return nullptr;
    };
    const std::string& tableName = localizedData.ClipConfig()->TableName;
    if (tableName.empty()) return fail("Missing table name for localized clip.");
    const auto table = The<Locales>().FindAssetTable(tableName);
    if (!table) return fail(fmt::format("AssetTable '{}' not found.", tableName));
    const AssetReference* const clip = table->Find(key);
    if (!clip || !clip->IsSet())
        return fail(fmt::format("Entry with key '{}' not found in table '{}'.", key, tableName));

    const std::string layer = localizedData.SetAudioLayer() ? localizedData.AudioLayerName() : std::string();
    return PlayAudio(AudioData(clip->RuntimeKey(), localizedData.AudioGroupName(), localizedData.UnloadType(),
                               localizedData.AudioVolume(), layer),
                     isLoop, std::move(cancellationToken));
}

void BindAudioService(Container& container, AudioScope scope, const SceneObject& audioSourceTemplate) {
    const bool isProject = scope == AudioScope::Project;
    container.BindInterfaces<Loaders::ResourceManagerAudioLoader>();
    container.Bind<AudioLayersScopeContainer>();
    container.Bind<CorePlaybackAudioController>();  // for players that have a source of their own
    container.Bind<PoolAudioController>().With(
        AudioSourcesPlan{.original = &audioSourceTemplate,
                         .poolName = isProject ? "ProjectAudioServicePool" : "ActivityAudioServicePool"});
    if (isProject)
        container.Bind<LocalizedAudioService, LocalizedAudioService, AudioService>().Eager();
    else
        container.Bind<LocalizedAudioService>().Eager();
}

}  // namespace Olm_Core::Audio
