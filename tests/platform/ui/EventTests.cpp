/*
 * Sends simulated fingers and a mouse over a small scene and checks which objects hear which
 * pointer events, and in what order. The components defined here write each event, with the name
 * of their object, into a shared story, which a test takes and compares after every gesture. A
 * press goes to the object under the finger, while a drag may go to a parent that handles
 * dragging. The last tests look at hit testing itself: coverage, clipping, cameras, the order of
 * canvases and layers.
 */
#include <cmath>

#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/drawing/Camera.h"
#include "platform/pointer/PointerStream.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/EventTrigger.h"
#include "platform/ui/HitTest.h"
#include "support/Fingers.h"
#include "support/Printers.h"
#include "support/Story.h"

namespace {

// Puts the object's name in front. The :: is needed, because this function hides the global one of
// the same name and its signature does not fit the call.
void Note(const Component& component, const std::string& what) { ::Note(component.Name() + ":" + what); }

class Pad : public Behaviour, public IPointerDown, public IPointerUp, public IPointerClick {
public:
    void OnPointerDown(PointerEvent&) override { Note(*this, "down"); }
    void OnPointerUp(PointerEvent&) override { Note(*this, "up"); }
    // A click can still arrive after a drag has begun. The story marks it so that tests can tell
    // the two apart.
    void OnPointerClick(PointerEvent& event) override {
        Note(*this, event.isDragging ? "click dragged" : "click");
    }
    BOOST_DESCRIBE_CLASS(Pad, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Pad)

class Strip : public Behaviour, public IBeginDrag, public IDrag, public IEndDrag {
public:
    void OnBeginDrag(PointerEvent&) override { Note(*this, "begin"); }
    void OnDrag(PointerEvent& event) override {
        // Only the horizontal movement since the last event is written, rounded to whole pixels,
        // so a vertical drag appears as "drag 0".
        Note(*this, "drag " + std::to_string(std::lround(event.delta.x)));
    }
    void OnEndDrag(PointerEvent&) override { Note(*this, "end"); }
    // Tells the event system whether the strip could really move. The answer decides if a long
    // drag takes the click away from the child.
    bool HasRoom(Vector2) const override { return hasRoom; }

    bool hasRoom = true;

    BOOST_DESCRIBE_CLASS(Strip, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Strip)

class Lawn : public Behaviour, public IPointerEnter, public IPointerExit {
public:
    void OnPointerEnter(PointerEvent&) override { Note(*this, "enter"); }
    void OnPointerExit(PointerEvent&) override { Note(*this, "exit"); }
    BOOST_DESCRIBE_CLASS(Lawn, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Lawn)

// A tray across the lower edge with a slot in it, 100 to 200 pixels from the left, and a lid elsewhere.
struct EventTest : testing::Test {
    EventTest() {
        // The story is global and would otherwise begin with what an earlier test left there.
        story.clear();
        app.Put("ui.scene", R"({"objects": [
            {"name": "Events", "components": [{"$type": "EventSystem"}]},
            {"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
                {"name": "Tray", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0, 0], "size": [0, 100]},
                 "components": [{"$type": "Image"}, {"$type": "Strip"}], "children": [
                    {"name": "Slot", "rect": {"anchor": [0, 0], "pivot": [0, 0], "position": [100, 0]},
                     "components": [{"$type": "Image"}, {"$type": "Pad"}]}]},
                {"name": "Lawn", "rect": {"anchor": [0, 1], "pivot": [0, 1], "size": [400, 400]},
                 "components": [{"$type": "Image"}, {"$type": "Lawn"}], "children": [
                    {"name": "Flower", "rect": {}, "components": [{"$type": "Image"}, {"$type": "Lawn"}]}]}]}]})");
        app.Open("ui");
    }

    TestApp app;
    Fingers fingers{app};
};

}  // namespace

