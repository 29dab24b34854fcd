#pragma once

#include "platform/base/Dictionary.h"
#include "platform/locales/LocalisedReference.h"
#include "platform/sound/AudioClip.h"

namespace Fenn::AudioManager {

// Loads voices in the selected language. A clip that cannot be loaded, or whose load is cancelled, is none.
class LocalisedVOLoader {
public:
    using Clip = std::shared_ptr<AudioClip>;
    using References = std::vector<LocalisedReference>;

    static Task<Clip> LoadAudioFileAsync(LocalisedReference reference, CancellationToken cancellation);

    // All at once; in the order of the references, with gaps for what is missing.
    static Task<std::vector<Clip>> LoadAudioFilesAsync(References references, CancellationToken cancellation);

    // By the numbers of their entries; fails when two references have the same.
    static Task<Dictionary<int64_t, Clip>> LoadAudioFilesDictionaryAsync(References references,
                                                                         CancellationToken cancellation);
};

}  // namespace Fenn::AudioManager
