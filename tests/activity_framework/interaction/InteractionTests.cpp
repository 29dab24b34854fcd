#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/interaction/InteractionController.h"
#include "support/Fingers.h"

namespace {

class InteractionTest : public StageTest {
protected:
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
    std::string Tap() {
        Fingers(app).Tap(Spot::InWorld({0, 0}));
        app.Run(0.5);  // a second tap would make a double one
        return std::exchange(story, {});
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
    app.Find("Pig")->Find<Interaction::IInteractive>()->SetInteractable(false);
    EXPECT_EQ(Tap(), "");
    app.Find("Pig")->SetActive(false);
    EXPECT_EQ(Tap(), "cluck");
    app.World().Find<Interaction::InteractionController>()->SetInteractionState(false);
    EXPECT_EQ(Tap(), "");
}
