#pragma once

#include <vector>

#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "presentation/input/InputReader.h"

namespace Fenn::Utils {

// A button that stands in the world: a thing with a collider that answers to touches. Presses and taps that
// began on the UI, or where a sticker lies, are not for it.
class BaseButton : public platform::Behaviour {
public:
    void OnWake() override;  // whoever overrides it calls this one first
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void OnTouchStart(const Input::Gestures::SwipeInput&) {}
    virtual void OnReleased(const Input::Gestures::SwipeInput&) {}  // also of contacts elsewhere
    virtual void OnColliderTap() {}
    virtual void OnColliderSwiped() {}                                     // the swipe began on it
    virtual void OnColliderDragged(const Input::Gestures::SwipeInput&) {}  // a finger moves across it

    virtual bool StickerAtPoint(platform::Vector2 point);

    platform::Ref<Input::InputReader> inputReader;  // may come after the button was enabled
    platform::Ref<platform::Camera> mainCamera;
    platform::Ref<platform::Collider> interactiveCollider;

private:
    void Subscribe();
    platform::Task<> LateSubscription(platform::CancellationToken disabled);

    void OnPressed(const Input::Gestures::SwipeInput& swipe);
    void OnTap(const Input::Gestures::TapInput& tap);
    void OnSwiped(const Input::Gestures::SwipeInput& swipe);
    void OnDragged(const Input::Gestures::SwipeInput& swipe);

    platform::Vector2 InWorld(platform::Vector2 screen) const;
    bool IsAt(platform::Vector2 screen) const;
    bool IsFreeAt(platform::Vector2 screen);  // hit, and nothing shields it

    std::vector<platform::Subscription> subscriptions;
    platform::CancellationSource disabling;

    BOOST_DESCRIBE_CLASS(BaseButton, (platform::Behaviour), (), (inputReader), ())
    friend void Mark(platform::Marks<BaseButton>& marks);
};

}  // namespace Fenn::Utils
