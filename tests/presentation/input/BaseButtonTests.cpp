#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"
#include "platform/services/Container.h"
#include "presentation/input/BaseButton.h"
#include "support/Fingers.h"
#include "support/Printers.h"

using Fenn::Input::Gestures::SwipeInput;

namespace {

class Drum : public Fenn::Utils::BaseButton {
public:
    std::string Take() { return std::exchange(story, {}); }

private:
    void OnTouchStart(const SwipeInput&) override { story += "touched "; }
    void OnReleased(const SwipeInput&) override { story += "released "; }
    void OnColliderTap() override { story += "tapped "; }
    void OnColliderSwiped() override { story += "swiped "; }
    void OnColliderDragged(const SwipeInput&) override {
        if (!story.ends_with("stroked ")) story += "stroked ";
    }

    std::string story;

    BOOST_DESCRIBE_CLASS(Drum, (BaseButton), (), (), ())
};
PLATFORM_REGISTER(Drum)

// A drum in the middle of the screen, 200 pixels wide; a canvas and a sticker that can cover it.
struct BaseButtonTest : testing::Test {
    BaseButtonTest() {
        The<Layers>().SetName(10, "Sticker");
        app.Put("band.scene", R"({"objects": [
            {"name": "Camera", "components": [{"$type": "Camera"}]},
            {"name": "Reader", "components": [{"$type": "Fenn.Input.InputReader"}]},
            {"name": "Drum", "components": [{"$type": "Drum"}, {"$type": "BoxCollider", "size": [2.5, 2.5]}]},
            {"name": "Sticker", "layer": "Sticker", "active": false, "components": [{"$type": "CircleCollider"}]},
            {"name": "Window", "rect": {}, "active": false, "components": [{"$type": "Canvas"}],
             "children": [{"name": "Pane", "rect": {"size": [100, 100]}, "components": [{"$type": "Image"}]}]}]})");
        app.Open("band");
        drum = app.Find("Drum")->Find<Drum>();
        container->Bind<Fenn::Input::InputReader>().Instance(
            app.Find("Reader")->Find<Fenn::Input::InputReader>());
    }
    void GiveReader() { container->Inject(static_cast<Component&>(*drum)); }
    std::string AfterTap(Vector2 place) {
        fingers.Tap(place);
        app.Run(0.4);  // the next one is no double tap
        return drum->Take();
    }
    std::string AfterStroke(Vector2 from, Vector2 to) {
        fingers.Drag(from, to);
        return drum->Take();
    }

    TestApp app;
    Fingers fingers{app};
    std::shared_ptr<Container> container = std::make_shared<Container>("App");
    Ref<Drum> drum;
    const Vector2 middle = {640, 400}, outside = {640, 700};
};

}  // namespace

TEST_F(BaseButtonTest, AnswersTapsSwipesAndStrokes) {
    GiveReader();
    app.Run(1.1);
    EXPECT_EQ(AfterTap(middle), "touched tapped released ");
    EXPECT_EQ(AfterTap(outside), "released ");
    EXPECT_EQ(AfterStroke(middle, outside), "touched stroked swiped released ");
    EXPECT_EQ(AfterStroke(outside, middle), "stroked released ");
    drum->SetEnabled(false);
    EXPECT_EQ(AfterTap(middle), "");
}

TEST_F(BaseButtonTest, WindowsAndStickersShieldItFromTapsOnly) {
    GiveReader();
    app.Run(1.1);
    for (const char* shield : {"Sticker", "Window"}) {
        app.Find(shield)->SetActive(true);
        app.Step();
        EXPECT_EQ(AfterTap(middle), "released ") << shield;
        EXPECT_EQ(AfterStroke(middle, outside), "stroked swiped released ") << shield;
        app.Find(shield)->SetActive(false);
    }
}

TEST_F(BaseButtonTest, ASceneCanEndUnderTheFinger) {
    GiveReader();
    app.Run(1.1);
    fingers.Press(middle);
    app.Step();
    fingers.Move(outside);
    app.Step();
    app.Put("empty.scene", R"({"objects": []})");
    app.Open("empty");
    EXPECT_FALSE(drum);
}

TEST_F(BaseButtonTest, ALateReaderIsNoticedWithinASecondUnlessItWasSwitchedOff) {
    app.Run(2.5);
    GiveReader();
    EXPECT_EQ(AfterTap(middle), "");
    app.Run(0.2);
    EXPECT_EQ(AfterTap(middle), "touched tapped released ");

    const Ref<Drum> quiet = app.World().Make("Quiet")->AddComponent<Drum>();
    quiet->SetEnabled(false);
    container->Inject(static_cast<Component&>(*quiet));
    app.Run(1.1);
    AfterTap(middle);
    EXPECT_EQ(quiet->Take(), "");
}
