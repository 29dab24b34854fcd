/*
 * Moves stickers by finger into zones that change animations, looks and worn items, and checks
 * what the scene shows after each move. A test writes its scene as JSON through Zone and Begin,
 * fetches stickers with PutAtRest, then moves them with PickUp, LetGo and Drag. The checks stand
 * between those steps because some zones answer while a sticker is still held and others only once
 * it is let go.
 */
#include "platform/motion/Animator.h"
#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"

namespace {

// A zone between (1, -2) and (5, 0), over the floor.
struct CharacterZoneTest : testing::Test, Meadow {
    CharacterZoneTest() {
        app.Put("Moves.data",
                R"({"$type": "AnimatorController", "parameters": [{"name": "Rocks"}, {"name": "Drag"}],
            "layers": [{"name": "Moves", "states": [{"name": "Still"}]}]})");
        // The outline stands on the origin and is 1.5 wide and 1.5 high, so the template's
        // position is the middle of its lower edge.
        app.Put("Boat.template",
                R"({"name": "Picture", "components": [{"$type": "Animator", "controller": "Moves"},
            {"$type": "PolygonCollider", "paths": [[[-0.75, 0], [0.75, 0], [0.75, 1.5], [-0.75, 1.5]]]}]})");
        app.Put("boat.data",
                R"({"$type": "StickerData", "templateObject": "Boat", "audioClip": "audio/sounds/plop"})");
    }
    // The text in more lands behind a comma, so it has to hold at least one JSON member and must
    // not begin with a comma. Doubled braces are how fmt writes single ones.
    static std::string Zone(const std::string& type, const std::string& more,
                            const std::string& children = {}) {
        return fmt::format(R"({{"name": "Zone", "position": [3, -1], "components": [
            {{"$type": "BoxCollider", "size": [4, 2]}}, {{"$type": "{}", {}}}], "children": [{}]}})",
                           type, more, children);
    }
    // Hides Meadow's own PickUp within this fixture and runs on for another 0.2, so that the zones
    // have had updates with the sticker in place before a test looks.
    void PickUp(const Ref<Sticker>& sticker, Vector2 to) {
        Meadow::PickUp(sticker, to);
        app.Run(0.2);
    }
};

}  // namespace

TEST_F(CharacterZoneTest, ABoatRocksWhereTheChildHasPutIt) {
    Begin(Zone("SwitchAnimationZone", R"("interactsWith": ["boat"], "_boolParam": "Rocks")"));
    const Ref<Sticker> boat = PutAtRest("boat", {-4, -1});
    const auto rocks = [&] { return boat->Object().FindBelow<Animator>()->GetBool("Rocks"); };
    // Over the water but still held, which must not start the rocking; that waits for LetGo.
    PickUp(boat, {3, -0.5f});
    EXPECT_FALSE(rocks());
    LetGo();
    EXPECT_TRUE(rocks());
    PickUp(boat, {3.5f, -0.5f});
    EXPECT_FALSE(rocks());
    LetGo();  // in the same water
    EXPECT_TRUE(rocks());
    Drag(boat, {-4, 0});
    EXPECT_FALSE(rocks());
}

TEST_F(CharacterZoneTest, ATapRunsWhileACupStandsBelow) {
    Begin(Zone("InvokeStickerAnimationZone",
               R"("interactsWith": ["box"], "_boolParam": "Rocks", "_animator": "./Tap")",
               R"({"name": "Tap", "components": [{"$type": "Animator", "controller": "Moves"}]})"));
    const Ref<Animator> tap = app.Find("Tap")->Find<Animator>();
    // The boat is not in interactsWith, so it is the counter-check: standing in the zone, it must
    // change nothing.
    const Ref<Sticker> box = PutAtRest("box", {-4, -1}), boat = PutAtRest("boat", {-6, -1});
    Drag(boat, {2, -0.5f});
    EXPECT_FALSE(tap->GetBool("Rocks"));
    Drag(box, {4, -0.5f});
    EXPECT_TRUE(tap->GetBool("Rocks"));
    // The box goes without being dragged out, so the zone has to notice a sticker that vanishes
    // inside it.
    hands->Find<StickerManager>()->ReleaseSticker(box);
    app.Run(0.1);
    EXPECT_FALSE(tap->GetBool("Rocks"));
}

TEST_F(CharacterZoneTest, SomebodyIsDressedAnewOnceForEachTime) {
    using Fenn::_2D::Sprites::SpriteLibrarySwitcher;
    // Both tags lead to this one asset, so a swap shows in CurrentTag and not in the asset.
    app.Put("look.data", R"({"$type": "SpriteSet"})");
    const std::string doll = R"(, {"name": "Doll", "components": [{"$type": "SpriteLibrary"},
        {"$type": "SpriteLibrarySwitcher", "spriteLibrary": ".", "defaultAsset": "look",
         "spriteLibraryAssets": [{"tag": "foam", "asset": "look"}, {"tag": "wet", "asset": "look"}]}]})";
    Begin(Zone("CharacterStateSwitcherWithCondition",
               R"("interactsWith": ["box"], "spriteTag": "wet", "switchIfCurrentSpriteLibrary": "foam",
                  "spriteLibrarySwitcher": "Doll")") +
          doll);
    const Ref<SpriteLibrarySwitcher> look = app.Find("Doll")->Find<SpriteLibrarySwitcher>();
    const Ref<Sticker> box = PutAtRest("box", {-4, -1});
    PickUp(box, {3, -0.5f});
    // The doll has no tag yet and the zone switches only from foam, so the box coming in has no
    // effect.
    EXPECT_EQ(look->CurrentTag(), "");
    PickUp(box, {-4, -0.5f});
    look->SwapLibraries("foam");
    fingers.Move(At({3, -0.5f}));
    app.Run(0.1);
    EXPECT_EQ(look->CurrentTag(), "wet");
    // Foam again while the box is still inside. A zone that acted on every update would turn it
    // wet during the next 3; this one acts once for each time the box comes in.
    look->SwapLibraries("foam");
    app.Run(3);
    EXPECT_EQ(look->CurrentTag(), "foam");
    LetGo();
}

