/*
 * Builds conditions from JSON in a small scene and asks them directly whether they are met. A case
 * writes only the JSON of one component; the fixture puts it on an object and hands it back by its
 * base type. The answers that depend on time are reached by running the app for some seconds, and
 * Reset takes back an answer so that the next one can be told from it.
 */
#include "activity_framework/Stage.h"
#include "activity_framework/base/Condition.h"
#include "platform/physics/Body.h"
#include "support/Fingers.h"

namespace {

class ConditionTest : public StageTest {
protected:
    Ref<Conditions::Condition> Ask(const std::string& condition) {
        Set(R"({"name": "Question", "components": [)" + condition + "]}");
        return app.Find("Question")->Find<Conditions::Condition>();
    }
};

}  // namespace

TEST_F(ConditionTest, GroupsAskUntilTheAnswerIsKnown) {
    const std::string yes = R"({"$type": "TrueCondition"})", no = R"({"$type": "ManualCondition"})";
    const std::string never = R"({"$type": "NotCondition"})";  // asking it is an error
    const auto group = [&](const std::string& kind, const std::string& conditions) {
        return Ask(R"({"$type": ")" + kind + R"(Condition", "_subConditions": [)" + conditions + "]}")
            ->IsMet();
    };
    EXPECT_TRUE(group("And", ""));
    EXPECT_FALSE(group("Or", ""));
    // The third condition must not be reached: And is settled by the first false, Or by the first
    // true.
    EXPECT_FALSE(group("And", yes + ", " + no + ", " + never));
    EXPECT_TRUE(group("Or", no + ", " + yes + ", " + never));
}

TEST_F(ConditionTest, AnIdleChildIsNoticedOnce) {
    const auto idle = Ask(R"({"$type": "InactivityCondition"})");
    Fingers fingers(app);
    app.Run(4);
    // The touch starts the count anew. Without it more than 8 seconds would have passed at the
    // first question; with it about 4 have, and 1.1 more are enough.
    fingers.Hold(Vector2(100, 100), 0.2);
    app.Run(4);
    EXPECT_FALSE(idle->IsMet());
    app.Run(1.1);
    EXPECT_TRUE(idle->IsMet());
    idle->Reset();
    EXPECT_FALSE(idle->IsMet());

    // Put away and taken out again, it begins to count anew.
    app.Run(4);
    idle->Object().SetActive(false);
    app.Run(4);
    idle->Object().SetActive(true);
    app.Run(4);
    EXPECT_FALSE(idle->IsMet());
}

// A ball falls through the ring again and again.
TEST_F(ConditionTest, ASecondHitComesTooSoonUntilTheCoolDownIsOver) {
    // The scene is built twice below, so the ball is looked up at each use and not kept.
    const auto ball = [&] { return app.World().Find<Body>(); };
    const auto hit = [&] {
        // Into the ring and out again, with time for physics to notice each.
        ball()->Place().SetPosition({0, 0});
        app.Run(0.04);
        ball()->Place().SetPosition({5, 0});
        app.Run(0.04);
    };
    const auto ring = [&](const std::string& layers) {
        Set(R"({"name": "Ring", "components": [{"$type": "BoxCollider", "trigger": true},
                {"$type": "CollisionCondition", "_useTrigger": true, "_layerMask": )" +
            layers + R"(}]},
            {"name": "Ball", "position": [5, 0], "components": [
                {"$type": "Body", "type": "Kinematic"}, {"$type": "CircleCollider", "radius": 0.2}]})");
        app.Step();
        return app.Find("Ring")->Find<Conditions::Condition>();
    };
    auto condition = ring(R"(["Default"])");
    hit();
    EXPECT_TRUE(condition->IsMet());
    condition->Reset();
    // This hit begins 0.08 seconds after the first. Reset has cleared the answer but not the
    // cool-down, so it does not count.
    hit();
    EXPECT_FALSE(condition->IsMet());
    app.Run(0.25);
    hit();
    EXPECT_TRUE(condition->IsMet());

    condition = ring("[]");
    hit();
    EXPECT_FALSE(condition->IsMet()) << "no layers, no hits";
}
