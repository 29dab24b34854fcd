/*
 * Ties balloons to a wagon and a post and checks where they float, how they lean and what is left
 * when they go. The constructor writes its own scene and opens it, because the wagon has to be
 * among the stickers from the start. Tie puts a balloon down clear of both zones and drags it into
 * one, where it rises to the end of its rope. Most expected places follow from three lengths: the
 * hook is 1 above the wagon's foot, the rope is 3, and a balloon's middle is 0.5 above its own
 * foot.
 */
#include "platform/drawing/LineRenderer.h"
#include "platform/motion/Animator.h"
#include "sticker_sandbox/Meadow.h"

namespace {

// Balloons on ropes 3 long, for a wagon that rolls on the line y = -2 and for a post.
struct BalloonTest : testing::Test, Meadow {
    BalloonTest() {
        app.Put(
            "Moves.data",
            R"({"$type": "AnimatorController", "layers": [{"name": "Moves", "states": [{"name": "Still"}]}]})");
        app.Put("Balloon.template",
                R"({"name": "Picture", "components": [{"$type": "Animator", "controller": "Moves"},
            {"$type": "LineRenderer"}, {"$type": "PolygonCollider", "paths": [[[-0.5, 0], [0.5, 0], [0.5, 1], [-0.5, 1]]]},
            {"$type": "Balloon", "ropeLength": 3, "idleAnimation": {"duration": 1, "rotationMin": [0, 0, -5], "rotationMax": [0, 0, 5]},
             "movement": {"dragPower": 4, "dragRotationMin": [0, 0, -12], "dragRotationMax": [0, 0, 12]}}]})");
        // Without perspective scaling, sizes stay the same at any height, so the tests can reckon
        // with plain lengths.
        app.Put("balloon.data", R"({"$type": "StickerData", "templateObject": "Balloon",
            "audioClip": "audio/sounds/plop", "disablePerspectiveScale": true})");
        app.Put("wagon.data", R"({"$type": "StickerData", "templateObject": "Box",
            "audioClip": "audio/sounds/plop", "disablePerspectiveScale": true})");
        // The wagon's zone is centred on (-3, -1), with the hook in its middle, and the post's on
        // (4, -1). Both are 2 by 2 and take a balloon on release. The holder names the two zones;
        // without it nothing is tied, as the last test shows.
        app.Put("fair.template", R"({"template": "activities/common/sandbox/Stage", "name": "Meadow",
            "set": {"Hands/StickerManager.trayStickers": ["box"], "Hands/SandboxGameManager.theme": "TRAIN",
                    "Sounds/MusicEventManager.audioClip": "audio/songs/farm"},
            "parts": {"Stickers": {"children": [{"name": "Wagon", "position": [-3, -2], "components": [
                {"$type": "SortingGroup", "sortingLayer": "Main"}, {"$type": "Body", "type": "Kinematic"},
                {"$type": "AnimationRoutines"}, {"$type": "Fenn.Sandbox.Stickers.Components.PerspectiveScaling"},
                {"$type": "StickerAnimations"}, {"$type": "StickerAudio"}, {"$type": "StickerEvents"},
                {"$type": "WagonSticker", "stickerData": "wagon"}], "children": [
                    {"template": "Box", "tag": "Sticker", "layer": "Sticker"},
                    {"name": "Wagon Zone", "position": [0, 1], "components": [{"$type": "BoxCollider", "size": [2, 2]},
                        {"$type": "MultipleObjectsSnapToZone", "interactsWith": ["balloon"], "slots": [{"slotPosition": "./Hook"}],
                         "sortingOrder": 10, "onlyActivateOnRelease": true, "detachWithParentInteraction": false}],
                     "children": [{"name": "Hook", "components": [{"$type": "BalloonGrouper", "arcRotation": 90, "spacing": 1, "radius": 3}]}]}]}]}},
            "children": [
                {"name": "Post", "position": [4, -1], "components": [{"$type": "BoxCollider", "size": [2, 2]},
                    {"$type": "SnapToZone", "interactsWith": ["balloon"], "slots": [{"slotPosition": "."}], "onlyActivateOnRelease": true}]},
                {"name": "Holder", "components": [{"$type": "SnapZonesHolder", "zones": ["Wagon Zone", "Post"]}]}]})");
        Open("fair");
        wagon = app.Find("Wagon")->Find<Sticker>();
    }

    Ref<Sticker> Tie(Vector2 to) {
        // At x = 7 the balloon is in view but clear of the post's zone, which ends at x = 5.
        const Ref<Sticker> balloon = Put("balloon", {7, -2});
        app.Run(0.5);
        Drag(balloon, to, 3);
        return balloon;
    }
    // Presses without moving, so that the test itself can lead the finger frame by frame.
    void Grab(const Ref<Sticker>& sticker) {
        fingers.Press(At(sticker->CentrePoint().XY()));
        app.Step();
    }
    static float AngleOf(const Ref<Sticker>& balloon) {
        // Measured as the signed turn from 0, so 355 degrees counts as -5 and the absolute value
        // is the real tilt.
        return DeltaAngle(0, balloon->Object().FindBelow<Animator>()->Place().LocalEulerAngles().z);
    }

    Ref<Sticker> wagon;
    // Where the middle of a balloon is let go. Its foot is then at y = -1, level with the hook or
    // the post.
    static constexpr Vector2 overWagon = {-3, -0.5f}, overPost = {4, -0.5f};
};

}  // namespace

