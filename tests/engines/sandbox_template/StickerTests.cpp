/*
 * Drags stickers between sand and sky and checks where they come to rest, what a drop zone accepts
 * and which sticker a full pool gives up. MakeSticker writes the JSON of one sticker, and SetOut
 * puts such texts into a playground and lets it start. The tests then move fingers, let time pass
 * and compare heights with the words that the Say operations leave in story. Its content is often
 * taken out with std::exchange, so that the next check sees new words alone.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/base/Condition.h"
#include "engines/sandbox_template/StickerZones.h"
#include "engines/sandbox_template/StickersPool.h"
#include "platform/drawing/SpriteRenderer.h"
#include "support/Fingers.h"

using namespace Olm_Core::Templates::Sandbox;
using Conditions::Condition;

namespace {

// The place is a JSON array as text. The settings go in at the end of the Sticker component and
// have to start with a comma. They may repeat _placeStickerOperation, in which case the later one
// counts; the landing test needs this.
std::string MakeSticker(const std::string& name, int id, const std::string& place,
                        const std::string& settings = {}) {
    return fmt::format(R"({{"name": "{}", "position": {}, "components": [
        {{"$type": "SpriteRenderer", "sortingOrder": 3}}, {{"$type": "SpriteStickerRender", "_spriteRenderer": "."}},
        {{"$type": "Body", "type": "Kinematic", "gravityScale": 0}}, {{"$type": "BoxCollider", "trigger": true}},
        {{"$type": "Olm_Core.Templates.Sandbox.Sticker", "_id": {}, "_body": ".", "_floorLayer": ["UI"],
          "_placeStickerOperation": {{"$type": "Say", "word": "plop "}}{}}}]}})",
                       name, place, id, settings);
}

// Sand from y = -3 to 0, and the sky above it.
class StickerTest : public StageTest {
protected:
    void SetOut(const std::string& things) {
        OpenPlayground(
            app,
            R"({"name": "World", "components": [{"$type": "SandboxDataConfig", "_worldBounds": {"Left": -9, "Right": 9, "Top": 5, "Bottom": -3}, "_horizonYPosition": 1},
                {"$type": "StickersPool", "_maxStickersInPool": 3}]},
            {"name": "Sand", "layer": "UI", "position": [0, -1.5], "components": [{"$type": "BoxCollider", "trigger": true, "size": [40, 3]}]}, )" +
                things,
            R"({"$type": "StaticActivity"}, {"$type": "SandboxInstaller", "_sandboxDataConfig": "World", "_stickersPool": "World"})");
        // The start gets a moment to pass, and whatever was said in it is dropped.
        app.Run(0.1);
        story.clear();
    }

    static Spot At(float x, float y) { return Spot::InWorld({x, y}); }
    Ref<Sticker> Find(const char* name) { return app.Find(name)->Find<Sticker>(); }
    float HeightOf(const char* name) { return app.Find(name)->Place().Position().y; }

    Fingers fingers{app};
};

}  // namespace

TEST_F(StickerTest, OnTheSandItStaysAndFromTheSkyItFallsOntoIt) {
    SetOut(MakeSticker("Bucket", 1, "[0, -1]"));
    fingers.Drag(At(0, -1), At(3, -2));
    EXPECT_EQ(std::exchange(story, {}), "plop ");
    EXPECT_NEAR(HeightOf("Bucket"), -2, 0.05);

    fingers.Press(At(3, -2));
    app.Step();
    fingers.Move(At(3, 4));
    app.Step();
    EXPECT_EQ(app.Find("Bucket")->Find<SpriteRenderer>()->SortingOrder(), 1000);
    fingers.Lift();
    app.Run(0.3);
    EXPECT_EQ(app.Find("Bucket")->Find<SpriteRenderer>()->SortingOrder(), 3);
    EXPECT_EQ(story, "");
    // After 0.3 seconds the sticker is still falling: it has left y = 4 but has not landed, so
    // there is no "plop" yet.
    const float caught = HeightOf("Bucket");
    EXPECT_LT(caught, 3.9f);
    fingers.Press(At(3, caught));
    app.Run(0.3);
    EXPECT_NEAR(HeightOf("Bucket"), caught, 0.2) << "caught in the air, it rests";
    fingers.Lift();
    app.Run(1.5);
    EXPECT_EQ(std::exchange(story, {}), "plop ");
    EXPECT_NEAR(HeightOf("Bucket"), 0.4, 0.3) << "at the edge of the sand";

    fingers.Press(At(3, HeightOf("Bucket")));
    app.Step();
    fingers.Move(At(3, 3));
    app.Run(0.1);
    story.clear();
    // The move down and the lift happen without a step between them. The landing must still be
    // noticed, and exactly once.
    fingers.Move(At(3, -2));
    fingers.Lift();
    app.Run(0.3);
    EXPECT_EQ(story, "plop ") << "however quickly it is put down";

    // The finger goes below the world's Bottom of -3, but the sticker stops half a unit above that
    // edge.
    fingers.Drag(At(3, HeightOf("Bucket")), At(3, -4.8f));
    EXPECT_NEAR(HeightOf("Bucket"), -2.5, 0.01) << "not below the world";
}

TEST_F(StickerTest, TheFloorStopsItWhileItsLandingStillPlaysAndAfterOneThatFailed) {
    SetOut(
        MakeSticker("Slow", 1, "[0, -1]",
                    R"(, "_placeStickerOperation": {"$type": "SayLater", "word": "plop ", "frames": 300})") +
        "," + MakeSticker("Clumsy", 2, "[4, -1]", R"(, "_placeStickerOperation": {"$type": "Stumble"})"));
    // The landing takes 300 frames, so the second drag begins while the first landing still plays.
    // Both times the sticker must stop at the edge of the sand, above its old height of -1. The
    // two falls together give one "plop".
    for (int i = 0; i < 2; ++i) {
        fingers.Drag(At(0, i == 0 ? -1 : HeightOf("Slow")), At(0, 2));
        app.Run(1.2);
        EXPECT_GT(HeightOf("Slow"), -1);
    }
    app.Run(5);
    EXPECT_EQ(story, "plop ");
    // Stumble fails on each landing. Expecting the message twice shows that a failed landing does
    // not keep the sticker from being picked up and put down again.
    for (int i = 0; i < 2; ++i) {
        app.Expect("stumbled");
        fingers.Drag(At(4, -1), At(4, -1.05f));
    }
}

TEST_F(StickerTest, AZoneTakesWhatItKnowsAndRemembersIt) {
    SetOut(
        MakeSticker("Hat", 1, "[-4, -1]") + "," + MakeSticker("Shoe", 2, "[-2, -1]") +
        R"(, {"name": "Head", "position": [4, 2], "components": [{"$type": "BoxCollider", "trigger": true, "size": [2, 2]},
            {"$type": "StickerDropZone", "_canStickersToInteract": [1], "_onStickerDroppedOperation": {"$type": "Say", "word": "thanks "},
             "_onStickerFailDropOperation": {"$type": "Say", "word": "no "}, "_onRemoveStickerOperation": {"$type": "Say", "word": "hey "}},
            {"$type": "HasDroppedStickersInZoneCondition", "_stickerDropZone": ".", "_ids": [1, 1]},
            {"$type": "LastTrackingDropStickerIdCondition", "_stickerDropZone": ".", "_id": 2},
            {"$type": "LastDroppedStickerTargetSelector", "_stickerDropZone": "."}]})");
    const auto zone = app.World().Find<StickerDropZone>();
    // The conditions come in the order of the components: asked[0] wants id 1 dropped, asked[1]
    // wants id 2 as the last one tracked. The doubled id in [1, 1] is met by a single Hat.
    const auto asked = app.Find("Head")->FindAll<Condition>();
    fingers.Drag(At(-4, -1), At(4, 2));
    app.Run(0.5);
    EXPECT_EQ(std::exchange(story, {}), "thanks ");
    EXPECT_NEAR(HeightOf("Hat"), 2, 0.1);
    EXPECT_TRUE(asked[0]->IsMet());
    EXPECT_EQ(app.Find("Head")->Find<Selectors::TargetSelector>()->GetTarget(), &app.Find("Hat")->Place());

    // The Shoe has id 2, which the zone does not take. It is still remembered as the last one
    // tracked, while the last dropped sticker becomes empty.
    fingers.Drag(At(-2, -1), At(4, 2.7f));
    EXPECT_THAT(story, testing::StartsWith("no "));
    EXPECT_TRUE(asked[1]->IsMet());
    EXPECT_FALSE(zone->LastDroppedSticker());
    app.Run(1);
    story.clear();

    fingers.Drag(At(4, 2), At(-5, -1));
    EXPECT_EQ(story, "hey plop ");
    EXPECT_FALSE(asked[0]->IsMet());
    EXPECT_EQ(zone->LastRemovedSticker(), Find("Hat"));
    fingers.Drag(At(-5, -1), At(4, 2));
    EXPECT_TRUE(asked[0]->IsMet());
    // A sticker that is destroyed inside the zone has to drop out of its memory too.
    app.Find("Hat")->Destroy();
    app.Step();
    EXPECT_FALSE(asked[0]->IsMet());
}

TEST_F(StickerTest, ThePoolGivesUpTheNewestThatNobodyHolds) {
    std::string things;
    // The ids are i / 2, so S0 and S1 share 0, S2 and S3 share 1, and S4 has 2. The x positions
    // run from -4 to 4, which puts S2 at 0.
    for (int i = 0; i < 5; ++i)
        things +=
            (i ? ", " : "") + MakeSticker(fmt::format("S{}", i), i / 2, fmt::format("[{}, -1]", i * 2 - 4));
    SetOut(things);
    const auto pool = app.World().Find<StickersPool>();
    for (const char* name : {"S0", "S1", "S2"}) pool->SpawnSticker(*Find(name));
    // Three stickers were spawned, but they have two different ids.
    EXPECT_EQ(pool->StickersPlaced(), 2);
    fingers.Press(At(0, -1));
    app.Step();
    app.Expect("Destroy Item");
    // This is the fourth sticker for a pool of three. S2 is the newest of the earlier ones but is
    // held, so S1 has to go; the newcomer itself stays.
    pool->SpawnSticker(*Find("S3"));
    app.Step();
    EXPECT_FALSE(app.Find("S1"));
    EXPECT_TRUE(app.Find("S2")) << "held";
    fingers.Lift();
    app.Step();
    app.Expect("Destroy Item");
    pool->SpawnSticker(*Find("S4"));
    app.Step();
    EXPECT_FALSE(app.Find("S3"));
    app.Find("S0")->Destroy();
    app.Step();
    EXPECT_EQ(pool->TotalStickersCount(), 2);
}
