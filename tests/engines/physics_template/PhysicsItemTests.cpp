/*
 * Plays with physics toys in a small playground and checks launching, idling, pushing, attraction
 * into a hollow, getting out of a drop zone, and the conditions that watch a toy. SetOut builds a
 * playground with one weightless toy and finds its PhysicsItem and Body; tests then use fingers,
 * direct calls or forces and let the app run. Operations leave their words in story, so its text
 * shows which ran, in what order and how often.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/base/Condition.h"
#include "engines/physics_template/PhysicsItem.h"
#include "engines/physics_template/PhysicsItemAttractor.h"
#include "support/Fingers.h"

using namespace Olm_Core::Templates::Physics;
using Conditions::Condition;

namespace {

class PhysicsItemTest : public StageTest {
protected:
    // A toy at (0, 0) without weight.
    void SetOut(const std::string& settings = {}, const std::string& things = {}) {
        // settings is pasted into the toy's PhysicsItem and things after the toy, so each has to
        // begin with a comma unless it is empty.
        OpenPlayground(
            app,
            R"({"name": "Toy", "components": [{"$type": "CircleCollider"}, {"$type": "Body", "gravityScale": 0},
            {"$type": "PhysicsItem", "_setAsCameraTarget": false, "_ignoreY": false, "_canGoInsideColliders": true,
             "_onLaunchedOperation": {"$type": "Say", "word": "off "})" +
                settings + "}]}" + things);
        // One step before the lookup lets the new playground come up; calling SetOut again
        // replaces toy and body.
        app.Step();
        toy = app.World().Find<PhysicsItem>();
        body = toy->Object().Find<Body>();
    }

    static Spot At(float x, float y) { return Spot::InWorld({x, y}); }

    Ref<PhysicsItem> toy;
    Ref<Body> body;
    Fingers fingers{app};
};

}  // namespace

TEST_F(PhysicsItemTest, AToyIsLaunchedOnceWhicheverWay) {
    SetOut();
    fingers.Drag(At(0, 0), At(3, 0), 30);
    EXPECT_TRUE(toy->IsLaunched());
    EXPECT_FALSE(toy->Interactable());
    toy->Launch();
    // The drag has launched the toy already, so the extra Launch adds no second word. The exchange
    // also empties story for the rounds below.
    EXPECT_EQ(std::exchange(story, {}), "off ");

    for (const char* settings : {"", R"(, "_launchOnRelease": false)"}) {
        SetOut(settings);
        fingers.Press(At(0, 0));
        app.Step();
        // Launched while the finger still holds it. Lifting afterwards must not launch it again,
        // whatever _launchOnRelease says, and must leave the body simulated.
        toy->Launch();
        fingers.Lift();
        app.Run(0.1);
        EXPECT_TRUE(toy->IsLaunched());
        EXPECT_TRUE(body->IsSimulated());
        EXPECT_EQ(std::exchange(story, {}), "off ") << "in mid-drag" << settings;
    }

    SetOut();
    // With the launched state disabled, Launch has no effect.
    toy->DisableLaunchedState();
    toy->Launch();
    EXPECT_FALSE(toy->IsLaunched());
}

TEST_F(PhysicsItemTest, ItIdlesUntilItIsPickedUp) {
    SetOut(
        R"(, "_launchOnRelease": false, "_spawnedState": {"x": true, "y": true}, "_idleOperation": {"$type": "Say", "word": "la "},
        "_resetOperation": {"$type": "Say", "word": "hush "})");
    app.Run(0.1);
    EXPECT_THAT(story, testing::StartsWith("la la la "));
    // Each word has three letters, so 27 letters allow nine words in the time run.
    EXPECT_LE(story.size(), 3u * 9) << "once a frame at most";
    fingers.Press(At(0, 0));
    app.Step();
    // Cleared once the toy is held: from here on no word may come, neither in the hand nor after
    // it is put down without a launch.
    story.clear();
    app.Run(0.1);
    fingers.Lift();
    app.Run(0.1);
    EXPECT_EQ(story, "");
    EXPECT_FALSE(toy->IsIdle());
    toy->Launch();
    // The reset operation speaks first, then the launched one. The launch also lifts the freeze on
    // x and y that _spawnedState asked for.
    EXPECT_EQ(story, "hush off ");
    EXPECT_EQ(body->Frozen(), Body::Freeze());
}

TEST_F(PhysicsItemTest, ItIsPushedUpToALineAndNeverTooFast) {
    SetOut(R"(, "_pushForce": [10, 0], "_pushForceMaxBoundary": 2, "_continuousForce": [0, -1])");
    toy->Launch();
    // The push to the right ends at x = 2. One more step lets the last push take effect before the
    // speed is noted.
    app.RunUntil([&] { return toy->Place().Position().x > 2; });
    app.Step();
    const float speed = body->Velocity().x;
    EXPECT_GT(speed, 3);
    const float fall = body->Velocity().y;
    app.Run(0.2);
    // Past the line the sideways speed stays the same, while the continuous force keeps pulling
    // the toy down.
    EXPECT_NEAR(body->Velocity().x, speed, 0.1);
    EXPECT_LT(body->Velocity().y, fall);

    body->SetVelocity({0, 0});
    // This velocity has a length of 35 and is cut to 5 with its direction kept: a seventh of (21,
    // -28) is (3, -4). The spin is cut from -900 to -360 and keeps its sign.
    body->SetVelocity({21, -28});
    body->SetSpin(-900);
    // Called by hand, so the limits are seen at once, without a step of the simulation.
    toy->OnPhysicsStep();
    EXPECT_NEAR(body->Velocity().x, 3, 0.01);
    EXPECT_NEAR(body->Velocity().y, -4, 0.01);
    EXPECT_EQ(body->Spin(), -360);
}

TEST_F(PhysicsItemTest, AHollowTakesOneAtATimeAndStaysOpenWhenThatOneGoes) {
    const auto ball = [](const char* name, float x) {
        // The doubled braces are literal ones for fmt; only the name and the x position are filled
        // in.
        return fmt::format(
            R"(, {{"name": "{}", "position": [{}, 5], "components": [{{"$type": "CircleCollider"}},
            {{"$type": "Body", "gravityScale": 0.5}}, {{"$type": "PhysicsItem", "_setAsCameraTarget": false}}]}})",
            name, x);
    };
    SetOut(
        {},
        ball("First", 3) + ball("Second", 6) +
            R"(, {"name": "Floor", "position": [0, -4.5], "components": [{"$type": "BoxCollider", "size": [40, 1]}]},
        {"name": "Hollow", "position": [0, -3.5], "components": [{"$type": "BoxCollider", "trigger": true, "size": [4, 2]},
            {"$type": "PhysicsItemAttractor", "_targetPoint": ".", "_disableGravityWhileAttracting": true},
            {"$type": "PhysicsItemAttractedCondition", "_attractor": "."}]})");
    const auto hasArrived = app.World().Find<Condition>();
    // Puts a ball at the hollow's own height. The hollow is 4 wide around x = 0, so 1, -1.8 and
    // 1.2 lie inside it and 9 lies outside.
    const auto enter = [&](const char* name, float x) { app.Find(name)->Place().SetPosition({x, -3.5f}); };
    enter("First", 1);
    app.Run(0.2);
    // A gravity scale of 0 shows that First is being attracted. Second keeps its 0.5 below,
    // because the hollow is taken.
    EXPECT_EQ(app.Find("First")->Find<Body>()->GravityScale(), 0);
    enter("Second", -1.8f);
    app.Run(0.1);
    EXPECT_EQ(app.Find("Second")->Find<Body>()->GravityScale(), 0.5f);
    // First goes before it has counted as arrived. The hollow has to be free again, and the
    // condition must not be met by a toy that is gone.
    app.Find("First")->Destroy();
    app.Run(0.1);
    EXPECT_FALSE(hasArrived->IsMet());

    // Second is moved out and in again, so that it enters a hollow that is now free.
    enter("Second", 9);
    app.Run(0.1);
    enter("Second", 1.2f);
    app.Find("Second")->Find<Body>()->SetSpin(-900);
    app.RunUntil([&] { return hasArrived->IsMet(); });
    EXPECT_NEAR(app.Find("Second")->Find<Body>()->Spin(), 0, 1);  // it does not roll out again
    EXPECT_LT(std::abs(app.Find("Second")->Place().Position().x), 1);
    // Gravity is switched off only on the way in; after arrival the ball has its former scale
    // back.
    EXPECT_EQ(app.Find("Second")->Find<Body>()->GravityScale(), 0.5f);
    hasArrived->Reset();
    EXPECT_FALSE(hasArrived->IsMet());
}

TEST_F(PhysicsItemTest, WhatIsLeftInsideADropZoneComesOutOnTopWhenTheFingerIsGone) {
    // The table reaches from y = -5 to -3, so Lost, at -3.2, starts inside it. No finger holds it;
    // it has to come out above the top edge, near -2, and count as launched.
    SetOut(
        {},
        R"(, {"name": "Table", "position": [0, -4], "components": [{"$type": "BoxCollider", "trigger": true, "size": [4, 2]}, {"$type": "DropZone"}]},
        {"name": "Lost", "position": [0.3, -3.2], "components": [{"$type": "CircleCollider"}, {"$type": "Body", "gravityScale": 0},
            {"$type": "PhysicsItem", "_setAsCameraTarget": false}, {"$type": "PhysicsItemUnstuckHelper"}]})");
    app.Run(0.05);
    const auto lost = app.Find("Lost")->Find<PhysicsItem>();
    EXPECT_TRUE(lost->IsLaunched());
    EXPECT_NEAR(lost->Place().Position().y, -2, 0.1);
}

TEST_F(PhysicsItemTest, ConditionsWaitForAToyThatDoesNotExistYet) {
    app.Put("duck.template",
            R"({"components": [{"$type": "CircleCollider"}, {"$type": "Body", "gravityScale": 0},
        {"$type": "PhysicsItem", "_setAsCameraTarget": false}]})");
    std::string conditions;
    for (
        const char* type :
        {R"(PhysicsItemLaunchedCondition", "_targetSelector": "The Toy)",
         R"(PhysicsItemIdleCondition", "_isIdle": false, "_target": "The Toy)",
         R"(PhysicsItemVelocityCondition", "_isGreater": true, "_velocityMagnitude": 2, "_target": "The Toy)"})
        conditions += fmt::format(R"(, {{"name": "Asks", "components": [{{"$type": "{}"}}]}})", type);
    SetOut(
        {},
        R"(, {"name": "Tray", "position": [5, 3]}, {"name": "The Toy", "components": [{"$type": "LastChildTargetSelector", "_parent": "Tray"}]})" +
            conditions);
    const auto asked = app.World().FindAll<Condition>();
    ASSERT_EQ(asked.size(), 3u);
    const auto areMet = [&] {
        return std::ranges::count_if(asked, [](const auto& condition) { return condition->IsMet(); });
    };
    app.Run(0.1);
    EXPECT_EQ(areMet(), 0);
    // As a child of Tray the copy becomes the selector's target, and the conditions find it
    // without being set up again.
    const auto duck = app.Copy("duck", {.parent = app.Find("Tray").Get()});
    app.Step();
    // Just above the 2 that the velocity condition asks for. The toy is not launched yet and still
    // counts as idle, so only that one condition is met.
    duck->Find<Body>()->SetVelocity({2.1f, 0});
    app.Run(0.1);
    EXPECT_EQ(areMet(), 1) << "it moves";
    duck->Find<PhysicsItem>()->Launch();
    app.Run(0.1);
    EXPECT_EQ(areMet(), 3);
    duck->Destroy();
    app.Step();
    // With the duck gone the selector has no target again, and all three conditions fall back to
    // unmet.
    EXPECT_EQ(areMet(), 0);
}