TEST_F(BalloonTest, ABalloonRisesOnItsRopeAndTrailsBehindTheWagon) {
    const Ref<Sticker> balloon = Tie(overWagon);
    const Ref<LineRenderer> rope = balloon->Object().FindBelow<LineRenderer>();
    // The hook is at (-3, -1), and 3 of rope above it gives y = 2.
    EXPECT_EQ(Foot(balloon), Vector2(-3, 2));
    EXPECT_EQ(balloon->SortingOrder(), 12);
    // The rope runs from the foot of the balloon down to the hook.
    EXPECT_EQ(rope->Points(), (std::vector<Vector3>{{-3, 2, 0}, {-3, -1, 0}}));

    Grab(wagon);
    for (float x = -3; x < 3; x += 0.2f) {
        fingers.Move(At({x, -1}));
        app.Step();
        // The balloon's resting place is 4 above the wagon's foot: 1 to the hook and 3 of rope. It
        // may lag behind that place, but not without limit.
        EXPECT_LE(Distance(Foot(balloon), Foot(wagon) + Vector2(0, 4)), 3.3f);
    }
    EXPECT_LT(Foot(balloon).x, Foot(wagon).x - 1);
    EXPECT_GT(AngleOf(balloon), 1);
    float last = AngleOf(balloon);
    for (int i = 0; i < 60; ++i) {  // held still, it comes upright by the shortest way
        app.Step();
        // The tilt may grow by at most 1 degree in a frame. A turn the long way round would pass
        // through large angles and fail here.
        EXPECT_LE(std::abs(AngleOf(balloon)), std::abs(last) + 1);
        last = AngleOf(balloon);
    }
    EXPECT_NEAR(last, 0, 0.5f);
    LetGo(3);
    EXPECT_EQ(Foot(balloon), Foot(wagon) + Vector2(0, 4));
    EXPECT_FALSE(wagon->HeldByZone());

    Drag(balloon, {0, -1.5f}, 2);
    // Pulled off the hook, it loses its rope and comes down: the floor ends at 0.25, while a tied
    // balloon would be at 2.
    EXPECT_FALSE(rope->IsEnabled());
    EXPECT_LT(Foot(balloon).y, 0.3f);
}

