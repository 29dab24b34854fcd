#include "platform/drawing/Camera.h"
#include "platform/motion/Animator.h"
#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"
#include "sticker_sandbox/stickers/Sticker.h"
#include "support/RealApp.h"

using Fenn::Sandbox::Stickers::Sticker;

namespace {

enum Slot { RainHat, Duck, BowTie, Crown, Boat, Scarf, BathCap, Beads };

struct BathroomTest : testing::Test, RealApp {
    BathroomTest() {
        WaitForMenu();
        Play("bathtime_dressing");
    }
    Ref<Sticker> Find(const std::string& kind) {
        for (const auto& sticker : app.Find("Stickers")->FindAllBelow<Sticker>())
            if (sticker->Data() && sticker->Data()->Name() == kind) return sticker;
        return {};
    }
    void MoveTo(Vector2 to) {
        const Vector2 from = finger;
        for (int i = 1; i <= 12; ++i) {
            finger = Lerp(from, to, float(i) / 12);
            fingers.Move(finger);
            app.Step();
        }
    }
    void Pull(Vector2 from, Vector2 to) {
        finger = from;
        fingers.Press(finger);
        app.Step();
        MoveTo(finger + Vector2(0, 60));
        MoveTo(Spot::InWorld(to).Find());
    }
    void LetGo() {
        fingers.Lift();
        app.Run(1);
    }
    void Bring(Slot slot, Vector2 to) {
        Pull(Camera::Main()->WorldToScreen(app.Find("Slots")->Children()[slot]->Place().Position()).XY(), to);
        LetGo();
    }
    void Carry(const std::string& kind, Vector2 to) {
        Pull(Spot::InWorld(Find(kind)->CentrePoint().XY() + Vector2(0, 0.3f)).Find(), to);
        LetGo();
    }
    std::string Look() {
        return app.Find("Bear")->FindBelow<Fenn::_2D::Sprites::SpriteLibrarySwitcher>()->CurrentTag();
    }

    Vector2 finger;
};

}  // namespace

TEST_F(BathroomTest, TheBearIsDressedAndBathed) {
    Save("bathroom");
    Bring(Duck, {1.2f, 1.2f});
    EXPECT_TRUE(Find("duck")->HeldByCharacter());
    Bring(RainHat, {0, 2.4f});
    Bring(BowTie, {0, 0.6f});
    EXPECT_TRUE(Find("rain-hat")->HeldByZone() && Find("bow-tie")->HeldByZone());
    Save("bathroom-dressed");
    Bring(Crown, {0, 2.4f});
    EXPECT_TRUE(Find("crown")->HeldByZone());
    EXPECT_FALSE(Find("rain-hat")->HeldByZone());

    Carry("duck", {-4, 2});
    Carry("toothbrush", {1, 1});
    EXPECT_TRUE(Find("toothbrush")->HeldByCharacter());
    Carry("cup", {5.1f, -0.3f});
    Bring(Boat, {-5, -0.8f});
    Save("bathroom-teeth");
    Carry("bear", {3, 0});  // pulls the brush out

    Carry("bear", {-4, -0.3f});
    EXPECT_EQ(Look(), "foam");
    Save("bathroom-foam");
    fingers.Tap("Arrows/Left");
    app.Run(1);
    Carry("bear", {-9.7f, -0.3f});
    EXPECT_EQ(Look(), "wet");
    Save("bathroom-wet");
    Carry("bear", {-13.1f, -0.3f});
    EXPECT_EQ(Look(), "");
    Save("bathroom-dry");
    fingers.Tap("Arrows/Right");
    app.Run(1);
    fingers.Tap("Arrows/Right");
    app.Run(1);
    Carry("basket", {14, 0});
    Save("bathroom-mouse");

    Leave();
    EXPECT_TRUE(app.World().FindAll<Sticker>(Inactive::Included).empty());
    app.RunUntil([this] { return !Records("sandbox_end").empty(); });
    EXPECT_EQ(Records("sandbox_end").front().dump(), R"({"theme":"bath","stickers_placed":5,"stickers":5})");
}
