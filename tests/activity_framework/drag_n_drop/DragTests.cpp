/*
 * Plays drags with a simulated finger and checks what becomes of the item, the controller and the
 * places it is dropped on. The phases of an item, the Basket and the controller's listeners all
 * append to the shared story, so the order of its words is the order of the calls. Each case first
 * lays out its things with SetOut, which also fetches the controller, and then presses, moves and
 * lifts the finger with a step of the app between, because the drag is worked on in the frames.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/drag_n_drop/DraggableItem.h"
#include "activity_framework/drag_n_drop/ScreenEdgeDragger.h"
#include "activity_framework/drag_n_drop/SimpleDraggableItem.h"
#include "platform/drawing/Screen.h"
#include "support/Fingers.h"

using namespace DragNDrop;

namespace {

// Takes what it is offered, or not.
class Basket : public Behaviour, public IDroppable {
    // A refusal lets the search go on to the next place under the finger; an acceptance is
    // followed by DroppedSuccessfully.
    bool OnDrop(const Ref<IDraggable>&) override {
        story += isOpen ? "[accepts]" : "[refuses]";
        return isOpen;
    }
    void DroppedSuccessfully(const Ref<IDraggable>&) override { story += "[has it]"; }
    void Remove(const Ref<IDraggable>&) override {}

    bool isOpen = true;

    BOOST_DESCRIBE_CLASS(Basket, (Behaviour), (), (), (isOpen))
};

PLATFORM_REGISTER(Basket)

std::string SayPhases() {
    // Each phase becomes part of a field name, Drop for instance _onDropOperation, so its spelling
    // must stay as the component reads it. The text begins with a comma and can be put right
    // behind the $type of an item.
    std::string data;
    for (const auto& [phase, word] :
         {std::pair("DragStart", "start "), {"Drop", "drop "}, {"DropFail", "fail "}, {"DragEneded", "end "}})
        data += fmt::format(R"(, "_on{}Operation": {{"$type": "Say", "word": "{}"}})", phase, word);
    return data;
}

// The place is a JSON array. At least one component must be given, since a comma always follows
// the collider.
std::string Thing(const std::string& name, const std::string& place, const std::string& components) {
    return fmt::format(R"({{"name": "{}", "position": {}, "components": [
        {{"$type": "BoxCollider"}}, {}]}})",
                       name, place, components);
}

class DragTest : public StageTest {
protected:
    void SetOut(const std::string& things) {
        OpenPlayground(app, things);
        app.Step();
        controller = app.World().Find<DragNDropController>();
        controller->DragStarted().Add(
            [](const Ref<IDraggable>& item) { story += item ? "<started>" : "<none>"; });
        controller->DragFinished().Add([](const Ref<IDraggable>&) { story += "<finished>"; });
    }

    // World units keep the cases independent of the size of the screen.
    static Spot At(float x, float y) { return Spot::InWorld({x, y}); }
    Vector2 PlaceOf(const std::string& name) { return app.Find(name)->Place().Position().XY(); }

    Ref<DragNDropController> controller;
    Fingers fingers{app};
};

}  // namespace

TEST_F(DragTest, AnItemGoesWithTheFingerAndIntoTheFirstPlaceThatAcceptsIt) {
    SetOut(Thing("Pear", "[0, 0]", R"({"$type": "SimpleDraggableItem")" + SayPhases() + "}") + "," +
           Thing("Full", "[3, 0]", R"({"$type": "Basket", "isOpen": false})") + "," +
           Thing("Rug", "[3, 0]", R"({"$type": "ItemId"})") + "," +
           Thing("Free", "[3, 0]", R"({"$type": "Basket"})"));
    // Taken beside its centre: the finger goes from 0.3 to 1.3 and the item from 0 to 1. An item
    // that jumped to the finger would stand at 1.3.
    fingers.Press(At(0.3f, 0.2f));
    app.Step();
    fingers.Move(At(1.3f, 0.2f));
    app.Step();
    EXPECT_NEAR(PlaceOf("Pear").x, 1, 0.02) << "in the same frame, and where it was picked up";
    EXPECT_TRUE(controller->IsDragging());
    // Three things lie here. Full refuses, Rug is no place to drop on at all, and Free accepts.
    fingers.Move(At(3.3f, 0.2f));
    app.Step();
    fingers.Lift();
    app.Step();
    // Only both ends of the story are fixed, because Full may or may not be asked before Free.
    EXPECT_THAT(story, testing::StartsWith("start <started>"));
    EXPECT_THAT(story, testing::EndsWith("[accepts]drop [has it]end <finished>"));
    EXPECT_FALSE(controller->IsDragging());

    story.clear();
    // The pear now lies at 3. Nothing at -3 could take it, so the drop fails, yet the drag still
    // ends and finishes.
    fingers.Drag(At(3, 0), At(-3, 0));
    EXPECT_EQ(story, "start <started>fail end <finished>");
}

TEST_F(DragTest, WhatIsNotInteractableIsPassedOver) {
    // Both boxes lie at the same spot. The glass must neither move nor keep the finger from the
    // pear.
    SetOut(
        Thing("Glass", "[0, 0]", R"({"$type": "SimpleDraggableItem", "_defaultInteractionValue": false})") +
        "," + Thing("Pear", "[0, 0]", R"({"$type": "SimpleDraggableItem"})"));
    fingers.Drag(At(0, 0), At(2, 0));
    EXPECT_NEAR(PlaceOf("Pear").x, 2, 0.02);
    EXPECT_EQ(PlaceOf("Glass"), Vector2());
}

TEST_F(DragTest, ABodyRestsWhileItIsHeldAndIsLetGoAsItWas) {
    SetOut(Thing("Apple", "[0, 0]", R"({"$type": "Body", "gravityScale": 0, "frozen": {"rotation": true}},
        {"$type": "DraggableItem", "_ignoreY": false, "_maintainVelocity": true})"));
    const auto apple = app.World().Find<Body>();
    fingers.Press(At(0, 0));
    app.Step();
    // The finger jumps 4 units at once, but the apple has to follow at a limited speed.
    fingers.Move(At(4, 0));
    float last = 0, fastest = 0;
    for (int frame = 0; frame < 10; ++frame) {
        app.Step(0.02);
        EXPECT_FALSE(apple->IsSimulated());
        fastest = std::max(fastest, (PlaceOf("Apple").x - last) / 0.02f);
        last = PlaceOf("Apple").x;
    }
    EXPECT_GT(fastest, 10);
    // A speed of 20 is 0.4 units in a frame of 0.02 seconds; the rest is for rounding.
    EXPECT_LE(fastest, 20.1f);
    fingers.Lift();
    app.Step(0.02);
    EXPECT_TRUE(apple->IsSimulated());
    // Only the rotation was frozen before the drag, so nothing else may be frozen after it.
    EXPECT_EQ(apple->Frozen(), Body::Freeze{.rotation = true});
    EXPECT_NEAR(apple->Velocity().Length(), 10, 0.1) << "at most so fast";
}

TEST_F(DragTest, ADragThatIsReplacedEndsFirst) {
    SetOut(Thing("Apple", "[0, 0]",
                 R"({"$type": "Body", "gravityScale": 0}, {"$type": "DraggableItem")" + SayPhases() + "}") +
           "," + Thing("Pear", "[3, 0]", R"({"$type": "SimpleDraggableItem"})"));
    fingers.Press(At(0, 0));
    app.Step();
    story.clear();
    // No step follows, so the old drag must end and the new one start within this call. The pear
    // has no phases to say, which leaves <started> alone for it.
    controller->AssignDraggableItem(app.Find("Pear")->Find<IDraggable>());
    EXPECT_EQ(story, "fail end <finished><started>");
    EXPECT_TRUE(app.World().Find<Body>()->IsSimulated());

    fingers.Lift();
    app.Step();
    story.clear();
    fingers.Press(At(0, 0));
    app.Step();
    // Stopping through the item differs from lifting the finger: the started event is raised
    // without an item, the drop fails, and neither the end phase nor <finished> has come when the
    // call returns.
    app.World().Find<DraggableItem>()->StopDragging();
    EXPECT_EQ(story, "start <started><none>fail ");
}

TEST_F(DragTest, AnItemStaysOutsideOfOtherColliders) {
    SetOut(Thing("Apple", "[0, 0]", R"({"$type": "DraggableItem"})") + "," +
           Thing("Wall", "[4, 0]", R"({"$type": "ItemId"})"));
    fingers.Press(At(0, 0));
    app.Step();
    // The finger is above the wall and the apple follows it in x alone.
    fingers.Move(At(3.8f, 2));
    app.Run(1);
    EXPECT_NEAR(PlaceOf("Apple").x, 3.8, 0.02) << "beside it is free";
    EXPECT_EQ(PlaceOf("Apple").y, 0) << "it keeps its height";
    // Now the finger is inside the wall, which reaches from 3.5 to 4.5, and the apple stops at its
    // near side.
    fingers.Move(At(3.8f, 0));
    app.Run(1);
    EXPECT_NEAR(PlaceOf("Apple").x, 3.5, 0.02);
}

TEST_F(DragTest, ADropZoneStandsEverythingOnItsTop) {
    SetOut(Thing("Pear", "[0, 0]", R"({"$type": "SimpleDraggableItem")" + SayPhases() + "}") + "," +
           Thing("Apple", "[-2, 0]", R"({"$type": "SimpleDraggableItem"})") + "," +
           R"({"name": "Table", "position": [3, 0], "components": [{"$type": "BoxCollider", "size": [3, 1]},
               {"$type": "DropZone", "_yOffset": 0.6,
                "_onDropOperation": {"$type": "Say", "word": "on "},
                "_onDropOperationSuccessfully": {"$type": "Say", "word": "done "}}]})");
    fingers.Drag(At(0, 0), At(3.2f, 0.3f));
    // The table is 1 high around y = 0, so its top is at 0.5, and _yOffset adds 0.6. The height of
    // the finger, 0.3, does not matter.
    EXPECT_NEAR(PlaceOf("Pear").y, 0.5 + 0.6, 0.02);
    EXPECT_THAT(story, testing::EndsWith("on drop done end <finished>"));

    // Let go at the very same spot. Without a shift the second item would cover the first.
    fingers.Drag(At(-2, 0), At(3.2f, 0.3f));
    EXPECT_NEAR(PlaceOf("Apple").x, PlaceOf("Pear").x - 0.5, 0.02) << "Both can be seen.";
}

TEST_F(DragTest, APlaceCanShowUpForTheTimeOfADrag) {
    SetOut(Thing("Pear", "[0, 0]", R"({"$type": "SimpleDraggableItem"})") + "," +
           Thing("Hole", "[3, 0]", R"({"$type": "DraggingActiveObjectLayer", "_defaultLayer": "Overlooked",
               "_interactionLayerMask": "Default"})"));
    const auto layer = [&] { return The<Layers>().Name(app.Find("Hole")->Layer()); };
    // Pressing is enough to start the drag, so the layer changes before anything has moved.
    fingers.Press(At(0, 0));
    app.Step();
    EXPECT_EQ(layer(), "Default");
    fingers.Lift();
    app.Step();
    EXPECT_EQ(layer(), "Overlooked");
}

TEST_F(DragTest, AFingerAtTheEdgeIsToldInEveryFrame) {
    SetOut(
        R"({"name": "Edge", "components": [{"$type": "ScreenEdgeDragger", "_disableEdgeDetectionY": true}]})");
    const auto edge = app.World().Find<ScreenEdgeDragger>();
    std::vector<Vector2> sides;
    edge->EdgeDragging().Add([&](Vector2 side, const SwipeInput&) { sides.push_back(side); });
    edge->ActivateScreenEdgeMovement(true);
    // A listener left over from the first time would now be doubled, and two frames would give
    // four entries instead of two.
    edge->SetEnabled(false);
    edge->SetEnabled(true);

    const Vector2Int screen = The<Screen>().Size();
    // Takes fractions of the screen, holds the finger still for two frames and returns what was
    // told in them.
    const auto touch = [&](float x, float y) {
        sides.clear();
        fingers.Press(Vector2(float(screen.x) * x, float(screen.y) * y));
        app.Step();
        app.Step();
        fingers.Lift();
        return sides;
    };
    EXPECT_THAT(touch(0.5f, 0.5f), testing::IsEmpty());
    EXPECT_FALSE(edge->IsOnTheEdge());
    EXPECT_THAT(touch(0.95f, 0.5f), testing::ElementsAre(Vector2(1, 0), Vector2(1, 0)));
    // A corner counts for x only, since detection in y is disabled.
    EXPECT_THAT(touch(0.05f, 0.95f), testing::ElementsAre(Vector2(-1, 0), Vector2(-1, 0)));
    EXPECT_THAT(touch(0.5f, 0.95f), testing::ElementsAre(Vector2(), Vector2()))
        << "the only edge is switched off";
    // An edge on the disabled axis is still an edge, though its side is told as zero.
    EXPECT_TRUE(edge->IsOnTheEdge());
}
