/*
 * Taps on things that lie on top of each other and listens to which of them answers. The things
 * are boxes around the origin, told apart by their sorting order, and one with an
 * InteractiveComponent says its word into the story. The controller named Ear hears the finger,
 * picks the frontmost thing on its layers and starts the operation there; a picture in a canvas
 * can catch the finger before that.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/interaction/InteractionController.h"
#include "support/Fingers.h"

namespace {

class InteractionTest : public StageTest {
protected:
    // Extra components go in more, which has to be empty or begin with a comma.
    static std::string Thing(const std::string& name, int order, const std::string& more) {
        return fmt::format(
            R"({{"name": "{}", "components": [{{"$type": "SpriteRenderer", "sortingOrder": {}}},
            {{"$type": "BoxCollider"}}{}]}})",
            name, order, more);
    }
    static std::string Speaks(const std::string& word) {
        return fmt::format(
            R"(, {{"$type": "InteractiveComponent", "_interactionOperation": {{"$type": "Say", "word": "{}"}}}})",
            word);
    }
    // The step gives the operation time to speak, and taking the story leaves it empty for the
    // next tap.
    std::string Tap() {
        Fingers(app).Tap(Spot::InWorld({0, 0}));
        app.Step();
        return TakeStory();
    }
};

}  // namespace

TEST_F(InteractionTest, OnlyTheFrontmostThingAnswers) {
    OpenPlayground(app, R"({"name": "Ear", "components": [
        {"$type": "InteractionController", "_interactionLayerMask": ["Default"]}]}, )" +
                            Thing("Hen", 0, Speaks("cluck")) + "," + Thing("Pig", 1, Speaks("oink")) + "," +
                            Thing("Glass", 2, ""));
    app.Step();
    EXPECT_EQ(Tap(), "") << "the glass shields them";
    app.Find("Glass")->Destroy();
    EXPECT_EQ(Tap(), "oink");
    // The pig no longer answers but still lies in front, so the hen stays silent until the pig is
    // inactive.
    app.Find("Pig")->Find<Interaction::IInteractive>()->SetInteractable(false);
    EXPECT_EQ(Tap(), "");
    app.Find("Pig")->SetActive(false);
    EXPECT_EQ(Tap(), "cluck");
    EXPECT_EQ(Tap(), "cluck") << "however fast";
    app.World().Find<Interaction::InteractionController>()->SetInteractionState(false);
    EXPECT_EQ(Tap(), "");
}

TEST_F(InteractionTest, WhatLiesBehindAWindowsButtonIsOutOfReach) {
    // The button lies in the middle of the window and thus over the hen, which has no other thing
    // in front of it.
    OpenPlayground(app, R"({"name": "Ear", "components": [
        {"$type": "InteractionController", "_interactionLayerMask": ["Default"]}]},
        {"name": "Window", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
            {"name": "Button", "rect": {"size": [40, 40]}, "components": [{"$type": "Image"}]}]}, )" +
                            Thing("Hen", 0, Speaks("cluck") + R"(, {"$type": "SimpleDraggableItem"})"));
    app.Step();
    EXPECT_EQ(Tap(), "");
    Fingers(app).Drag(Spot::InWorld({0, 0}), Spot::InWorld({2, 0}));
    EXPECT_EQ(app.Find("Hen")->Place().Position().x, 0);
    // With the window gone the same tap arrives, so the silence before came from the button.
    app.Find("Window")->SetActive(false);
    EXPECT_EQ(Tap(), "cluck");
}
