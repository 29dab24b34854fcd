#pragma once

#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "presentation/input/InputReader.h"

namespace Fenn::Utils {

// A button that stands in the world: a thing with a collider that answers to touches. Presses and taps that
// began on the UI, or where a sticker lies, are not for it.
class BaseButton : public Behaviour {
public:
    void OnWake() override;  // whoever overrides it calls this one first
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void OnTouchStart(const Input::Gestures::SwipeInput&) {}
    virtual void OnReleased(const Input::Gestures::SwipeInput&) {}  // also of contacts elsewhere
    virtual void OnColliderTap() {}
    virtual void OnColliderDoubleTap() { OnColliderTap(); }                // the second of two quick ones
    virtual void OnColliderSwiped() {}                                     // the swipe began on it
    virtual void OnColliderDragged(const Input::Gestures::SwipeInput&) {}  // a finger moves across it

    virtual bool StickerAtPoint(Vector2 point);

    Service<Input::InputReader> inputReader;  // may come after the button was enabled
    Ref<Camera> mainCamera;
    Ref<Collider> interactiveCollider;

private:
    void Subscribe();
    Task<> LateSubscription(CancellationToken disabled);

    void OnPressed(const Input::Gestures::SwipeInput& swipe);
    void OnTap(const Input::Gestures::TapInput& tap);
    void OnDoubleTap(const Input::Gestures::TapInput& tap);
    void OnSwiped(const Input::Gestures::SwipeInput& swipe);
    void OnDragged(const Input::Gestures::SwipeInput& swipe);

    Vector2 InWorld(Vector2 screen) const;
    bool IsAt(Vector2 screen) const;
    bool IsFreeAt(Vector2 screen);  // hit, and nothing shields it

    CancellationSource disabling;

    BOOST_DESCRIBE_CLASS(BaseButton, (Behaviour), (), (inputReader), ())
};

}  // namespace Fenn::Utils
