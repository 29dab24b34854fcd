/*
 * Lets pictures be pulled out of a tray, carried by the finger and set down in the meadow or back
 * in the tray. Basket listens to the input and holds at most one picture, and a filled hand turns
 * further takings away. Both a slot dragged out and a touched picture end in Take, OnLateUpdate
 * moves what is held, and LetGo decides where it stays. Pictures that stand in the meadow hop at
 * music events.
 */
#include "platform/description/Register.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Tween.h"
#include "platform/objects/SceneEvent.h"
#include "platform/objects/World.h"
#include "platform/services/Container.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/HitTest.h"
#include "presentation/audio_manager/MusicEventListener.h"
#include "presentation/camera/CameraDragMovement.h"
#include "presentation/widgets/TrayManager.h"

// The pictures: in the tray, in the child's hand, and in the meadow.

namespace Show {

using Fenn::Input::Gestures::SwipeInput;

// Shows one thing and hides another while its slot is selected, or its picture is out.
class SlotLook : public Behaviour, public Fenn::Tray::ITraySlotEffect {
public:
    std::vector<Fenn::Tray::TraySlotEffectType> AppliedOn() const override { return on; }
    void Activate() override { Switch(true); }
    void Deactivate() override { Switch(false); }

private:
    // Either object may be left out, and the other is still switched.
    void Switch(bool isOn) {
        if (shows) shows->SetActive(isOn);
        if (hides) hides->SetActive(!isOn);
    }

    std::vector<Fenn::Tray::TraySlotEffectType> on;
    Ref<SceneObject> shows;
    Ref<SceneObject> hides;

    BOOST_DESCRIBE_CLASS(SlotLook, (Behaviour), (), (), (on, shows, hides))
};
PLATFORM_REGISTER(SlotLook)

class Basket;

// Stands in the meadow, and can be picked up again.
class Picture : public Behaviour, public IPointerDown {
public:
    void OnPointerDown(PointerEvent& event) override;
    // Set by TakeOut right after the copying. OnPointerDown uses it unchecked, so a picture made
    // in another way needs it as well.
    Ref<Basket> basket;

private:
    BOOST_DESCRIBE_CLASS(Picture, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Picture)

// Fills the tray, and carries what is taken out of it to where the finger lets go. The camera stands still
// while a finger is busy with anything but the ground.
class Basket : public Varrow::Tindle::Sandbox::MusicEventListener {
public:
    void Take(Picture& picture);

    void OnStart() override;
    void OnLateUpdate() override;
    void OnAudioEventEventTriggered(int eventID) override;

private:
    Task<> MakeEndless();
    void Touch(const SwipeInput& swipe);
    void TakeOut(int32_t slot, Vector2 place);
    void LetGo(const SwipeInput& swipe);
    Vector3 InWorld(Vector2 screen) const { return Camera::Main()->ScreenToWorld(screen); }
    // The endless tray has more slots than there are pictures, so the number wraps: with 5
    // pictures, slot 7 shows 7 % 5 = 2. The list must not be empty, as there is no remainder by
    // zero.
    const std::shared_ptr<Sprite>& SpriteOf(int32_t slot) const { return pictures[slot % pictures.size()]; }

    std::vector<std::shared_ptr<Sprite>> pictures;
    Ref<Picture> pictureTemplate;
    Ref<Fenn::Tray::TrayManager> tray;
    Ref<Canvas> trayCanvas;
    Ref<Olm_Core::EnvCore::CameraControl::CameraDragMovement> movement;
    Service<Fenn::Input::InputReader> inputReader;
    SceneEvent<> takenOut;
    SceneEvent<> putBack;

    Vector2 finger;  // on the screen
    Vector3 grip;    // from the finger to the picture in hand
    Ref<Picture> inHand;
    // Those that hop. The one in hand is not among them, or the music would pull it from the
    // finger.
    std::vector<Ref<Picture>> standing;
    // Only ever goes up, to give each picture set down a higher sorting order than the last.
    int count = 0;