TEST_F(EventTest, AChildTakesThePressAndTheStripTheDrag) {
    fingers.Tap("Slot");
    EXPECT_EQ(TakeStory(), "Slot:down Slot:up Slot:click");
    fingers.Drag(Vector2{110, 50}, Vector2{190, 50}, 4);
    // Each of the four moves is 20 pixels. The first is too short to begin a drag, so the drag
    // starts with the second and three of them are heard. The finger has travelled 80 pixels by
    // the end, and the slot gets no click although it is lifted there.
    EXPECT_EQ(TakeStory(), "Slot:down Tray:begin Tray:drag 20 Tray:drag 20 Tray:drag 20 Slot:up Tray:end");
    fingers.Drag(Vector2{150, 50}, Vector2{168, 50}, 2);
    EXPECT_EQ(TakeStory(), "Slot:down Slot:up Slot:click") << "The taps of small children slide.";
    fingers.Drag(Vector2{150, 50}, Vector2{174, 50}, 1);
    // 24 pixels in one move are enough to begin a drag, unlike the 18 before, but too few to cost
    // the slot its click. So the strip hears its drag and the slot a click marked as dragged.
    EXPECT_EQ(TakeStory(), "Slot:down Tray:begin Tray:drag 24 Slot:up Slot:click dragged Tray:end");
    app.Find("Tray")->Find<Strip>()->hasRoom = false;
    fingers.Drag(Vector2{110, 50}, Vector2{190, 50}, 1);
    // The same 80 pixels as in the first drag, but a strip without room leaves the click to its
    // child.
    EXPECT_EQ(TakeStory(), "Slot:down Tray:begin Tray:drag 80 Slot:up Slot:click dragged Tray:end");
    fingers.Drag(Vector2{150, 50}, Vector2{150, 300}, 1);
    // The finger is lifted above the slot, outside of it, so there is no click, even though the
    // strip still has no room.
    EXPECT_EQ(TakeStory(), "Slot:down Tray:begin Tray:drag 0 Slot:up Tray:end");
}

TEST_F(EventTest, AWholeDragWithinOneFrameReachesReadersFirstAndThenTheUi) {
    PointerReader reader;
    // These signs are appended directly and bring their own space, hence the space at the start of
    // the expected text.
    reader.Sampled().Add([](const PointerSample& sample) { story += sample.hasContact ? " +" : " -"; });
    reader.SetEnabled(true);
    fingers.Press(Vector2{110, 50});
    fingers.Move(Vector2{190, 50});
    fingers.Lift();
    app.Step();
    // Press, move and lift all fall into one frame, yet none is merged or lost. For each sample
    // the reader comes first and the events of the interface follow.
    EXPECT_EQ(TakeStory(), " + Slot:down + Tray:begin Tray:drag 80 - Slot:up Tray:end");
}

TEST_F(EventTest, FingersHaveTheirOwnPresses) {
    fingers.Press("Slot", 1);
    fingers.Press("Flower", 2);
    app.Step();
    // Entering the flower also enters the lawn, its parent. Neither handles presses, so no "down"
    // is written for them.
    EXPECT_EQ(TakeStory(), "Slot:down Flower:enter Lawn:enter");
    // The lawn covers 0 to 400 across and 400 to 800 upwards, so this point is still on it and
    // only the flower is left.
    fingers.Move(Vector2{20, 780}, 2);
    app.Step();
    EXPECT_EQ(TakeStory(), "Flower:exit");
    fingers.Lift(1);
    fingers.Press("Slot", 3);
    fingers.LoseFocus();
    app.Step();
    EXPECT_EQ(TakeStory(),
              "Slot:up Slot:click Slot:down Lawn:exit Slot:up");  // nobody has clicked the second time
}

