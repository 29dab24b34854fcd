#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/sound/AudioClip.h"
#include "support/TestApp.h"

// Hears what the app of a test plays.
class Ears {
public:
    explicit Ears(TestApp&);

    // Of the last so many frames: 0 is silence, and a sine wave as loud as can be is 0.7.
    float Loudness(size_t frames = 1) const;

    // The clips that play, muted ones too, each with the group it plays through: "Bell (SFX)", "Song".
    std::vector<std::string> Playing() const;
    bool HearVoice() const;  // somebody speaks

    // A steady tone, for tests that need a sound and no file.
    static std::shared_ptr<platform::AudioClip> Tone(const std::string& name, float seconds,
                                                     float hertz = 440);

private:
    std::shared_ptr<std::vector<float>> heard;  // the mean power of each frame
};
