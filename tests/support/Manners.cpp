#include "support/Manners.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "platform/pointer/Keys.h"
#include "platform/runtime/Clock.h"
#include "platform/sound/Sound.h"

using namespace platform;

Manners::Manners() {
    if (std::getenv("TINDLE_CLARITY")) clarity = std::make_unique<Clarity>();
    The<Sound>().Rendered().Add(this, [this](std::span<const float>) { Listen(); });
}

void Manners::Listen() {
    if (clarity) clarity->Listen();
    const double now = The<Clock>().Now();
    const Press& touch = The<Keys>().Any();
    if (touch.IsHeld() || touch.WentUp()) lastTouch = now;

    const std::map<const AudioSource*, Word> before = std::exchange(words, {});
    for (const Ref<AudioSource>& source : The<Sound>().Playing()) {
        if (!source->Group() || source->Group()->Name() != "VO" || !source->Clip() || source->IsLooping())
            continue;
        const auto known = before.find(source.Get());
        const bool goesOn = known != before.end() && known->second.clip == source->Clip() &&
                            known->second.position <= source->Position();
        words[source.Get()] = {source->Clip(), source->Position(), goesOn ? known->second.begin : now};
    }

    constexpr double answerTime = 1;  // second in which a touch is answered
    constexpr float breath = 0.1f;    // seconds at the end of a clip that nobody misses
    for (const auto& [source, word] : before) {
        const auto still = words.find(source);
        if (still != words.end() && still->second.begin == word.begin) continue;
        if (word.position >= word.clip->Length() - breath) continue;
        if (word.begin <= lastTouch && now - lastTouch < answerTime) continue;
        ADD_FAILURE() << fmt::format("'{}' is broken off after {:.1f} of {:.1f} seconds{}.",
                                     word.clip->Name(), word.position, word.clip->Length(),
                                     words.empty() ? "" : " by '" + words.begin()->second.clip->Name() + "'");
    }
}
