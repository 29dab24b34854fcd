#include "presentation/audio_manager/LocalisedVOLoader.h"

#include <fmt/format.h>

#include "platform/tasks/Waits.h"

namespace Fenn::AudioManager {

platform::Task<LocalisedVOLoader::Clip> LocalisedVOLoader::LoadAudioFileAsync(
    platform::LocalisedReference reference, platform::CancellationToken cancellation) {
    try {
        cancellation.ThrowIfCancelled();
        co_return co_await reference.Load<platform::AudioClip>().OrCancelled(cancellation);
    } catch (const std::exception&) {
        co_return nullptr;
    }
}

platform::Task<std::vector<LocalisedVOLoader::Clip>> LocalisedVOLoader::LoadAudioFilesAsync(
    References references, platform::CancellationToken cancellation) {
    std::vector<platform::Task<Clip>> loads;
    for (const platform::LocalisedReference& reference : references)
        loads.push_back(LoadAudioFileAsync(reference, cancellation));
    return platform::WhenAll(std::move(loads));
}

platform::Task<platform::Dictionary<int64_t, LocalisedVOLoader::Clip>>
LocalisedVOLoader::LoadAudioFilesDictionaryAsync(References references,
                                                 platform::CancellationToken cancellation) {
    const std::vector<Clip> clips = co_await LoadAudioFilesAsync(references, cancellation);
    platform::Dictionary<int64_t, Clip> byEntry;
    for (size_t i = 0; i < clips.size(); ++i) {
        const platform::TableEntry& entry = references[i].entry;
        if (byEntry.Contains(entry.Id()))
            throw platform::ArgumentError(fmt::format("The voice '{}' is listed twice.", entry.ToText()));
        byEntry[entry.Id()] = clips[i];
    }
    co_return byEntry;
}

}  // namespace Fenn::AudioManager
