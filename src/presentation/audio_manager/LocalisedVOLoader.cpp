/*
 * Turns localised references into audio clips, singly, as a list or keyed by entry. The list and
 * the dictionary both rest on the single load, which answers an empty reference, a failure or a
 * cancellation with a null clip, so one bad reference does not spoil the rest.
 */
#include "presentation/audio_manager/LocalisedVOLoader.h"

#include <fmt/format.h>

#include "platform/tasks/Waits.h"

namespace Fenn::AudioManager {

Task<LocalisedVOLoader::Clip> LocalisedVOLoader::LoadAudioFileAsync(LocalisedReference reference,
                                                                    CancellationToken cancellation) {
    if (reference.IsEmpty()) co_return nullptr;
    try {
        cancellation.ThrowIfCancelled();
        co_return co_await reference.Load<AudioClip>().OrCancelled(cancellation);
    } catch (const std::exception&) {
        // Cancellation ends here too, so a caller that must tell it from a missing clip has to ask
        // the token itself.
        co_return nullptr;
    }
}

Task<std::vector<LocalisedVOLoader::Clip>> LocalisedVOLoader::LoadAudioFilesAsync(
    References references, CancellationToken cancellation) {
    std::vector<Task<Clip>> loads;
    for (const LocalisedReference& reference : references)
        loads.push_back(LoadAudioFileAsync(reference, cancellation));
    return WhenAll(std::move(loads));
}

Task<Dictionary<int64_t, LocalisedVOLoader::Clip>> LocalisedVOLoader::LoadAudioFilesDictionaryAsync(
    References references, CancellationToken cancellation) {
    const std::vector<Clip> clips = co_await LoadAudioFilesAsync(references, cancellation);
    Dictionary<int64_t, Clip> byEntry;
    // Clips come in the order of their references, so i fits both lists. Entry ids 7, 9, 7 throw
    // at the third, after all the loads have ended.
    for (size_t i = 0; i < clips.size(); ++i) {
        const TableEntry& entry = references[i].entry;
        if (byEntry.Contains(entry.Id()))
            throw ArgumentError(fmt::format("The voice '{}' is listed twice.", entry.ToText()));
        byEntry[entry.Id()] = clips[i];
    }
    co_return byEntry;
}

}  // namespace Fenn::AudioManager
