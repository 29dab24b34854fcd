#pragma once

#include "platform/motion/Tween.h"

namespace platform {

// A tween of its object that stands in the data: things sway, hop and give way to a finger without code.
//
//     { "$type": "TweenPlayer", "does": "Scale", "by": [1.2, 0.7, 1], "seconds": 0.1, "rounds": 2,
//       "backAndForth": true }
class TweenPlayer : public Component {
public:
    enum class Does { Move, Turn, Scale, Hop };
    BOOST_DESCRIBE_NESTED_ENUM(Does, Move, Turn, Scale, Hop)

    // From where its object stands; what it still plays is brought to its end first.
    void Play();
    void Stop() { tween.Kill(); }
    bool IsPlaying() const { return tween.IsRunning(); }

protected:
    void EnterService() override;

private:
    Tween Start(const TweenPlan& plan) const;

    Does does = Does::Move;
    Vector3 by;  // units or degrees, in its parent; factors for a scale; of a hop the way, y being its height
    float seconds = 0.5f;  // of one round
    Ease ease = Ease::Unset;
    float delay = 0;  // seconds
    int rounds = 1;   // 0: on and on
    bool backAndForth = false;
    bool playsAtOnce = false;  // whenever it is switched on
    Tween tween;

    BOOST_DESCRIBE_CLASS(TweenPlayer, (Component), (Play, Stop), (),
                         (does, by, seconds, ease, delay, rounds, backAndForth, playsAtOnce))
};

}  // namespace platform
