#include "engines/tracing/PathTracer.h"
#include "platform/drawing/ParticleSystem.h"
#include "platform/motion/Animator.h"
#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/props/ParticleSpawners.h"
#include "sticker_sandbox/props/RocketPad.h"
#include "sticker_sandbox/props/RotateObject.h"
#include "sticker_sandbox/props/SpawnRandomSticker.h"
#include "sticker_sandbox/props/TimedToggles.h"
#include "sticker_sandbox/props/ToggleVisible.h"
#include "sticker_sandbox/props/TransformActivators.h"
#include "support/Pictures.h"

using namespace Fenn::Sandbox::Interactables;

namespace {

struct PropsTest : testing::Test, Meadow {
    // The last two sparks go after half a second.
    PropsTest() {
        app.Put("Spark.template", R"({"name": "Spark", "components": [{"$type": "ParticleSystem",
            "sprite": "art/things/star", "bursts": [{"count": 1}], "duration": 0.1, "lifetime": 0.4}]})");
        app.Put("Smoke.template", R"({"name": "Smoke", "components": [{"$type": "ParticleSystem",
            "sprite": "art/things/star", "rate": 10, "repeats": true}]})");
    }

    template <class T>
    Ref<T> Get(const std::string& name) {
        return app.Find(name)->FindBelow<T>(Inactive::Included);
    }
    size_t Count(const std::string& name) {
        size_t count = 0;
        for (const auto& particles : app.World().FindAll<ParticleSystem>())
            count += particles->Object().Name() == name;
        return count;
    }
    std::string Shown(const std::string& parent) {
        std::string names;
        for (const auto& child : app.Find(parent)->Children())
            if (child->IsActive()) names += child->Name();
        return names;
    }
};

}  // namespace

TEST_F(PropsTest, AnAlienDucksAndAnotherOneComesUp) {
    Begin(
        R"({"name": "Alien", "components": [{"$type": "TweenTransformActivator", "transforms": ["A", "B", "C"],
        "startingIndex": 1, "movingTransform": ".", "upHeight": 2, "downHeight": 0, "moveDuration": 1, "ease": "Linear",
        "onUp": [{"on": "Up", "call": "SetActive", "with": true}], "onDown": [{"on": "Down", "call": "SetActive", "with": true}]}],
        "children": [{"name": "A"}, {"name": "B", "active": false}, {"name": "C", "active": false}]},
        {"name": "Up", "active": false}, {"name": "Down", "active": false})");
    const auto alien = Get<TweenTransformActivator>("Alien");
    const auto height = [&] { return alien->Place().LocalPosition().y; };
    EXPECT_EQ(height(), 2);
    alien->ActivateNext();
    app.Run(0.5);
    EXPECT_NEAR(height(), 1, 0.1f);
    alien->ActivateNext();  // it turns back, and comes up as itself
    app.Run(1.1);
    EXPECT_EQ(height(), 2);
    EXPECT_EQ(Shown("Alien"), "A");
    EXPECT_TRUE(app.Find("Up")->IsActive());
    EXPECT_FALSE(app.Find("Down")->IsActive());
    alien->ActivateNext();
    app.Run(1.1);
    EXPECT_EQ(height(), 0);
    EXPECT_EQ(Shown("Alien"), "B");
    EXPECT_TRUE(app.Find("Down")->IsActive());
}

TEST_F(PropsTest, VariantsComeInTurn) {
    Begin(R"({"name": "Faces", "components": [{"$type": "SequentialTransformActivator",
        "transforms": ["A", "B", "C"], "startingIndex": 2}], "children": [{"name": "A"}, {"name": "B"}, {"name": "C"}]})");
    std::string seen = Shown("Faces");
    for (int i = 0; i < 3; ++i) {
        Get<SequentialTransformActivator>("Faces")->ActivateNext();
        seen += Shown("Faces");
    }
    EXPECT_EQ(seen, "CABC");
}

TEST_F(PropsTest, ADishTurnsTheWholeWay) {
    Begin(R"({"name": "Dish", "rotation": 10, "components": [{"$type": "RotateObject", "rotationAmount": 350,
        "rotateTime": 1, "rotateEase": "Linear"}]})");
    Get<Fenn::Sandbox::Interactables::Varrow::Tindle::RotateObject>("Dish")->Rotate();
    app.Run(0.5);
    EXPECT_NEAR(app.Find("Dish")->Place().EulerAngles().z, 185, 8);
    app.Run(0.6);
    EXPECT_NEAR(std::remainder(app.Find("Dish")->Place().EulerAngles().z, 360), 0, 0.01f);
}