TEST_F(EventTest, TheMouseEntersOnlyWhileItIsHeld) {
    fingers.MoveMouse("Flower");
    app.Step();
    // A mouse that merely hovers is silent. Enter comes with the press of the button, and exit
    // with its release.
    EXPECT_EQ(TakeStory(), "");
    fingers.PressMouse("Flower");
    app.Step();
    EXPECT_EQ(TakeStory(), "Flower:enter Lawn:enter");
    fingers.LiftMouse();
    app.Step();
    EXPECT_EQ(TakeStory(), "Flower:exit Lawn:exit");
}

TEST_F(EventTest, WhatGoesDuringItsPressHearsNoMore) {
    fingers.Press("Slot");
    app.Step();
    // The pressed slot is destroyed and the strip disabled in the middle of the press. The long
    // move and the lift that follow must neither reach them nor fail.
    app.Find("Slot")->Destroy();
    app.Find("Tray")->Find<Strip>()->SetEnabled(false);
    fingers.Move(Vector2{300, 50});
    app.Step();
    fingers.Lift();
    app.Step();
    EXPECT_EQ(TakeStory(), "Slot:down");
}

TEST_F(EventTest, ButtonsAskTheirGroupsAndCodeDoesNot) {
    const Ref<Button> button = app.Find("Flower")->AddComponent<Button>();
    const Ref<CanvasGroup> group = app.Find("Lawn")->AddComponent<CanvasGroup>();
    int clicks = 0;
    button->Clicked().Add([&] { ++clicks; });
    fingers.Tap("Flower");
    EXPECT_EQ(clicks, 1);
    group->SetInteractable(false);
    fingers.Tap("Flower");
    EXPECT_EQ(clicks, 1);
    // The group's setting blocks taps only. A click made by code still reaches the listeners.
    button->Click();
    EXPECT_EQ(clicks, 2);
    button->RemoveAllListeners();
    button->Click();
    EXPECT_EQ(clicks, 2);

    // The point is the middle of the flower, with the lawn behind it. A group that does not block
    // the pointer takes itself and its children out of the hit test.
    EXPECT_EQ(The<HitTest>().At({200, 600}).size(), 2u);
    group->SetBlocksPointer(false);
    EXPECT_TRUE(The<HitTest>().At({200, 600}).empty());
}

TEST_F(EventTest, TriggersTakePartOnlyInWhatIsHeard) {
    const Ref<EventTrigger> trigger = app.Find("Slot")->AddComponent<EventTrigger>();
    // The trigger listens for presses only, so it does not claim the drag, which still goes to the
    // tray. Its text follows that of the pad, which was on the object first.
    trigger->On(PointerEventKind::Down).Add([&](PointerEvent& event) {
        story += " at " + std::to_string(int(event.position.x));
    });
    fingers.Drag(Vector2{150, 50}, Vector2{180, 50}, 1);
    EXPECT_EQ(TakeStory(), "Slot:down at 150 Tray:begin Tray:drag 30 Slot:up Slot:click dragged Tray:end");
}

TEST_F(EventTest, ThingsOfTheWorldHearWhatTheUiLetsThrough) {
    app.World().Make("Eye")->AddComponent<Camera>();
    const Ref<SceneObject> ball = app.World().Make("Ball");
    ball->AddComponent<Pad>();
    // Stands in for a search of the world: the ball is found within one unit of the origin, which
    // the camera shows in the middle of the screen.
    The<HitTest>().SetWorldFinder([=](Vector2 world) { return world.Length() < 1 ? ball : nullptr; });
    fingers.Tap("Ball");
    EXPECT_EQ(TakeStory(), "Ball:down Ball:up Ball:click");
    // The hit test lists parts of the interface only, so the ball is not in it, although a tap
    // reaches it there.
    EXPECT_TRUE(The<HitTest>().At({640, 400}).empty());

    // The position is that of the upper left corner. The lawn now covers 440 to 840 across and 200
    // to 600 upwards, and the flower in its middle lies exactly over the ball at (640, 400).
    app.Find("Lawn")->Place().SetPosition({440, 600});
    EXPECT_THROW(fingers.Tap("Ball"), Error);
    try {
        fingers.Tap("Ball");
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "'Ball' is covered by 'Canvas/Lawn/Flower'.");
    }
}

