#pragma once

#include "platform/base/Dictionary.h"
#include "platform/locales/LocalisedReference.h"
#include "platform/sound/AudioClip.h"

namespace Fenn::AudioManager {

// Loads voices in the selected language. A clip that cannot be loaded, or whose load is cancelled, is none.
class LocalisedVOLoader {
public:
    using Clip = std::shared_ptr<platform::AudioClip>;
    using References = std::vector<platform::LocalisedReference>;

    static platform::Task<Clip> LoadAudioFileAsync(platform::LocalisedReference reference,
                                                   platform::CancellationToken cancellation);

    // All at once; in the order of the references, with gaps for what is missing.
    static platform::Task<std::vector<Clip>> LoadAudioFilesAsync(References references,
                                                                 platform::CancellationToken cancellation);

    // By the numbers of their entries; fails when two references have the same.
    static platform::Task<platform::Dictionary<int64_t, Clip>> LoadAudioFilesDictionaryAsync(
        References references, platform::CancellationToken cancellation);
};

}  // namespace Fenn::AudioManager
