/*
 * Checks how a tray of slots tells taps, pulls and scrolling apart. The fixture builds a whole
 * scene with camera, input, canvas, scroll view and arrows, then turns the events of the tray into
 * a line of text. Tests move fingers and take that line, which also lists the slot effects that
 * are on. Taking it empties it, so each expectation covers just what happened since the last one.
 */
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/services/Container.h"
#include "presentation/widgets/TrayManager.h"
#include "support/Fingers.h"
#include "support/Printers.h"

using namespace Fenn::Tray;

namespace {

// Stands in for a real slot effect and merely remembers whether it is on. When it applies is read
// from the template, which works because the private member is described below.
class Glow : public Behaviour, public ITraySlotEffect {
public:
    std::vector<TraySlotEffectType> AppliedOn() const override { return on; }
    void Activate() override { isOn = true; }
    void Deactivate() override { isOn = false; }

    bool isOn = false;

private:
    std::vector<TraySlotEffectType> on;

    BOOST_DESCRIBE_CLASS(Glow, (Behaviour), (), (), (on))
};
PLATFORM_REGISTER(Glow)

// Ten slots of 100 side by side, of which the screen's lower edge shows eight; an arrow at either end.
struct TrayTest : testing::Test {
    TrayTest() {
        // The shine answers to taps and the rim to pulls, so the name of a lit effect shows which
        // of the two the tray took the gesture for.
        app.Put("slot.template", R"({"name": "Slot", "rect": {"size": [100, 100]}, "components": [
            {"$type": "Image"}, {"$type": "TraySlot", "visual": "."}], "children": [
            {"name": "shine", "active": false, "rect": {}, "components": [{"$type": "Glow", "on": ["Tapped"]}]},
            {"name": "rim", "rect": {}, "components": [{"$type": "Glow", "on": ["Dragged"]}]}]})");
        std::string slots;
        for (int i = 0; i < 10; ++i)
            slots +=
                std::string(i ? "," : "") + R"({"template": "slot", "name": ")" + std::to_string(i) + "\"}";
        app.Put("tray.scene", R"({"objects": [
            {"name": "Camera", "components": [{"$type": "Camera"}]},
            {"name": "Events", "components": [{"$type": "EventSystem"}]},
            {"name": "Reader", "components": [{"$type": "Fenn.Input.InputReader"}]},
            {"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
                {"name": "Tray", "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [1000, 100]}, "components": [
                    {"$type": "TrayManager", "slotTemplate": "@slot", "content": "Content",
                     "trayScroll": "View", "graphicRaycaster": "Canvas"}], "children": [
                    {"name": "View", "rect": {"margins": [100, 0, 100, 0]}, "components": [{"$type": "Image"},
                        {"$type": "ScrollView", "content": "Content", "movement": "Clamped"},
                        {"$type": "TrayScroll", "scrollRect": ".", "leftButton": "Left", "rightButton": "Right"}],
                     "children": [{"name": "Content", "rect": {"anchor": [0, 0], "pivot": [0, 0]}, "components": [
                        {"$type": "HorizontalLayoutGroup"}, {"$type": "SizeFitter"}], "children": [)" +
                                  slots + R"(]}]},
                    {"name": "Left", "rect": {"anchor": [0, 0], "pivot": [0, 0]},
                     "components": [{"$type": "Image"}, {"$type": "Button"}]},
                    {"name": "Right", "rect": {"anchor": [1, 0], "pivot": [1, 0]},
                     "components": [{"$type": "Image"}, {"$type": "Button"}]}]}]}]})");
        app.Open("tray");
        tray = app.Find("Tray")->Find<TrayManager>();
        view = app.Find("View")->Find<ScrollView>();
        // The reader has to be bound before the injection, which hands it to the components below
        // the canvas.
        container->Bind<Fenn::Input::InputReader>().Instance(
            app.Find("Reader")->Find<Fenn::Input::InputReader>());
        container->InjectBelow(*app.Find("Canvas"));
        app.Run(1.1);

        tray->SlotPressed().Add([this](int32_t slot, Vector2) { Tell("pressed", slot); });
        tray->DraggedOut().Add([this](int32_t slot, Vector2) { Tell("out", slot); });
        tray->SlotTapped().Add([this](int32_t slot) { Tell("tapped", slot); });
        tray->Cancelled().Add([this] { story += "cancelled "; });
    }
    void Tell(const std::string& what, int32_t slot) { story += what + " " + std::to_string(slot) + " "; }

    // What the tray has told, and whose effects are on.
    std::string Take() {
        std::string told = std::exchange(story, {}) + "|";
        // The shine's object is inactive in the template, so a search among active objects alone
        // could miss it.
        for (const auto& glow : app.World().FindAll<Glow>(Inactive::Included))
            if (glow->isOn) told += " " + glow->Object().FindAbove<TraySlot>()->Name() + " " + glow->Name();
        return told;
    }
    std::string AfterTap(const Spot& spot) {
        fingers.Tap(spot);
        app.Step();
        return Take();
    }
    // The view begins 100 from the left and a slot is 100 wide, so slot 0 has its middle at 150
    // and slot 3 at 450. This holds only while the tray is scrolled to its start and no earlier
    // slot is hidden.
    static Vector2 Middle(int slot) { return {150 + 100 * float(slot), 50}; }

    // Leaves the finger down, so that a test can go on with the same press. The step after the
    // press lets the tray see it before the finger moves.
    std::string AfterPull(int slot, Vector2 way) {
        fingers.Press(Middle(slot));
        app.Step();
        fingers.Move(Middle(slot) + way);
        app.Step();
        return Take();
    }

    TestApp app;
    Fingers fingers{app};
    std::shared_ptr<Container> container = std::make_shared<Container>("App");
    Ref<TrayManager> tray;
    Ref<ScrollView> view;
    std::string story;
};

}  // namespace

