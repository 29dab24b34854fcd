#pragma once

#include "platform/motion/Tween.h"

namespace Fenn::Sandbox::Interactables {

// Shows one of its variants, and the next one whenever somebody says so.
class SequentialTransformActivator : public Behaviour {
public:
    void OnStart() override;
    virtual void ActivateNext() { Activate(); }

protected:
    void Activate();

    int startingIndex = 0;
    size_t currentIndex = 0;  // of the one to show next

private:
    std::vector<Ref<Transform>> transforms;

    BOOST_DESCRIBE_CLASS(SequentialTransformActivator, (Behaviour), (ActivateNext), (startingIndex),
                         (transforms))
};

// Ducks down and pops up again as the next variant. Told so in mid-move, it turns back.
class TweenTransformActivator : public SequentialTransformActivator {
public:
    void OnStart() override;
    void ActivateNext() override;

private:
    float Height() const { return movingTransform->LocalPosition().y; }
    void SetHeight(float height);
    void MoveEnded();

    Ref<Transform> movingTransform;
    float upHeight = 0;  // in its parent
    float downHeight = 0;
    Ease ease = Ease::Unset;
    float moveDuration = 0;  // seconds
    bool startDown = false;
    SceneEvent<> onUp;
    SceneEvent<> onDown;

    Tween tween;
    bool movingUp = false;  // where the next move goes, or the present one

    BOOST_DESCRIBE_CLASS(TweenTransformActivator, (SequentialTransformActivator), (), (),
                         (movingTransform, upHeight, downHeight, ease, moveDuration, startDown, onUp, onDown))
};

}  // namespace Fenn::Sandbox::Interactables
