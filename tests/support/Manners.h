#pragma once

#include <map>
#include <memory>

#include "platform/base/Signal.h"
#include "platform/sound/AudioSource.h"
#include "support/Clarity.h"

// Sees to it that everybody is heard out: only what the child does may break off a word. Anything else fails
// the test.
//
// With TINDLE_CLARITY set, each word has to be clear as well.
class Manners : public platform::Living {
public:
    Manners();

private:
    struct Word {
        std::shared_ptr<platform::AudioClip> clip;
        float position;  // seconds
        double begin;    // by the app's clock
    };

    void Listen();

    std::map<const platform::AudioSource*, Word> words;  // those that are being said
    double lastTouch = 0;
    std::unique_ptr<Clarity> clarity;
};