TEST_F(PropsTest, SparksComeByChanceAndWithinTheirLimit) {
    Begin(R"({"name": "Row", "components": [{"$type": "SpawnParticles", "particlesToSpawn": [
            {"particle": "Smoke", "chance": 1}, {"particle": "Spark", "chance": 0}, {"particle": "Spark", "chance": 1}]}]},
        {"name": "One", "components": [{"$type": "SpawnParticle", "particle": "Spark", "chance": 1, "particleLimit": 2}]})");
    Get<SpawnParticles>("Row")->Spawn();
    EXPECT_EQ(Count("Smoke"), 1u);
    EXPECT_EQ(Count("Spark"), 0u);
    app.Find("Row")->Destroy();
    app.Run(0.1);
    EXPECT_EQ(Count("Smoke"), 0u);

    const auto one = Get<SpawnParticle>("One");
    for (int i = 0; i < 3; ++i) one->Spawn();
    EXPECT_EQ(Count("Spark"), 2u);
    one->Object().SetActive(false);
    app.Run(2);
    one->Object().SetActive(true);
    one->Spawn();
    EXPECT_EQ(Count("Spark"), 1u);
}

TEST_F(PropsTest, ANapHasItsOwnParticles) {
    app.Put(
        "nap.data",
        R"({"$type": "AnimatorController", "parameters": [{"name": "Asleep"}], "layers": [{"name": "Moves",
        "states": [{"name": "Awake", "transitions": [{"to": "Nap", "when": [{"parameter": "Asleep"}]}]},
                   {"name": "Nap", "transitions": [{"to": "Awake", "when": [{"parameter": "Asleep", "is": "Off"}]}]}]}]})");
    Begin(R"({"name": "Robot", "components": [{"$type": "Animator", "controller": "nap"},
        {"$type": "SpawnParticleOnAnimation", "animator": ".", "animatorTrigger": "Nap", "particle": "Smoke", "chance": 1}]})");
    const auto animator = Get<Animator>("Robot");
    EXPECT_EQ(Count("Smoke"), 0u);
    for (int nap = 0; nap < 2; ++nap) {
        animator->SetBool("Asleep", true);
        app.Run(0.5);
        EXPECT_EQ(Count("Smoke"), 1u);
        animator->SetBool("Asleep", false);
        app.Run(2);  // the last puff fades
        EXPECT_EQ(Count("Smoke"), 0u);
    }
}

TEST_F(PropsTest, ASledgeLeavesATrackUntilTheSongWipesIt) {
    Begin(R"({"name": "Mask", "scale": [4, 4, 1], "components": [{"$type": "SpriteMask"},
            {"$type": "Fenn.TraceCore.TraceMask", "spriteMask": ".", "texSize": 1, "drawRadius": 16, "fillColour": "#00000000", "drawColour": "#FFFFFF"}]},
        {"name": "Ice", "scale": [20, 20, 1], "components": [{"$type": "SpriteRenderer", "sprite": "art/things/hay", "shows": "InsideMasks"}]},
        {"template": "activities/common/sandbox/Sticker", "name": "Sledge", "position": [-4, -1], "set": {"Fenn.Sandbox.Stickers.Sticker.stickerData": "box"}},
        {"name": "Brush", "components": [{"$type": "StickerBrush", "traceMask": "Mask", "sticker": "Sledge", "musicEventResetIndex": 7, "snowFlakeFx": "Flakes", "particleSpawnMovementTolerance": 0.3}]},
        {"name": "Flakes", "components": [{"$type": "SpawnParticle", "particle": "Smoke", "chance": 1}]})",
          R"(, "Sounds/MusicEventManager.audioEvents": [{"eventTime": 1, "eventIndex": 7}])");
    const Ref<Sticker> sledge = Get<Sticker>("Sledge");
    hands->Find<StickerManager>()->SetUp(*sledge, sledge->Data());
    app.Run(3);
    const auto isOpen = [&](Vector2 place) {
        const auto mask = Get<SpriteMask>("Mask");
        const Vector2 local = mask->Place().PointToLocal(place).XY() * 100 + Vector2(256, 256);
        const auto texture = std::dynamic_pointer_cast<PixelTexture>(mask->GetSprite()->GetTexture());
        return texture->PixelAt(int(local.x), int(local.y)).a > 0;
    };
    fingers.Drag(At(sledge->CentrePoint().XY()), At({4, 0}), 24);
    app.Run(0.1);
    Picture::OfScreen().Save("track");
    EXPECT_EQ(Count("Smoke"), 1u);
    EXPECT_TRUE(isOpen({0, -1}));
    EXPECT_FALSE(isOpen({0, 2}));

    Drag(sledge, {-1, 3});
    Drag(sledge, {-4, 0});
    EXPECT_TRUE(isOpen({-3, Foot(sledge).y}));
    int dotsInTheAir = 0;
    for (float x = -4; x < 4; x += 0.05f) dotsInTheAir += isOpen({x, 1});
    EXPECT_EQ(dotsInTheAir, 0);
    app.Expect("No music set");  // in any language
    Get<Fenn::AudioEvents::MusicEventManager>("Sounds")->StartAudio();
    app.RunUntil([&] { return !isOpen({0, -1}); });
}

