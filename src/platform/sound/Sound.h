#pragma once

#include <limits>
#include <memory>
#include <span>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/sound/AudioSource.h"

namespace platform {

class SoundDevice;
class Voice;

// What all sources are heard through: `The<Sound>()`. It rests while the app is paused.
class Sound {
public:
    enum class Output {
        Speakers,
        Rendered,  // computed frame by frame, so that sound time is frame time; also where there is no card
    };

    Sound();  // rendered when the app's clock goes by hand, as in tests
    ~Sound();
    Sound(const Sound&) = delete;

    Output GetOutput() const;
    void SetOutput(Output output);  // loops begin anew, all else ends

    // The sources that can be heard, or could be if they were louder.
    std::vector<Ref<AudioSource>> Playing() const;

    // Of each frame, when the output is rendered: left and right by turns, from -1 to 1.
    static constexpr int renderRate = 48000;  // moments a second
    Listeners<std::span<const float>> Rendered() { return Listeners(rendered); }

private:
    friend class AudioSource;
    friend class ClipBuffers;

    void Add(AudioSource& source) { sources.push_back(&source); }
    void Remove(AudioSource& source) { std::erase(sources, &source); }

    // What is broken off goes on for a moment, as it would click else.
    void FadeOut(std::unique_ptr<Voice> voice);

    void StayHeard();
    void Step();
    void Balance(float seconds);  // brings some groups to the fore
    void Render(double seconds);

    std::shared_ptr<SoundDevice> device;
    std::vector<AudioSource*> sources;                      // all that are switched on
    std::vector<std::unique_ptr<Voice>> fading;             // no source knows them any more
    std::vector<std::shared_ptr<AudioMixerGroup>> present;  // at the fore, or on the way back
    double owed = 0;                                        // the part of a moment that was not rendered yet
    Signal<std::span<const float>> rendered;

    // For speakers that were lost; on the real clock.
    double nextSearch = std::numeric_limits<double>::infinity();
};

}  // namespace platform
