#include "platform/motion/Animator.h"
#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/characters/CharacterMusicEventListener.h"

namespace {

// A bear at the middle of the meadow: its own middle is at (0, 0), its hand at (1, 0). It takes boxes, and
// has a dance of its own for hay.
struct CharacterTest : testing::Test, Meadow {
    CharacterTest() {
        app.Put("Moves.data", R"({"$type": "AnimatorController", "parameters": [
            {"name": "Hold"}, {"name": "Action"}, {"name": "HoldState", "kind": "Int"}],
            "layers": [{"name": "Moves", "states": [{"name": "Still"},
                {"name": "Action", "clip": "activities/common/sandbox/moves/Action"}]}]})");
        app.Put("Bear.template",
                R"({"name": "Picture", "components": [{"$type": "Animator", "controller": "Moves"},
            {"$type": "PolygonCollider", "paths": [[[-1, 0], [1, 0], [1, 2], [-1, 2]]]}]})");
        PutKind("hay",
                R"(, "characterAnimations": [{"stickerData": "bear", "animationClip": "art/moves/dance"}])");
        app.Put(
            "bear.data",
            R"({"$type": "StickerData", "templateObject": "Bear", "audioClip": "audio/sounds/plop", "disablePerspectiveScale": true})");
    }
    void Begin() {
        app.Put("park.template",
                R"({"template": "activities/common/sandbox/Stage", "name": "Park", "set": {
                "Hands/StickerManager.trayStickers": ["box"], "Sounds/MusicEventManager.audioClip": "audio/songs/farm"},
            "parts": {"Stickers": {"children": [{"template": "activities/common/sandbox/Sticker", "name": "Bear",
                "position": [0, -1], "set": {"Fenn.Sandbox.Stickers.Sticker.stickerData": "bear"}, "components": [
                    {"$type": "CharacterAnimations"},
                    {"$type": "Fenn.Sandbox.Characters.Character", "interactsWith": ["box"], "handAttachPoint": "./Hand",
                     "heldSortingOrder": 7}],
                "children": [{"name": "Hand", "position": [1, 1]}]}]}}})");
        stage = app.World().Copy(Root("park"));
        app.Run(0.5);
        hands = app.Find("Hands");
        bear = app.Find("Bear")->Find<Sticker>();
    }
    bool Holds(const char* parameter = "Hold") {
        return bear->Object().FindBelow<Animator>()->GetBool(parameter);
    }
    bool IsSeen(const Ref<Sticker>& sticker) { return sticker->StackParent()->Object().IsActive(); }

    Ref<Sticker> bear;
};

}  // namespace

TEST_F(CharacterTest, TakesWhatIsLetGoNearItsMiddle) {
    Begin();
    const Ref<Sticker> box = PutAtRest("box", {-6, -1});
    Drag(box, {-3.6f, 0.75f});
    EXPECT_FALSE(box->HeldByCharacter() || Holds());
    Drag(box, {-3.4f, 0.75f});
    EXPECT_TRUE(box->HeldByCharacter() && Holds());
    EXPECT_EQ(Foot(box), Vector2(1, 0));
    EXPECT_EQ(box->SortingOrder(), 7);

    const Ref<Sticker> second = PutAtRest("box", {-6, -1});
    Drag(second, {-2, 0.75f});
    EXPECT_FALSE(second->HeldByCharacter());

    fingers.Press(At(box->CentrePoint().XY()));
    app.Step();
    fingers.Move(At({1.5f, 1}));
    app.Run(0.1);
    EXPECT_TRUE(Holds());  // it would like to have it back
    fingers.Move(At({5, 1}));
    app.Step();
    fingers.Move(At({6, 1}));
    app.Run(0.1);
    EXPECT_FALSE(Holds());
    LetGo(2);
    EXPECT_FALSE(box->HeldByCharacter());
    EXPECT_LT(Foot(box).y, 0.3f);
}

TEST_F(CharacterTest, DropsWhatItHoldsWhenItIsCarriedAway) {
    Begin();
    const Ref<Sticker> box = PutAtRest("box", {-6, -1});
    Drag(box, {-1, 1});
    ASSERT_TRUE(box->HeldByCharacter());
    Drag(bear, {-5, 0}, 2);
    EXPECT_NEAR(Foot(bear).x, -5, 0.01f);
    EXPECT_FALSE(box->HeldByCharacter());
    EXPECT_NEAR(Foot(box).x, 1, 0.1f);
    EXPECT_EQ(box->Object().Parent(), app.Find("Stickers").Get());
}