TEST_F(TrayTest, ATapSelectsASlotUntilAnotherTap) {
    EXPECT_EQ(AfterTap(Middle(0)), "pressed 0 tapped 0 | 0 shine");
    EXPECT_EQ(AfterTap(Middle(2)), "pressed 2 tapped 2 | 2 shine");
    EXPECT_TRUE(tray->TrayTapped());
    // A second tap on the selected slot is still told as a tap, but takes the selection away. A
    // tap outside the tray clears it as well and tells nothing.
    EXPECT_EQ(AfterTap(Middle(2)), "pressed 2 tapped 2 |");
    EXPECT_EQ(AfterTap(Middle(2)), "pressed 2 tapped 2 | 2 shine");
    EXPECT_EQ(AfterTap(Vector2{600, 500}), "|");
    EXPECT_FALSE(tray->TrayTapped());
}

TEST_F(TrayTest, TheFirstDragOfAPressDecides) {
    const struct {
        Vector2 way;
        std::string story;
    } cases[] = {{{0, 50}, "pressed 3 out 3 | 3 rim"},
                 {{40, 30}, "pressed 3 out 3 | 3 rim"},
                 {{45, -22}, "pressed 3 cancelled |"},
                 {{15, -48}, "pressed 3 |"}};
    for (const auto& [way, expected] : cases) {
        AfterTap(Middle(0));
        EXPECT_EQ(AfterPull(3, way), expected) << way.x;
        // A pull upwards would take the slot out if the gesture were still open. Nothing more is
        // told, so the first drag stays decisive until the finger is lifted. The view can't be
        // scrolled sideways while a slot is out.
        fingers.Move(Middle(3) + Vector2{0, 200});
        app.Step();
        EXPECT_EQ(view->IsHorizontal(), !expected.ends_with("rim"));
        fingers.Lift();
        app.Step();
        EXPECT_EQ(Take(), "|") << way.x;
        EXPECT_TRUE(view->IsHorizontal());
        // A sideways drag may leave the view moved or still moving, and the next case relies on
        // slots being where Middle puts them.
        view->SetVelocity({});
        view->SetNormalisedPosition({});
    }
}

