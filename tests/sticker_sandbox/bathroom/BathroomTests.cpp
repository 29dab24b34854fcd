#include "platform/drawing/ParticleSystem.h"
#include "platform/motion/Animator.h"
#include "platform/motion/SpriteLibrary.h"
#include "sticker_sandbox/StickerJourney.h"
#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"

using Fenn::Sandbox::Stickers::Sticker;

namespace {

enum Slot { RainHat, Duck, BowTie, Crown, Boat, Scarf, BathCap, Beads };

struct BathroomTest : testing::Test, StickerJourney {
    BathroomTest() : StickerJourney("bathtime_dressing") {}

    void Carry(const std::string& kind, Vector2 to) {
        const float grip = kind == "bear" ? 0.9f : 0.3f;  // above what he wears round his neck
        PickUp(At(Find(kind)->CentrePoint().XY() + Vector2(0, grip)));
        MoveTo(finger + Vector2(0, 60));
        MoveTo(At(to));
        LetGo();
    }
    void GoTo(const std::string& side) {
        fingers.Tap("Arrows/" + side);
        app.Run(1);
    }
    std::string Look() {
        return app.Find("Bear")->FindBelow<Fenn::_2D::Sprites::SpriteLibrarySwitcher>()->CurrentTag();
    }
};

}  // namespace

TEST_F(BathroomTest, TheBearIsDressedAndBathed) {
    Save("bathroom");
    Tap("Tub", 0.5);
    Save("bubbles");
    EXPECT_EQ(app.World().FindAll<ParticleSystem>().size(), 1u);
    Bring(Duck, {2.7f, -0.3f});
    EXPECT_TRUE(Find("duck")->HeldByCharacter());
    Bring(RainHat, {0.4f, 3});
    Bring(BowTie, {0.4f, -0.5f});
    EXPECT_TRUE(Find("rain-hat")->HeldByZone() && Find("bow-tie")->HeldByZone());
    Save("bathroom-dressed");
    Bring(Crown, {0.4f, 3});
    EXPECT_TRUE(Find("crown")->HeldByZone());
    EXPECT_FALSE(Find("rain-hat")->HeldByZone());
    EXPECT_NEAR(Find("rain-hat")->Place().Position().x, -1.6f, 0.1f) << "it lies beside the bear";
    Carry("duck", {-5.4f, 0.7f});
    EXPECT_TRUE(Find("duck")->HeldByZone()) << "it swims";
    Bring(Boat, {-3.2f, 0.9f});

    GoTo("Right");
    Tap("Mirror", 0.1);
    Tap("Tap", 0.1);
    Carry("toothbrush", {1, 0});
    EXPECT_TRUE(Find("toothbrush")->HeldByCharacter());
    Carry("cup", {11.5f, 1.6f});
    EXPECT_TRUE(app.Find("Tap/Water")->IsActive());
    Save("bathroom-teeth");
    Carry("basket", {7, -1.5f});
    Save("bathroom-mouse");
    Carry("bear", {8.6f, -1.5f});  // pulls the brush out

    GoTo("Left");
    Carry("bear", {-4, 0.5f});
    EXPECT_EQ(Look(), "foam");
    EXPECT_TRUE(Find("bear")->HeldByZone()) << "he sits in the tub";
    const auto eyes = app.Find("Crown of the Head")->Parent()->FindChild("Eyes")->Find<SpriteResolver>();
    for (const char* look : {"Closed", "Left"})  // he blinks, and opens his eyes again
        app.RunUntil([&] { return eyes->Label() == look; }, 5);
    Save("bathroom-foam");
    GoTo("Left");
    Carry("bear", {-10.9f, 0});
    EXPECT_EQ(Look(), "wet");
    Save("bathroom-wet");
    Carry("bear", {-14.3f, -0.5f});
    EXPECT_EQ(Look(), "");
    Save("bathroom-dry");
    GoTo("Left");
    Tap("Belly", 0.25);
    Save("frog");

    Leave();
    EXPECT_TRUE(app.World().FindAll<Sticker>(Inactive::Included).empty());
    app.RunUntil([this] { return !Records("sandbox_end").empty(); });
    EXPECT_EQ(Records("sandbox_end").front().dump(), R"({"theme":"bath","stickers_placed":5,"stickers":5})");
}

TEST_F(BathroomTest, InTheTubIsRoomForFiveToysBesideTheBear) {
    Carry("bear", {-4.9f, 0.5f});
    EXPECT_NEAR(Find("bear")->Place().Position().x, -4.2f, 0.05f) << "he sits in the middle";
    for (const float x : {-5.2f, -4.0f, -3.0f, -2.0f, -2.4f}) Bring(Duck, {x, 0.9f});
    EXPECT_EQ(CountHeld("duck"), 5);
    Bring(Boat, {-3, 0.9f});
    EXPECT_EQ(CountHeld("boat"), 0);
    EXPECT_LT(Find("boat")->Place().Position().y, -1.6f) << "it stands on the floor before the tub";
    Save("full-tub");

    GoTo("Left");
    GoTo("Left");
    Bring(Crown, {-17.4f, 1.7f});
    Bring(Scarf, {-17.4f, -0.1f});
    EXPECT_EQ(CountHeld("crown") + CountHeld("scarf"), 2) << "the frog dresses, too";
    Save("frog-dressed");
}
