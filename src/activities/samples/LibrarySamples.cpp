#include "activities/samples/LibrarySamples.h"

#include "platform/base/Maths.h"
#include "platform/pointer/Keys.h"

PLATFORM_REGISTER(Fenn::Input::Sample::Scripts::InputReporting)
PLATFORM_REGISTER(Fenn::Input::Sample::Scripts::CameraController)
PLATFORM_REGISTER(Fenn::Parallax::Sample::Scripts::CameraController)
PLATFORM_REGISTER(Fenn::Tray::Samples::HideSlotVisual)
PLATFORM_REGISTER(Fenn::Tray::Samples::SlotEventSubscriptionExample)
PLATFORM_REGISTER(Fenn::Tray::Samples::SlotInstantiation)
PLATFORM_REGISTER(Fenn::AudioEvents::Samples::MusicEventListener)
PLATFORM_REGISTER(Fenn::AudioEvents::Samples::MusicEventManagerInstaller)
PLATFORM_REGISTER(AudioButton)

// The main camera, for a sample that was given none.
static Ref<Camera> FindCamera(const Behaviour& sample) {
    Log::Info(
        fmt::format("{} was not assigned on {} assigning the main camera.", "targetCamera", sample.Name()));
    const Ref<Camera> camera = Camera::Main();
    if (!camera) Log::Info("Could not identify a camera in the scene, please add one.");
    return camera;
}

namespace Fenn::Input::Sample::Scripts {

void InputReporting::OnStart() {
    lastInput = lastInputText->Text();
    lastTap = lastTapText->Text();
}

template <class Gesture>
void InputReporting::Report(Listeners<const Gesture&> gesture, const Ref<Label>& text,
                            const std::string& caption, const std::string& name) {
    HearWhileEnabled(gesture,
                     [&text, &caption, name](const Gesture&) { text->SetText(caption + " " + name); });
}

void InputReporting::OnEnable() {
    Report(inputReader->Pressed(), lastInputText, lastInput, "Pressed");
    Report(inputReader->PotentiallySwiped(), lastInputText, lastInput, "PotentiallySwiped");
    Report(inputReader->Dragged(), lastInputText, lastInput, "Dragged");
    Report(inputReader->Swiped(), lastInputText, lastInput, "Swiped");
    Report(inputReader->Released(), lastInputText, lastInput, "Released");
    Report(inputReader->Tapped(), lastTapText, lastTap, "Tap");
    Report(inputReader->SlowTap(), lastTapText, lastTap, "Slow Tap");
    Report(inputReader->DoubleTapped(), lastTapText, lastTap, "Double Tap");
}

void CameraController::OnStart() {
    if (!targetCamera) targetCamera = FindCamera(*this);
    if (targetCamera) movementTarget = targetCamera->Place().Position().x;
}

void CameraController::OnEnable() { HearWhileEnabled(inputReader->Dragged(), &CameraController::OnDragged); }

void CameraController::OnDragged(const Gestures::SwipeInput& swipe) {
    if (!targetCamera || std::abs(targetCamera->Place().Position().x - movementTarget) >= movementPadding)
        return;
    const Vector2 moved = swipe.EndPosition - swipe.PreviousPosition;
    const float part = targetCamera->ScreenToViewport(moved).x;
    movementTarget = std::clamp(movementTarget - part * dragSpeed, minXBounds, maxXBounds);
}

void CameraController::OnUpdate() {
    if (!targetCamera) return;
    Transform& place = targetCamera->Place();
    if (IsNear(place.Position().x, movementTarget)) return;
    const float share = std::clamp(The<Clock>().Delta() * dragSpeed, 0.0f, 1.0f);
    place.SetPosition(Lerp(place.Position(), Vector3(movementTarget, 0, 0), share));
}

}  // namespace Fenn::Input::Sample::Scripts

namespace Fenn::Parallax::Sample::Scripts {

void CameraController::OnStart() {
    if (targetCamera) return;
    if (const Ref<Camera> camera = FindCamera(*this)) targetCamera = &camera->Place();
}

void CameraController::OnUpdate() {
    const Keys& keys = The<Keys>();
    const float direction = keys.Get("A").IsHeld() ? -1.0f : keys.Get("D").IsHeld() ? 1.0f : 0.0f;
    if (!targetCamera || direction == 0) return;
    Vector3 place = targetCamera->Position();
    place.x = std::clamp(place.x + direction * movementSpeed * The<Clock>().Delta(), minXBounds, maxXBounds);
    targetCamera->SetPosition(place);
}

}  // namespace Fenn::Parallax::Sample::Scripts

namespace Fenn::Tray::Samples {

void HideSlotVisual::Activate() {
    visual->SetColour({0, 0, 0, 0});
    if (!image) image = visual->GetSprite();
    visual->SetSprite(nullptr);
}

void HideSlotVisual::Deactivate() {
    if (!image) return;
    visual->SetColour({1, 1, 1, 1});
    visual->SetSprite(image);
}

void SlotEventSubscriptionExample::OnStart() {
    const auto found = std::ranges::find_if(
        trayManagers, [](const Ref<TrayManager>& tray) { return tray && tray->Object().IsActive(); });
    if (found == trayManagers.end())
        return Log::Error(
            "Unable to find any active tray managers. Please one of the tray examples are active in the "
            "scene.");
    TrayManager& tray = **found;
    Hear(tray.SlotTapped(), [](int32_t index) { Log::Info(fmt::format("Slot tapped: {}", index)); });
    Hear(tray.Cancelled(), [] { Log::Info("Cancelled"); });
    Hear(tray.DraggedOut(), [](int32_t index, Vector2) { Log::Info(fmt::format("Dragged out: {}", index)); });
    Hear(tray.HoverEnter(), [] { Log::Info("Hover enter"); });
    Hear(tray.HoverExit(), [] { Log::Info("Hover exit"); });
}

void SlotInstantiation::OnStart() {
    if (!provideTemplates) return trayManager->AddSlots(slotSprites);
    if (slotTemplates.empty()) return Log::Error("Please assign a slot template to " + Name() + ".");
    trayManager->AddSlots(slotTemplates);
}

}  // namespace Fenn::Tray::Samples

void Fenn::AudioEvents::Samples::MusicEventListener::OnEvent(int id) {
    if (std::ranges::find(ignoreEvents, id) == ignoreEvents.end())
        Log::Info(fmt::format("Received event: {}", id));
}
