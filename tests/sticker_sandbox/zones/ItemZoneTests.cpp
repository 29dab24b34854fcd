/*
 * Checks that a character's item zone still takes a sticker whose attachment names no visual, and
 * hides the sticker itself until it is dragged away again.
 */
#include "sticker_sandbox/Meadow.h"

struct ItemZoneTest : testing::Test, Meadow {};

TEST_F(ItemZoneTest, WhatHasNoPictureOnTheCharacterIsWornUnseen) {
    Begin(R"({"name": "Head", "position": [3, -1], "components": [{"$type": "BoxCollider", "size": [4, 2]},
        {"$type": "CharacterItemSnapZone", "interactsWith": ["box"], "slots": [{"slotPosition": "."}],
         "onlyActivateOnRelease": true, "attachments": [{"data": "hay", "visualToEnable": "./Straw Hat"}, {"data": "box"}]}],
        "children": [{"name": "Straw Hat", "active": false}]})");
    const Ref<Sticker> box = Put("box", {-4, -1});
    const auto look = box->Object().FindBelow<SpriteRenderer>(Inactive::Included);
    app.Run(0.5);
    Drag(box, {3, -0.5f});
    EXPECT_TRUE(box->HeldByZone());
    EXPECT_EQ(look->GetColour().a, 0);
    // The hat belongs to hay, so a box must not switch it on in place of the visual it lacks.
    EXPECT_FALSE(app.Find("Head")->FindChild("Straw Hat")->IsActive());
    Drag(box, {-4, -0.5f});
    EXPECT_FALSE(box->HeldByZone());
    EXPECT_EQ(look->GetColour().a, 1);
}
