#pragma once

#include "platform/motion/Tween.h"

namespace Varrow::Tindle::Tracing::BathTime {

struct TeoHat {
    std::string id;  // the shape that it belongs to
    Ref<SceneObject> hatObject;
    float startingPosition = 0;  // height of the one who wears it, in the world, while the shape is traced
    float payoffPosition = 0;    // the same when the hat is shown

    BOOST_DESCRIBE_CLASS(TeoHat, (), (id, hatObject, startingPosition, payoffPosition), (), ())
};

// Rises with a hat in the shape that was traced, and goes down again.
class TeoHatPayoff : public Behaviour {
public:
    void OnWake() override;

    void PrepareHat(const std::string& id);  // in either case; one without a hat keeps the one before
    void Show();
    void Hide();

private:
    void MoveToHeight(float height, float seconds, Ease ease);  // in place of the last move

    float showDuration = 1;    // seconds
    float hidePosition = -10;  // height in the world
    float hideDuration = 1;    // seconds
    std::vector<TeoHat> hatPayoffs;

    const TeoHat* currentHat = nullptr;
    Tween move;

    BOOST_DESCRIBE_CLASS(TeoHatPayoff, (Behaviour), (PrepareHat, Show, Hide), (),
                         (showDuration, hidePosition, hideDuration, hatPayoffs))
};

}  // namespace Varrow::Tindle::Tracing::BathTime