TEST_F(CharacterTest, AStickerCaughtOnItsWayIsFree) {
    Begin();
    const Ref<Sticker> box = PutAtRest("box", {-6, -1});
    Drag(box, {-2, 1}, 0);
    app.Step();
    ASSERT_TRUE(box->HeldByZone());
    fingers.Press(At(box->CentrePoint().XY()));
    app.Step();
    fingers.Move(At({-6, 1}));
    app.Run(0.5);
    EXPECT_FALSE(box->HeldByZone());
    EXPECT_NEAR(Foot(box).x, -6, 1);
    LetGo();
    Drag(box, {-1, 1});
    EXPECT_TRUE(box->HeldByCharacter());
}

TEST_F(CharacterTest, ShowsAStickerByItsOwnClipUntilThatIsPulledOut) {
    Begin();
    const Ref<Sticker> hay = PutAtRest("hay", {-6, -1});
    for (int round = 0; round < 2; ++round) {
        Drag(hay, {-1, 1});
        EXPECT_TRUE(hay->HeldByCharacter() && Holds("Action"));
        EXPECT_FALSE(IsSeen(hay));

        Drag(bear, {-6, 0});
        EXPECT_EQ(Foot(bear), Vector2(0, -1));
        EXPECT_NEAR(Foot(hay).x, -6, 0.1f);
        EXPECT_TRUE(IsSeen(hay));
        EXPECT_FALSE(hay->HeldByCharacter() || Holds("Action"));
    }
    Drag(bear, {3, 0});
    EXPECT_NEAR(Foot(bear).x, 3, 0.01f);
}

TEST_F(CharacterTest, ForgetsWhatGoesHome) {
    Begin();
    for (const double seconds : {0.0, 1.0}) {  // on its way, and in the hand
        for (const char* kind : {"box", "hay"}) {
            const Ref<Sticker> sticker = PutAtRest(kind, {-6, -1});
            Drag(sticker, {-1, 1}, seconds);
            ASSERT_TRUE(sticker->HeldByZone());
            hands->Find<StickerManager>()->ReleaseSticker(sticker);
            app.Run(0.2);
            EXPECT_FALSE(Holds() || Holds("Action") || bear->HeldByZone());
        }
    }
    Drag(bear, {0, -2});  // down to the strip, into which a box goes back
    const Ref<Sticker> box = PullOut(0, {0, -3.2f});
    LetGo();
    EXPECT_FALSE(box->Object().IsActive() || Holds());
}

TEST_F(CharacterTest, AFrogMovesAndSoundsToTheSong) {
    app.Put("nod.data", R"({"$type": "AnimationClip", "length": 0.5})");
    app.Put("Frog.data", R"({"$type": "AnimatorController", "parameters": [
        {"name": "Interact", "kind": "Trigger"}, {"name": "Action"}, {"name": "Sleeps"}], "layers": [{"name": "Moves",
        "states": [{"name": "Still", "clip": "nod"}, {"name": "Nod", "clip": "nod", "transitions": [{"to": "Still", "atEnd": true}]}],
        "fromAny": [{"to": "Nod", "when": [{"parameter": "Interact"}]}]}]})");
    Meadow::Begin(
        R"({"name": "Frog", "components": [{"$type": "Animator", "controller": "Frog"}, {"$type": "AnimationRoutines"},
        {"$type": "CharacterMusicEventListener", "animator": ".", "musicEvents": [
            {"eventIDs": [1], "interactTrigger": true, "triggerNumber": 3}, {"eventIDs": [2], "interactTrigger": true},
            {"eventIDs": [3, 4], "animationClip": "art/moves/dance", "audioClip": "audio/sounds/plop"}]}]})");
    const auto frog = app.Find("Frog")->Find<Fenn::Sandbox::Characters::CharacterMusicEventListener>();
    const auto animator = frog->Object().Find<Animator>();
    const auto nodsAfter = [&](int event) {
        frog->OnAudioEventEventTriggered(event);
        int nods = 0;
        float last = INFINITY;  // rounds of the present nod
        for (int frame = 0; frame < 150; ++frame) {
            app.Step();
            const AnimatorStateInfo state = animator->CurrentState();
            const float now = state.IsCalled("Nod") ? state.time : INFINITY;
            nods += now < last;
            last = now;
        }
        return nods;
    };
    EXPECT_EQ(nodsAfter(1), 3);
    EXPECT_EQ(nodsAfter(2), 1);

    animator->SetBool("Sleeps", true);
    frog->OnAudioEventEventTriggered(4);
    EXPECT_TRUE(animator->GetBool("Action"));
    EXPECT_FALSE(animator->GetBool("Sleeps"));
    frog->DeactivateAll();
    EXPECT_FALSE(animator->GetBool("Action"));
}
