#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/sound/AudioSource.h"

// Sees to it that every word can be understood: nobody speaks into another's words, and music and sounds stay
// well below them. Anything else fails the test.
class Clarity {
public:
    Clarity();
    ~Clarity();

    void Listen();  // once a frame

private:
    class Recording;

    struct Word {
        std::shared_ptr<platform::AudioClip> clip;
        float position = 0;                   // seconds
        float power = 0;                      // of all moments so far
        std::map<std::string, float> others;  // the same of what else was heard, by its name
        int shared = 0;                       // frames in which somebody else spoke
    };

    float Power(const platform::AudioSource& source);
    static void Judge(const Word& word);

    std::map<std::string, std::unique_ptr<Recording>> recordings;  // by the clips' keys
    std::map<const platform::AudioSource*, Word> words;            // those that are being said
};
