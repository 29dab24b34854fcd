/*
 * Tries walking, spawning, picking up and animator components on a single object named Toy, in a
 * tiny park made from text. Open writes the scene around the components a test asks for, opens it
 * and takes one step; the test then lets time pass or uses fingers, and mostly judges by X, the
 * Toy's place along the row of posts. The last test needs no park and compares a camera on two
 * screen shapes.
 */
#include <gmock/gmock.h>

#include "activities/scene_kit/AnimatorParts.h"
#include "activities/scene_kit/Effects.h"
#include "activities/scene_kit/Interactors.h"
#include "activities/scene_kit/Walks.h"
#include "platform/drawing/Camera.h"
#include "support/Fingers.h"

using namespace Varrow::Tindle;

namespace {

struct SceneKitTest : testing::Test {
    // One object with the components given, among three posts at 0, 1 and 2.
    Ref<SceneObject> Open(const std::string& components) {
        // Doubled braces come out of fmt as single ones, and the lone pair in the Toy's list takes
        // the components.
        app.Put("park.scene", fmt::format(R"({{"objects": [
            {{"name": "Camera", "components": [{{"$type": "Camera"}}]}},
            {{"name": "A"}}, {{"name": "B", "position": [1, 0]}}, {{"name": "C", "position": [2, 0]}},
            {{"name": "Toy", "components": [{}]}}]}})",
                                          components));
        app.Open("park");
        // One step lets the new components begin before a test looks at them.
        app.Step(0.02);
        return app.Find("Toy");
    }
    float X() { return app.Find("Toy")->Place().Position().x; }

    TestApp app;
};

}  // namespace

TEST_F(SceneKitTest, WalksFromPostToPost) {
    // Writes down the nearest post each time it changes. At speed 10, 60 frames of 0.02 seconds
    // cover up to 12 units; x = 1.4 rounds to 1 and reads as B, x = 1.6 rounds to 2 and reads as
    // C.
    const auto walk = [&](const std::string& type) {
        Open(fmt::format(R"({{"$type": "WaypointMovement", "movementType": "{}", "waypoints": ["A", "B", "C"],
            "speed": 10, "slowDownAtWaypoint": false, "flipForwardDirectionOnComplete": true}})",
                         type));
        std::string way;
        char last = 0;
        for (int frame = 0; frame < 60; ++frame) {
            app.Step(0.02);
            const char now = char('A' + std::lround(X()));
            if (now != last) way += now;
            last = now;
        }
        return way;
    };
    // Stop stays at C, so its whole way is known; the others go on, and only their beginnings are
    // compared. The posts stand in one line, so walking back from C to A passes B, and Loop reads
    // like PingPong. Reset jumps, and no B comes between C and A.
    EXPECT_EQ(walk("Stop"), "ABC");
    EXPECT_THAT(walk("PingPong"), testing::StartsWith("ABCBABC"));
    EXPECT_THAT(walk("Loop"), testing::StartsWith("ABCBABC"));
    EXPECT_THAT(walk("Reset"), testing::StartsWith("ABCABC"));
}

TEST_F(SceneKitTest, ANewWalkEndsTheOneBefore) {
    const Ref<SceneObject> toy =
        Open(R"({"$type": "MoveToRandomWaypoint", "waypoints": ["A", "B", "C"], "speed": 1})");
    // Calls come 0.2 seconds apart, in which the Toy covers only 0.2 of the 1 or 2 units between
    // posts, so a new walk usually begins while another is under way.
    for (int i = 0; i < 5; ++i) {
        toy->Find<MoveToRandomWaypoint>()->MoveToWaypoint();
        app.Run(0.2);
    }
    // The longest way is 2 units at speed 1, so after 8 seconds the last walk is over. An older
    // walk still running would move the Toy in the next half second.
    app.Run(8);
    const float place = X();
    app.Run(0.5);
    EXPECT_EQ(X(), place);
    EXPECT_NEAR(place, std::round(place), 0.1f);
}

TEST_F(SceneKitTest, WhatIsOnItsWayGoesBackWhenTheSpawnerIsSwitchedOff) {
    app.Put("bird.template", R"({"name": "Bird"})");
    const Ref<SceneObject> toy = Open(R"({"$type": "MovingSpriteSpawner", "spawnObjects": ["bird"],
        "spawnRate": 0.5, "destination": "C", "speed": 1})");
    app.Run(5);
    EXPECT_LE(toy->Children().size(), 5u);  // they are used again
    // No frame passes between off and on, so the birds in flight must be put away by the switching
    // itself. After one step at most one new bird may be flying.
    toy->SetActive(false);
    toy->SetActive(true);
    app.Step();
    int flying = 0;
    for (const auto& bird : toy->Children()) flying += bird->IsActive();
    EXPECT_LE(flying, 1);
}