    BOOST_DESCRIBE_CLASS(Basket, (MusicEventListener), (), (),
                         (pictures, pictureTemplate, tray, trayCanvas, movement, inputReader, takenOut,
                          putBack))
};
PLATFORM_REGISTER(Basket)

void Picture::OnPointerDown(PointerEvent&) { basket->Take(*this); }

void Basket::OnStart() {
    inputReader->Pressed().Add(this, &Basket::Touch);
    inputReader->Dragged().Add(this, [this](const SwipeInput& swipe) { finger = swipe.EndPosition; });
    inputReader->Released().Add(this, &Basket::LetGo);
    tray->DraggedOut().Add(this, &Basket::TakeOut);
    tray->AddSlots(pictures);
    Detach(MakeEndless());
}

void Basket::Touch(const SwipeInput& swipe) {
    // Another press while a picture is in hand must neither shift it nor set the camera free.
    if (inHand) return;
    finger = swipe.StartPosition;
    // Whatever is hit in the world counts as no ground, so the camera moves only for a press on
    // nothing, and outside the UI.
    const bool isOnGround = !The<HitTest>().InWorld(InWorld(finger).XY());
    movement->ActivateMovement(isOnGround && !inputReader->UIPressed());
}

// A frame later, when the tray knows how wide its slots are together.
Task<> Basket::MakeEndless() {
    co_await NextFrame(Lifetime());
    const auto scroll = tray->GetInfiniteScrollRect();
    // Set before the scroll is enabled, so that it has its callback from the start. Each duplicate
    // becomes a real slot of the tray, with its sprite wrapped by SpriteOf.
    scroll->SetDuplicateContentChildCallback(
        [this](SceneObject&, int index, SceneObject&) { tray->AddSlot(SpriteOf(index)); });
    scroll->SetEnabled(true);
}

void Basket::TakeOut(int32_t slot, Vector2 place) {
    if (inHand) return;
    const Ref<Picture> picture = The<World>().Copy(*pictureTemplate, {.position = place});
    picture->basket = this;
    picture->Object().Find<SpriteRenderer>()->SetSprite(SpriteOf(slot));
    takenOut.Raise();
    Take(*picture);
    // After Take, which measures a grip of its own. Zero puts the picture's origin right at the
    // finger, instead of at the distance where the tray dropped it.
    grip = {};
}

void Basket::Take(Picture& picture) {
    if (inHand) return;
    movement->ActivateMovement(false);
    Transform& place = picture.Place();
    // Finishes a hop or a bounce first, so that the grip is measured from where the picture rests
    // and not from mid-air.
    CompleteTweens(place);
    std::erase(standing, Ref<Picture>(&picture));
    picture.Object().Find<SpriteRenderer>()->SetSortingLayer("Foreground");
    inHand = &picture;
    inputReader->Hold(inHand);
    // Keeps the picture under the finger where it was touched: at x = 3 with the finger at 2.5, it
    // stays 0.5 to the right.
    grip = place.Position() - InWorld(finger);
    ScaleTo(place, {1.2f, 1.2f, 1}, {.seconds = 0.2f, .ease = Ease::OutBack});
}

void Basket::OnLateUpdate() {
    // The finger is kept in screen coordinates and converted anew each frame, so the picture
    // follows it even if the camera has moved.
    if (inHand) inHand->Place().SetPosition(InWorld(finger) + grip);
}

void Basket::LetGo(const SwipeInput& swipe) {
    if (!inHand) return;
    // The hand is emptied first, so that it is free on both ways out, and OnLateUpdate no longer
    // moves the picture.
    Picture& picture = *std::exchange(inHand, nullptr);
    Transform& place = picture.Place();
    CompleteTweens(place);
    // Over the tray the picture shrinks away and is destroyed when the tween ends. Take has
    // already removed it from standing, so nothing there refers to it.
    if (!The<HitTest>().At(swipe.EndPosition, *trayCanvas).empty()) {
        ScaleTo(place, {}, {.seconds = 0.2f, .onEnd = [&picture] { picture.Object().Destroy(); }});
        return putBack.Raise();
    }
    auto& renderer = *picture.Object().Find<SpriteRenderer>();
    renderer.SetSortingLayer("Main");
    renderer.SetSortingOrder(++count);
    ScaleTo(place, {1, 1, 1}, {.seconds = 0.5f, .ease = Ease::OutElastic});
    standing.emplace_back(&picture);
}

// The pictures hop with the music.
void Basket::OnAudioEventEventTriggered(int) {
    for (const Ref<Picture>& picture : standing) {
        Transform& place = picture->Place();
        // An event may come in the middle of a hop. Completing that one lands the picture first;
        // otherwise its raised position would become the new ground, and it would climb with every
        // event.
        CompleteTweens(place);
        JumpTo(place, place.Position(), {.height = 0.5f, .count = 2}, {.seconds = 0.8f});
    }
}

}  // namespace Show