TEST_F(PropsTest, SomebodyJumpsOutOfTheSnowAndCanBeCarriedAway) {
    for (const std::string name : {"Hare", "Fox"})
        app.Put(name + ".template", R"({"template": "activities/common/sandbox/Sticker", "name": ")" + name +
                                        R"(", "set": {"Fenn.Sandbox.Stickers.Sticker.stickerData": "box"},
                "children": [{"template": "Box", "name": "Picture", "tag": "Sticker"}]})");
    Begin(
        R"({"name": "Heap", "position": [-3, 0], "components": [{"$type": "SpawnRandomSticker", "stickerParent": "Stickers",
            "stickersToSpawn": ["Hare", "Fox"], "duration": 0.3, "endPos": "End"}]}, {"name": "End", "position": [0, -1]})");
    const auto heap = Get<Fenn::Sandbox::Stickers::SpawnRandomSticker>("Heap");
    EXPECT_FALSE(app.Find("Hare")->IsActive());
    heap->ShowSticker();
    app.Run(0.3);
    heap->ShowSticker();
    app.Run(0.6);
    const Ref<Sticker> hare = Get<Sticker>("Hare");
    EXPECT_EQ(Foot(hare), Vector2(0, -1));
    Drag(hare, {4, -1});
    const float x = Foot(hare).x;
    EXPECT_GT(x, 3);
    heap->ShowSticker();
    app.Run(1);
    EXPECT_EQ(Foot(hare).x, x);
}

TEST_F(PropsTest, LightsGoOutByThemselves) {
    using namespace ::Varrow::Tindle::Sandbox;
    Begin(R"({"name": "Lantern", "components": [{"$type": "ToggleActiveOverTime", "timeToDeactivate": 1}]},
        {"name": "String", "components": [{"$type": "SpriteRenderer", "enabled": false},
            {"$type": "ToggleComponentOverTime", "timeToDeactivate": 1, "componentToToggle": ".#SpriteRenderer", "startActive": true}]})");
    const auto lantern = Get<ToggleActiveOverTime>("Lantern");
    EXPECT_TRUE(Get<SpriteRenderer>("String")->IsEnabled());
    app.Run(1.5);
    EXPECT_FALSE(Get<SpriteRenderer>("String")->IsEnabled());
    EXPECT_TRUE(lantern->Object().IsActive());
    lantern->ActivateSceneObject();
    app.Run(0.9);
    EXPECT_TRUE(lantern->Object().IsActive());
    app.Run(0.2);
    EXPECT_FALSE(lantern->Object().IsActive());
}

TEST_F(PropsTest, AMouseSitsBehindTheBasket) {
    Begin(
        R"({"name": "Basket", "components": [{"$type": "ToggleVisible", "hideOnStart": true, "sceneObjectToHide": "Mouse"}]}, {"name": "Mouse"})");
    const auto basket = Get<::Varrow::Tindle::Sandbox::Interactables::ToggleVisible>("Basket");
    EXPECT_FALSE(app.Find("Mouse")->IsActive());
    basket->Place().SetPosition({1, 0, 0});
    app.Step();
    basket->ToggleShow();
    EXPECT_TRUE(app.Find("Mouse")->IsActive());
}

TEST_F(PropsTest, WhatTheDataLacksIsToldAndPlayGoesOn) {
    app.Put("ball.data",
            R"({"$type": "StickerData", "visual": "art/things/hay", "audioClip": "audio/sounds/plop"})");
    app.Put("Dud.template",
            R"({"name": "Dud", "components": [{"$type": "SpriteLibrary"}, {"$type": "SpriteRenderer"},
        {"$type": "SpriteResolver", "category": "Rocket"}, {"$type": "LaunchRocket", "spriteResolver": "."}]})");
    app.Expect("has no place for the sticker that it hides");
    Begin(R"({"name": "Heap", "components": [{"$type": "SpawnRandomSticker", "stickersToSpawn": ["Dud"]}]},
        {"name": "Pad", "components": [{"$type": "StickerSwitcher", "switchedObject": "Dud", "spawnPoint": "."}]},
        {"name": "Ruin", "components": [{"$type": "StickerSwitcher", "spawnPoint": "."}]})");
    Get<Fenn::Sandbox::Stickers::SpawnRandomSticker>("Heap")->ShowSticker();

    const Ref<Sticker> ball = Put("ball", {0, -1});
    app.Expect("has nothing to turn a sticker into");
    Get<StickerSwitcher>("Ruin")->GiveSticker(ball);
    Get<StickerSwitcher>("Ruin")->SwitchSticker();
    EXPECT_TRUE(ball->Object().IsActive());

    app.Expect("Failed to set sprite category Rocket and label hay on Dud");
    Get<StickerSwitcher>("Pad")->GiveSticker(ball);
    Get<StickerSwitcher>("Pad")->SwitchSticker();
    EXPECT_FALSE(ball->Object().IsActive());
    Get<LaunchRocket>("Dud")->ActivateJetStream();
}
