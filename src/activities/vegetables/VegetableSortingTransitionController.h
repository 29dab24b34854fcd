#pragma once

#include "platform/motion/Tween.h"

namespace Varrow::Tindle {

// Glides between the view of the gardener and that of the game. A new glide takes over where the last one is.
class VegetableSortingTransitionController : public Behaviour {
public:
    struct AnimEvents {
        SceneEvent<> OnAnimToCharacterComplete;
        SceneEvent<> OnAnimToGameComplete;

        BOOST_DESCRIBE_CLASS(AnimEvents, (), (OnAnimToCharacterComplete, OnAnimToGameComplete), (), ())
    };

    void SnapToCharacterView();
    void AnimateToCharacterView() { Glide(characterViewYPos, animEvents.OnAnimToCharacterComplete); }
    void AnimateToGameView() { Glide(gameViewYPos, animEvents.OnAnimToGameComplete); }

private:
    void Glide(float height, const SceneEvent<>& arrived);

    float characterViewYPos = 0;  // in the world
    float gameViewYPos = 0;
    float duration = 0;  // seconds
    Ease ease = Ease::Unset;
    AnimEvents animEvents;
    Tween sequence;

    BOOST_DESCRIBE_CLASS(VegetableSortingTransitionController, (Behaviour),
                         (SnapToCharacterView, AnimateToCharacterView, AnimateToGameView), (),
                         (characterViewYPos, gameViewYPos, duration, ease, animEvents))
};

}  // namespace Varrow::Tindle