TEST_F(BalloonTest, SeveralFanOutAndCloseUpWhenOneHasGone) {
    const Ref<Sticker> first = Tie(overWagon), second = Tie(overWagon), third = Tie(overWagon);
    const auto angle = [](const Ref<Sticker>& balloon) {
        // The angle is taken at the hook, in radians from straight up and positive to the right.
        // Each call also checks that the rope is at its full length.
        const Vector2 up = Foot(balloon) - Vector2(-3, -1);
        EXPECT_NEAR(up.Length(), 3, 0.01f);
        return std::atan2(up.x, up.y);
    };
    // The numbers fit a spacing of 1 on a radius of 3: three balloons span 2/3, begin at half of
    // that, 1/3, and go on in steps of a third of the span, 2/9. That gives 1/3, 1/9 and -1/9.
    EXPECT_NEAR(angle(first), 1.0f / 3, 0.01f);
    EXPECT_NEAR(angle(second), 1.0f / 9, 0.01f);
    EXPECT_NEAR(angle(third), -1.0f / 9, 0.01f);
    hands->Find<StickerManager>()->ReleaseSticker(first);
    app.Run(3);
    // Two balloons span 1/3, begin at 1/6 and go on by half the span, which brings the third to 0,
    // straight above the hook.
    EXPECT_NEAR(angle(second), 1.0f / 6, 0.01f);
    EXPECT_NEAR(angle(third), 0, 0.01f);
    Drag(wagon, {1, -1}, 3);
    // The wagon's move must not call back the one that was sent home.
    EXPECT_FALSE(first->Object().IsActive());
    EXPECT_NEAR(Foot(third).x, Foot(wagon).x, 0.01f);

    // One that is tied elsewhere forgets its place on the arc.
    Drag(second, overPost, 3);
    EXPECT_EQ(Foot(second), Vector2(4, 2));
    // Left alone, the third has no span to share and stays straight above the wagon.
    EXPECT_NEAR(Foot(third).x, Foot(wagon).x, 0.01f);
}

TEST_F(BalloonTest, ABalloonLetGoExactlyAtItsSlotIsTied) {
    const Ref<Sticker> balloon = Put("balloon", {7, -2});
    app.Run(0.5);
    Grab(balloon);
    fingers.Move(At(overPost));
    app.Run(0.1);
    // The post comes to the balloon in the hand, so the distance between them is exactly zero and
    // gives no direction for the rope. It must still rise straight up by 3.
    app.Find("Post")->Place().SetPosition(balloon->Place().Position());
    const Vector2 post = Foot(balloon);
    LetGo();
    EXPECT_EQ(Foot(balloon), post + Vector2(0, 3));
}

TEST_F(BalloonTest, ABalloonSentHomeWhileItRisesLeavesNothingBehind) {
    const Ref<Sticker> gone = Put("balloon", {7, -2});
    app.Run(0.5);
    // After 0.2 seconds the balloon is tied but still rising, which is the moment to send it home.
    Drag(gone, overWagon, 0.2);
    hands->Find<StickerManager>()->ReleaseSticker(gone);
    Drag(wagon, {1, -1});
    const Ref<Sticker> next = Put("balloon", {6, -2});  // the same object again
    app.Run(2);
    // The sticker is used again, so anything left of the old rise or rope would show on the new
    // one.
    EXPECT_EQ(next, gone);
    EXPECT_LT(Foot(next).y, 0.3f);
    EXPECT_FALSE(next->Object().FindBelow<LineRenderer>()->IsEnabled());
}

TEST_F(BalloonTest, WithoutAHolderABalloonLiesAboutLikeAnySticker) {
    app.Find("Holder")->Destroy();
    app.Step();
    const Ref<Sticker> balloon = Tie(overPost);
    // It lies where it was dropped: the middle at -0.5 puts the foot at -1, which is on the floor.
    EXPECT_EQ(Foot(balloon), Vector2(4, -1));
    EXPECT_FALSE(balloon->Object().FindBelow<LineRenderer>()->IsEnabled());
}