TEST_F(TrayTest, OneHandScrollsAndRestsWhileTheOtherPulls) {
    // The view is already at its left end and clamped, so this drag to the right doesn't shift the
    // slots and the second finger still finds slot 6 in its usual place.
    AfterPull(3, {45, -22});
    app.Run(0.4);
    fingers.Press(Middle(6), 2);
    app.Step();
    EXPECT_EQ(Take(), "pressed 6 |");
    fingers.Move(Middle(6) + Vector2(0, 50), 2);
    app.Step();
    EXPECT_EQ(Take(), "out 6 | 6 rim");
}

TEST_F(TrayTest, ItsOwnerTurnsAPressIntoNoTap) {
    AfterTap(Middle(1));
    // The listener runs during the press, early enough to stop the tap that would follow. Slot 4
    // is not selected, and the press has already put out the shine of slot 1.
    tray->SlotPressed().Add([this](int32_t, Vector2) { tray->PreventSpawn(); });
    EXPECT_EQ(AfterTap(Middle(4)), "pressed 4 |");
    EXPECT_EQ(AfterTap(Vector2{600, 500}), "|");
}

TEST_F(TrayTest, SwitchedOffUnderTheFingerItHearsTheNextTap) {
    AfterPull(3, {0, 50});
    tray->SetEnabled(false);
    // The finger is lifted while the tray can't hear it. After it is switched on again, nothing of
    // the old pull may remain to disturb the next tap.
    fingers.Lift();
    app.Step();
    tray->SetEnabled(true);
    Take();
    EXPECT_EQ(AfterTap(Middle(1)), "pressed 1 tapped 1 | 1 shine");
}

TEST_F(TrayTest, SlotsAreAddedAtTheEndHiddenAndShownAgain) {
    tray->AddSlot(Sprite::Over(PixelTexture::Checker()));
    tray->AddSlot(*app.Find("Content/0")->Find<TraySlot>());
    tray->AddSlot(nullptr);  // a picture is missing
    for (int slot = 0; slot < 10; ++slot) tray->HideSlot(slot);
    // Hidden slots leave no gap but keep their numbers. The new slots have moved to the front, so
    // the second place belongs to 11, the copy of slot 0 that also carries its name. Slot 4 later
    // returns ahead of them, in the first place.
    EXPECT_EQ(AfterTap(Middle(1)), "pressed 11 tapped 11 | 0 shine");
    tray->ReturnSlot(4);
    EXPECT_EQ(AfterTap(Middle(0)), "pressed 4 tapped 4 | 4 shine");

    app.Expect("Trying to hide a slot that doesn't exist at index -1");
    tray->HideSlot(-1);
    app.Expect("Trying to return a slot that doesn't exist at index 13");
    tray->ReturnSlot(13);
}

TEST_F(TrayTest, ArrowsScrollUntilAFingerTakesOver) {
    const auto x = [&] { return view->NormalisedPosition().x; };
    // An arrow moves the view by 0.4, so the third tap would reach 1.2 and stops at the end, 1.0.
    // The run of 0.6 seconds lets each movement finish.
    for (const float expected : {0.4f, 0.8f, 1.0f}) {
        fingers.Tap("Right");
        app.Run(0.6);
        EXPECT_FLOAT_EQ(x(), expected);
    }
    fingers.Tap("Left");
    app.Run(0.1);
    fingers.Press(Middle(4));
    app.Step();
    fingers.Move(Middle(4) + Vector2{30, 0});
    app.Step();
    const float held = x();
    app.Run(0.6);
    EXPECT_EQ(x(), held);
    // The arrow would have gone from 1.0 back to 0.6. A value above 0.65 that no longer changes
    // shows that the finger broke the movement off.
    EXPECT_GT(held, 0.65f);
}

TEST_F(TrayTest, AFingerFromOutsideDoesNotLeaveItScrolling) {
    fingers.Press(Vector2{600, 500});
    app.Step();
    fingers.Move(Middle(4));
    app.Step();
    EXPECT_TRUE(view->IsHorizontal());
    fingers.Move(Vector2{600, 500});
    app.Step();
    // A finger that leaves the tray switches sideways scrolling off, and lifting it switches it on
    // again. The press began outside, so no slot is ever reported.
    EXPECT_FALSE(view->IsHorizontal());
    fingers.Lift();
    app.Step();
    EXPECT_TRUE(view->IsHorizontal());
    EXPECT_EQ(Take(), "|");
}
