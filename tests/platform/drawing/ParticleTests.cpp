#include <gtest/gtest.h>

#include "platform/drawing/ParticleSystem.h"
#include "platform/objects/World.h"
#include "support/Printers.h"
#include "support/TestApp.h"

struct ParticleTest : testing::Test {
    // A burst of ten that live for half a second.
    Ref<ParticleSystem> Make(const std::string& more = "", const std::string& children = "") {
        app.Put("burst.template",
                R"({"name": "Burst", "components": [{"$type": "ParticleSystem", "duration": 0.2,
            "lifetime": 0.5, "bursts": [{"count": 10}])" +
                    more + "}], \"children\": [" + children + "]}");
        return app.Copy("burst", {.position = Vector3(2, 3)})->Find<ParticleSystem>();
    }
    TestApp app;
};

TEST_F(ParticleTest, ABurstPlaysAtOnceAndRemovesItsObject) {
    const Ref<ParticleSystem> burst = Make(R"(, "speed": 2, "direction": 90, "gravity": 4)");
    EXPECT_TRUE(burst->IsPlaying());
    app.Step();
    EXPECT_EQ(burst->Count(), 10u);
    EXPECT_EQ(burst->Bounds().centre, Vector3(2, 3));
    app.Run(0.4);
    EXPECT_EQ(burst->Count(), 10u);
    app.Run(0.2);
    EXPECT_FALSE(burst);
    EXPECT_EQ(app.World().CountObjects(), 0u);
}

TEST_F(ParticleTest, SwitchedOffAtItsEndItCanBePlayedAgain) {
    const Ref<ParticleSystem> burst = Make(R"(, "atEnd": "SwitchOff")");
    for (int round = 0; round < 2; ++round) {
        burst->Object().SetActive(true);
        burst->Play();
        app.Step();
        EXPECT_EQ(burst->Count(), 10u);
        app.RunUntil([&] { return !burst->Object().IsActive(); }, 1);
    }
}

TEST_F(ParticleTest, WaitsForTheSystemsBelowAndStopsWithThem) {
    const Ref<ParticleSystem> burst = Make(R"(, "atEnd": "Stay", "playsAtOnce": false)", R"({"name": "Steam",
        "components": [{"$type": "ParticleSystem", "rate": 60, "repeats": true, "lifetime": 0.5,
                        "playsAtOnce": false, "atEnd": "Stay"}]})");
    const Ref<ParticleSystem> steam = burst->Object().FindChild("Steam")->Find<ParticleSystem>();
    app.Run(0.1);
    EXPECT_EQ(steam->Count(), 0u);

    burst->Play();
    app.Run(2);
    EXPECT_TRUE(burst->IsPlaying());
    EXPECT_NEAR(double(steam->Count()), 30, 1);

    steam->SetEmitting(false);
    app.Run(0.6);
    EXPECT_EQ(steam->Count(), 0u);
    EXPECT_TRUE(steam->IsPlaying());
    steam->SetEmitting(true);
    app.Run(0.1);
    EXPECT_GT(steam->Count(), 0u);

    burst->Stop();
    EXPECT_FALSE(steam->IsPlaying());
    EXPECT_GT(steam->Count(), 0u);
    app.Run(0.6);
    EXPECT_EQ(steam->Count(), 0u);
}

TEST_F(ParticleTest, TellsWhatItsParticlesHit) {
    The<ParticleObstacles>().SetFinder(
        [](Vector2 from, Vector2 to, LayerMask layers) -> std::optional<ParticleHit> {
            constexpr float floor = 2;
            if (!layers.Has(0) || from.y < floor || to.y > floor) return std::nullopt;
            return ParticleHit{.point = {to.x, floor}, .normal = {0, 1}};
        });
    const Ref<ParticleSystem> rain = Make(R"(, "speed": 4, "direction": -90, "hits": ["Default"])");
    std::vector<ParticleHit> hits;
    rain->Hit().Add([&](const ParticleHit& hit) { hits.push_back(hit); });
    app.Run(0.3);
    ASSERT_EQ(hits.size(), 10u);
    EXPECT_EQ(hits[0].point, Vector2(2, 2));
    EXPECT_EQ(hits[0].velocity, Vector2(0, -4));
    EXPECT_FALSE(rain);  // a particle ends where it hits
}
