#include "sticker_sandbox/props/TransformActivators.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::SequentialTransformActivator)
PLATFORM_REGISTER(Fenn::Sandbox::Interactables::TweenTransformActivator)

namespace Fenn::Sandbox::Interactables {

void SequentialTransformActivator::OnStart() {
    currentIndex = size_t(std::max(startingIndex, 0));
    ActivateNext();
}

void SequentialTransformActivator::Activate() {
    if (transforms.empty()) return;
    currentIndex %= transforms.size();
    for (const auto& variant : transforms)
        if (variant) variant->Object().SetActive(variant == transforms[currentIndex]);
    currentIndex = (currentIndex + 1) % transforms.size();
}

void TweenTransformActivator::OnStart() {
    currentIndex = size_t(std::max(startingIndex, 0));
    movingUp = startDown;
    if (startDown) Activate();
    SetHeight(startDown ? downHeight : upHeight);
}

void TweenTransformActivator::ActivateNext() {
    if (tween.IsRunning()) {
        tween.Kill();
        movingUp = !movingUp;
    }
    tween = TweenValue(
        *this, [this] { return Height(); }, movingUp ? upHeight : downHeight,
        [this](float height) { SetHeight(height); },
        {.seconds = moveDuration, .ease = ease, .onEnd = [this] { MoveEnded(); }});
}

void TweenTransformActivator::SetHeight(float height) {
    const Vector3 place = movingTransform->LocalPosition();
    movingTransform->SetLocalPosition({place.x, height, place.z});
}

void TweenTransformActivator::MoveEnded() {
    tween = {};
    const bool wentUp = std::exchange(movingUp, !movingUp);
    (wentUp ? onUp : onDown).Raise();
    if (!wentUp) Activate();
}

}  // namespace Fenn::Sandbox::Interactables
