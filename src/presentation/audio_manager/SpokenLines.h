#pragma once

#include "platform/locales/LocalisedReference.h"
#include "presentation/audio_manager/AudioManager.h"

namespace Fenn::AudioManager {

// What somebody says, in each language for itself. Data names one line, "Voices/hello", or a list of them.
struct SpokenLines {
    std::vector<LocalisedReference> lines;
    AudioClips clips;  // once they are loaded; in the same order, with gaps for what is missing

    operator const AudioClips&() const { return clips; }
    std::shared_ptr<AudioClip> Clip() const { return clips.empty() ? nullptr : clips.front(); }
};

// Loads in the selected language, all at once, what the speaker's described fields name, and `more`, which
// lies deeper in them. Once it is cancelled it touches nothing more.
Task<> LoadLines(Behaviour& speaker, CancellationToken token, std::vector<SpokenLines*> more = {});

}  // namespace Fenn::AudioManager

namespace platform {

template <>
struct Form<Fenn::AudioManager::SpokenLines> {
    static void Read(Fenn::AudioManager::SpokenLines& value, Reader& reader);
    static void Write(const Fenn::AudioManager::SpokenLines& value, Writer& writer);
};

}  // namespace platform
