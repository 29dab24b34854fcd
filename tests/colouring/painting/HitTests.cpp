#include "colouring/painting/LxPointConnector.h"
#include "colouring/painting/LxPointer.h"
#include "support/Fingers.h"
#include "support/Printers.h"

using Smearcore::IHitPoint;
using Smearcore::LxHitPointers;
using Smearcore::LxInputManager;
using Smearcore::LxPointConnector;
using Smearcore::Stroke;
using testing::ElementsAre;

namespace {

// Remembers all that a tool is told.
class Notebook : public Behaviour, public IHitPoint {
public:
    void HandleHitPoint(const Stroke& stroke, Vector3 position) override {
        places.push_back(std::round(position.x * 100) / 100);
        seeds.push_back(stroke.seed);
    }
    std::vector<float> Take() { return std::exchange(places, {}); }

    std::vector<float> places;
    std::vector<int> seeds;
};

class FingerWatch : public LxHitPointers {
public:
    void HandleFingerUpdate(const Finger& finger, bool down, bool up) override {
        story += down && up ? "tap " : down ? "down " : up ? "up " : "";
        last = finger;
    }
    void BreakFinger(const Finger&) override { story += "gone "; }

    std::string story;
    Finger last;
};

struct HitTest : testing::Test {
    void Submit(float x, bool preview = false) {
        connector.SubmitPoint(*tool, {.preview = preview}, {x, 0, 0}, owner);
    }

    TestApp app;
    Ref<SceneObject> tool = app.World().Make("Tool");
    Ref<Notebook> notebook = tool->AddComponent<Notebook>();
    std::shared_ptr<LxInputManager::Finger> owner = std::make_shared<LxInputManager::Finger>();
    LxPointConnector connector;
};

}  // namespace

TEST_F(HitTest, DabsKeepTheirSpacingOverFrames) {
    connector.SetHitSpacing(0.1f);
    Submit(0);
    Submit(0.35f);
    EXPECT_THAT(notebook->Take(), ElementsAre(0, 0.1f, 0.2f, 0.3f));
    Submit(0.47f);
    EXPECT_THAT(notebook->Take(), ElementsAre(0.4f));
    Submit(0.48f);
    EXPECT_THAT(notebook->Take(), ElementsAre());
    Submit(10);
    EXPECT_EQ(notebook->Take().size(), 30u) << "more than its limit for one point";
    Submit(0.7f, true);
    EXPECT_THAT(notebook->Take(), ElementsAre(0.7f)) << "a preview keeps no distance";
}

TEST_F(HitTest, APauseOfMoreThanASecondEndsAStroke) {
    connector.SetHitSpacing(0.1f);
    Submit(0);
    for (int i = 0; i < 59; ++i) app.Step(), connector.Update();
    Submit(0.2f);
    EXPECT_THAT(notebook->Take(), ElementsAre(0, 0.1f, 0.2f));
    for (int i = 0; i < 61; ++i) app.Step(), connector.Update();
    Submit(0.5f);
    EXPECT_THAT(notebook->Take(), ElementsAre(0.5f));
}

TEST_F(HitTest, AllWhoHearOfAHitMakeTheSameChoices) {
    const Ref<Notebook> other = tool->AddComponent<Notebook>();
    Submit(1);
    Submit(2);
    EXPECT_EQ(notebook->seeds, other->seeds);
    EXPECT_NE(notebook->seeds[0], notebook->seeds[1]);
}

TEST_F(HitTest, QuickClicksOfTheMousePaintEachTime) {
    const Ref<SceneObject> object = app.World().Make("Watched");
    const Ref<FingerWatch> watch = object->AddComponent<FingerWatch>();
    object->AddComponent<Smearcore::LxPointerMouse>()->TryAddKey("Mouse0");
    Fingers fingers(app);
    for (int click = 0; click < 3; ++click) {
        fingers.PressMouse(Vector2{100.0f + float(click) * 50, 100});
        app.Step();
        fingers.LiftMouse();
        app.Step();
    }
    EXPECT_EQ(watch->story, "down up gone down up gone down up gone ");
}

TEST_F(HitTest, AFingerFollowsSmoothlyAndIgnoresSmallMoves) {
    const Ref<SceneObject> object = app.World().Make("Watched");
    const Ref<FingerWatch> watch = object->AddComponent<FingerWatch>();
    object->AddComponent<Smearcore::LxPointerTouch>();
    Fingers fingers(app);
    fingers.Press(Vector2{100, 100});
    app.Step();
    fingers.Move(Vector2{101, 100});
    app.Step();
    EXPECT_EQ(watch->last->ScreenPosition, (Vector2{100, 100}));
    fingers.Move(Vector2{110, 100});
    app.Step();
    EXPECT_EQ(watch->last->ScreenPosition, (Vector2{103, 100}));
    const LxHitPointers::Finger first = watch->last;
    fingers.Lift();
    app.Step();
    fingers.Press(Vector2{300, 300});
    app.Step();
    EXPECT_NE(watch->last, first) << "a new touch of an old number is the old finger";
    EXPECT_EQ(watch->last->ScreenPosition, (Vector2{300, 300}));
    EXPECT_EQ(watch->story, "down up gone down ");

    object->SetActive(false);
    EXPECT_EQ(watch->story, "down up gone down gone ");
    fingers.Lift();
    app.Step();
}