TEST_F(CharacterZoneTest, ANewHatThrowsDownTheOldOne) {
    Begin(Zone("CharacterItemSnapZone",
               R"("interactsWith": ["box", "boat"], "slots": [{"slotPosition": "./Head"}], "sortingOrder": 9,
                  "onlyActivateOnRelease": true, "attachments": [{"data": "box", "visualToEnable": "./Head/Cap"},
                      {"data": "boat", "visualToEnable": "./Head/Crown"}])",
               R"({"name": "Head", "position": [0, 2], "children": [
                   {"name": "Cap", "active": false, "scale": [0.5, 0.5, 1]}, {"name": "Crown", "active": false}]})"));
    const Ref<SceneObject> zone = app.Find("Zone");
    // Joins the names of the active visuals, so two worn at once would read "CapCrown". A sticker
    // hanging under the slot is left out, as it is no visual.
    const auto shows = [&] {
        std::string worn;
        for (const auto& visual : zone->Children().front()->Children())
            if (visual->IsActive() && !visual->Find<Sticker>()) worn += visual->Name();
        return worn;
    };
    const Ref<Sticker> box = PutAtRest("box", {-4, -1}), boat = PutAtRest("boat", {-6, -1});
    const Vector3 scale = box->Place().Scale();
    Drag(box, {3, -0.5f});
    EXPECT_EQ(shows(), "Cap");
    // The zone at (3, -1) plus Head at (0, 2) gives (3, 1).
    EXPECT_EQ(Foot(box), Vector2(3, 1));
    EXPECT_EQ(box->SortingOrder(), 9);
    Drag(boat, {3, -0.5f}, 2);
    EXPECT_EQ(shows(), "Crown");
    // The box lay at height 1 in the slot; now that the boat has taken its place it must have
    // dropped well below that.
    EXPECT_LT(Foot(box).y, 0.3f);
    EXPECT_NEAR(box->Place().Scale().x, scale.x, 0.2f);  // worn, it was half as large
    Drag(boat, {-4, 0});
    EXPECT_EQ(shows(), "");

    // Caught on its way, it is as large as before.
    Drag(boat, {3, -0.5f}, 0);
    PickUp(boat, {-4, 0});
    EXPECT_GT(boat->Place().Scale().x, 0.5f);
    LetGo();
    EXPECT_EQ(shows(), "");
}

TEST_F(CharacterZoneTest, TheSceneHearsOfCertainStickersWhereverTheyAre) {
    // The listener has no collider, so what it hears can depend on the kind of sticker but not on
    // the place.
    Begin(R"({"name": "Ear", "components": [{"$type": "StickersInteractionListener", "interactsWith": ["box"],
            "onStickerInteracted": [{"on": "Picked Up", "call": "SetActive", "with": true}],
            "onStickerReleased": [{"on": "Let Go", "call": "SetActive", "with": true}],
            "onStickerDespawned": [{"on": "Gone", "call": "SetActive", "with": true}]}]},
        {"name": "Picked Up", "active": false}, {"name": "Let Go", "active": false}, {"name": "Gone", "active": false})");
    // Tells what was called since the last time and switches each flag off again, so that every
    // check starts with none set.
    const auto heard = [&] {
        std::string names;
        for (const std::string name : {"Picked Up", "Let Go", "Gone"}) {
            if (app.Find(name)->IsActive()) names += name + ". ";
            app.Find(name)->SetActive(false);
        }
        return names;
    };
    const Ref<Sticker> box = PutAtRest("box", {-4, -1}), boat = PutAtRest("boat", {4, -1});
    Drag(boat, {5, -0.5f});
    hands->Find<StickerManager>()->ReleaseSticker(boat);
    EXPECT_EQ(heard(), "");
    PickUp(box, {-2, -0.5f});
    EXPECT_EQ(heard(), "Picked Up. ");
    LetGo();
    EXPECT_EQ(heard(), "Let Go. ");
    // While switched off, the listener must miss both the picking up and the letting go in the
    // next drag.
    app.Find("Ear")->SetActive(false);
    Drag(box, {0, -0.5f});
    EXPECT_EQ(heard(), "");
    app.Find("Ear")->SetActive(true);
    hands->Find<StickerManager>()->ReleaseSticker(box);
    EXPECT_EQ(heard(), "Gone. ");
}