TEST_F(SceneKitTest, ATapPicksAndTheNextTapPlaces) {
    Open(R"({"$type": "SpriteRenderer"}, {"$type": "CircleCollider", "radius": 0.6},
        {"$type": "Fenn.Input.InputReader"}, {"$type": "BasicInteractor", "focusedColour": "#FF0000", "timeToTarget": 0.1},
        {"$type": "InteractionManager", "inputReader": "Toy", "castLayerMask": ["Default"]})");
    Fingers fingers(app);
    const Ref<SpriteRenderer> look = app.Find("Toy")->Find<SpriteRenderer>();
    // The first tap falls within the collider's radius of 0.6 and gives the Toy its focused
    // colour.
    fingers.Tap(Spot::InWorld({0, 0, 0}));
    EXPECT_EQ(look->GetColour(), Colour(1, 0, 0));
    app.Run(0.5);
    // The second tap is on empty ground: the Toy goes there and loses the focus.
    fingers.Tap(Spot::InWorld({3, 0, 0}));
    app.Run(0.5);
    EXPECT_NEAR(X(), 3, 0.05f);
    EXPECT_NE(look->GetColour(), Colour(1, 0, 0));

    fingers.Drag(Spot::InWorld({3, 0, 0}), Spot::InWorld({-2, 0, 0}));
    app.Run(0.5);
    EXPECT_NEAR(X(), -2, 0.05f);

    // Whoever holds it keeps it, even at rest.
    fingers.Press(Spot::InWorld({-2, 0, 0}));
    app.Step();
    fingers.Move(Spot::InWorld({1, 0, 0}));
    app.Run(0.5);
    // A second finger now moves at x = 4 while the first rests at 1. If the Toy followed it, X
    // would leave 1.
    fingers.Press(Spot::InWorld({4, 2, 0}), 2);
    app.Step();
    fingers.Move(Spot::InWorld({4, -2, 0}), 2);
    app.Run(0.5);
    EXPECT_NEAR(X(), 1, 0.05f);
    fingers.Move(Spot::InWorld({0, 0, 0}));
    app.Run(0.5);
    EXPECT_NEAR(X(), 0, 0.05f);
}

TEST_F(SceneKitTest, StatesAndSwitchesSpeakToEachOther) {
    app.Put("moves.data", R"({"$type": "AnimatorController",
        "parameters": [{"name": "On", "kind": "Bool"}, {"name": "Lit", "kind": "Bool"}],
        "layers": [{"name": "Base", "states": [
            {"name": "Off", "transitions": [{"to": "Shining", "when": [{"parameter": "On"}]}]},
            {"name": "Shining", "behaviours": [{"$type": "SetBool", "state": "OnEnter", "boolParameterName": "Lit", "value": true}]}]}]})");
    const Ref<SceneObject> toy = Open(R"({"$type": "Animator", "controller": "moves"},
        {"$type": "AnimatorBoolSetter", "boolName": "On"}, {"$type": "SpriteRenderer"}, {"$type": "SortingOrderSetter", "sortingOrder": 7},
        {"$type": "AnimatorBoolParameterChangedListener", "_parameterName": "Lit", "_animator": "Toy",
         "_trueValueSetted": [{"on": "Toy", "call": "ApplySortingOrder"}]})");
    // Toggling On leads to Shining, whose entry sets Lit; the listener hears that change and calls
    // ApplySortingOrder on the Toy. A break anywhere in this chain leaves the order without its 7.
    toy->Find<AnimatorBoolSetter>()->ToggleState();
    app.Run(0.2);
    EXPECT_EQ(toy->Find<SpriteRenderer>()->SortingOrder(), 7);
}

TEST_F(SceneKitTest, EmptyAndEqualValuesHurtNobody) {
    Open(R"({"$type": "SpriteRenderer"}, {"$type": "RandomSprite", "spriteRenderer": "Toy"},
        {"$type": "WaypointMovement", "waypoints": ["B"], "movementType": "PingPong", "slowDownDistance": 0},
        {"$type": "SceneObjectSpawner"}, {"$type": "MoveToRandomWaypoint", "waypoints": ["A"]})");
    app.Find("Toy")->Find<SceneObjectSpawner>()->Spawn();
    app.Find("Toy")->Find<MoveToRandomWaypoint>()->MoveToWaypoint();
    app.Run(1);
    // This also catches a place that is not a number, since no such value is near 1.
    EXPECT_NEAR(X(), 1, 0.11f);
}

TEST(RideAlongTest, ANarrowScreenShowsAsMuchFromSideToSide) {
    // Sixteen units across need a half height of 8 divided by the screen's ratio. At 1600 by 800
    // that is 4, so the camera keeps its 5; at 1000 by 1000 it is 8, and the view must grow.
    for (const auto& [screen, halfHeight] : {std::pair(Vector2Int(1600, 800), 5.0f), {{1000, 1000}, 8}}) {
        TestApp app({.screenSize = screen});
        app.Put("view.template",
                R"({"components": [{"$type": "Camera"}, {"$type": "RideAlong", "width": 16}]})");
        const Ref<SceneObject> view = app.Copy("view");
        app.Run(3);
        EXPECT_NEAR(view->Find<Camera>()->OrthographicSize(), halfHeight, 0.01f);
    }
}
