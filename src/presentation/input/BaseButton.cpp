#include "presentation/input/BaseButton.h"

#include <algorithm>
#include <array>

#include "platform/description/Register.h"
#include "platform/physics/Physics.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Fenn::Utils::BaseButton)

namespace Fenn::Utils {

using Input::Gestures::SwipeInput;
using Input::Gestures::TapInput;

static constexpr std::string_view StickerLayer = "Sticker";
static constexpr size_t MaxTappedColliders = 5;

void BaseButton::OnWake() {
    mainCamera = Camera::Main();
    interactiveCollider = Object().Find<Collider>();
}

void BaseButton::OnEnable() {
    if (inputReader) return Subscribe();
    disabling = {};
    Detach(LateSubscription(disabling.Token()));
}

void BaseButton::OnDisable() { disabling.Cancel(); }

Task<> BaseButton::LateSubscription(CancellationToken disabled) {
    while (!inputReader) co_await Delay(1, disabled);
    Subscribe();
}

void BaseButton::Subscribe() {
    HearWhileEnabled(inputReader->Pressed(), &BaseButton::OnPressed);
    HearWhileEnabled(inputReader->Tapped(), &BaseButton::OnTap);
    HearWhileEnabled(inputReader->DoubleTapped(), &BaseButton::OnDoubleTap);
    HearWhileEnabled(inputReader->Swiped(), &BaseButton::OnSwiped);
    HearWhileEnabled(inputReader->Dragged(), &BaseButton::OnDragged);
    HearWhileEnabled(inputReader->Released(), &BaseButton::OnReleased);
}

void BaseButton::OnPressed(const SwipeInput& swipe) {
    if (IsFreeAt(swipe.StartPosition)) OnTouchStart(swipe);
}

void BaseButton::OnTap(const TapInput& tap) {
    if (IsFreeAt(tap.PressPosition)) OnColliderTap();
}

void BaseButton::OnDoubleTap(const TapInput& tap) {
    if (IsFreeAt(tap.PressPosition)) OnColliderDoubleTap();
}

void BaseButton::OnSwiped(const SwipeInput& swipe) {
    if (IsAt(swipe.StartPosition)) OnColliderSwiped();
}

void BaseButton::OnDragged(const SwipeInput& swipe) {
    if (IsAt(swipe.EndPosition)) OnColliderDragged(swipe);
}

Vector2 BaseButton::InWorld(Vector2 screen) const { return mainCamera->ScreenToWorld(screen).XY(); }

bool BaseButton::IsAt(Vector2 screen) const { return interactiveCollider->Contains(InWorld(screen)); }

bool BaseButton::IsFreeAt(Vector2 screen) {
    return !inputReader->UIPressed() && IsAt(screen) && !StickerAtPoint(InWorld(screen));
}

bool BaseButton::StickerAtPoint(Vector2 point) {
    std::array<Hit, MaxTappedColliders> tappedColliders;
    const size_t count = The<Physics>().HitsAt(point, seenLayers, tappedColliders);
    const int stickers = The<Layers>().Find(StickerLayer);
    return std::any_of(tappedColliders.begin(), tappedColliders.begin() + count,
                       [&](const Hit& hit) { return hit.collider->Object().Layer() == stickers; });
}

}  // namespace Fenn::Utils
