#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "platform/physics/Physics.h"
#include "presentation/input/InputReader.h"

// Things that a child drags to a new place, or picks with one tap and sends off with the next.

namespace Varrow::Tindle::Interactors {

class IInteractor {
public:
    virtual ~IInteractor() = default;
    virtual void OnFocus() = 0;
    virtual void OnDeFocus() = 0;
    virtual void OnMove(Vector2 position) = 0;  // in the world
};

class InteractionManager : public Behaviour {
public:
    void OnEnable() override;

private:
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;
    using TapInput = Fenn::Input::Gestures::TapInput;

    void OnPressed(const SwipeInput& swipe);
    void OnDragged(const SwipeInput& swipe);
    void OnReleased(const SwipeInput& swipe);
    void OnTapped(const TapInput& tap);
    void LetGo();
    Vector2 ToWorld(Vector2 screen) const;
    Ref<IInteractor> FindInteractor(Vector2 screen) const;

    Ref<Fenn::Input::InputReader> inputReader;
    Ref<platform::Camera> renderCamera;  // or the main one
    LayerMask castLayerMask;
    bool tappingActive = false;  // one was picked by a tap and waits for the next
    Ref<IInteractor> targetInteractor;

    BOOST_DESCRIBE_CLASS(InteractionManager, (Behaviour), (), (), (inputReader, renderCamera, castLayerMask))
};

// Shines while it is in focus, and glides to where it is sent.
class BasicInteractor : public Behaviour, public IInteractor {
public:
    void OnStart() override;
    void OnUpdate() override;
    void OnFocus() override { spriteRenderer->SetColour(focusedColour); }
    void OnDeFocus() override { spriteRenderer->SetColour(idleColour); }
    void OnMove(Vector2 position) override { MoveToPosition(position); }
    void MoveToPosition(Vector2 position);

private:
    // Behaviour has an `OnFocus` of its own, for the app's window.
    using Behaviour::OnFocus;

    Colour focusedColour;
    float timeToTarget = 0.5f;  // seconds
    Vector2 target;
    Colour idleColour;
    float elapsedTime = 0;
    Ref<SpriteRenderer> spriteRenderer;

    BOOST_DESCRIBE_CLASS(BasicInteractor, (Behaviour), (MoveToPosition), (), (focusedColour, timeToTarget))
};

}  // namespace Varrow::Tindle::Interactors