TEST_F(EventTest, FingersRefuseWhatNobodyCouldTouch) {
    const auto complaint = [&](const char* object) -> std::string {
        try {
            fingers.Tap(object);
        } catch (const Error& error) {
            return error.what();
        }
        return "none";
    };
    app.Find("Tray")->AddComponent<Clip>();
    // The slot's middle is now at (150, 350), above the tray's height of 100, so the clip cuts it
    // away although it is on the screen.
    app.Find("Slot")->Place().SetPosition({100, 300});
    EXPECT_EQ(complaint("Slot"), "'Slot' cannot be touched in its middle.");
    app.Find("Slot")->Place().SetPosition({100, 900});
    // The slot is 100 pixels wide and high, so its middle lies 50 right of and above the corner at
    // (100, 900), beyond the screen's height of 800.
    EXPECT_EQ(complaint("Slot"), "'Slot' is off the screen, at (150, 950).");
    // The flower itself remains active. The complaint is about its parent being switched off.
    app.Find("Lawn")->SetActive(false);
    EXPECT_EQ(complaint("Flower"), "'Flower' is switched off.");
    EXPECT_EQ(complaint("Tree"), "There is no object 'Tree' to touch.");
}

TEST_F(EventTest, WhatACoveredCameraShowsCannotBeTouched) {
    app.Put("stall.scene", R"({"objects": [
        {"name": "Eye", "components": [{"$type": "Camera"}]},
        {"name": "Stall", "rect": {}, "components": [{"$type": "Canvas", "mode": "Camera", "camera": "Eye"}], "children": [
            {"name": "Apple", "rect": {"margins": [0, 0, 0, 0]}, "components": [{"$type": "Image"}]}]}]})");
    app.Open("stall");
    const auto count = [] { return The<HitTest>().At({600, 400}).size(); };
    EXPECT_EQ(count(), 1u);
    const Ref<SceneObject> other = app.World().Make("Other Eye");
    other->AddComponent<Camera>();
    // The camera made later draws over the first one, and with it over the canvas that the first
    // one shows. Switching it off uncovers the apple again.
    EXPECT_EQ(count(), 0u);
    other->SetActive(false);
    EXPECT_EQ(count(), 1u);
}

TEST_F(EventTest, HitsAreInOrderOverAllCanvasesAndCanBeChosenByLayer) {
    app.Put("more.scene", R"({"objects": [
        {"name": "Below", "rect": {}, "components": [{"$type": "Canvas", "sortingOrder": -1}], "children": [
            {"name": "Sky", "rect": {"margins": [0, 0, 0, 0]}, "components": [{"$type": "Image"}]}]},
        {"name": "Newer", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
            {"name": "Lid", "layer": 5, "rect": {"margins": [0, 0, 0, 0]}, "components": [{"$type": "Image"}]}]}]})");
    app.Open("more", SceneMode::Additive);
    const auto names = [](const std::vector<Ref<SceneObject>>& hits) {
        std::string all;
        for (const auto& hit : hits) all += hit->Name() + " ";
        return all;
    };
    // Front to back: between canvases of equal sorting order the one opened later is in front, and
    // -1 puts the sky last. Within a canvas a child comes before its parent.
    EXPECT_EQ(names(The<HitTest>().At({150, 50})), "Lid Slot Tray Sky ");
    // The lid is on layer 5, so a mask for layer 0 leaves it out and keeps the order of the rest.
    EXPECT_EQ(names(The<HitTest>().At({150, 50}, LayerMask::Only(0))), "Slot Tray Sky ");
    EXPECT_EQ(names(The<HitTest>().At({150, 50}, *app.Find("Below")->Find<Canvas>())), "Sky ");
}
