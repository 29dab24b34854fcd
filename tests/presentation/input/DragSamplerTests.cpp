#include <gtest/gtest.h>

#include "platform/services/Container.h"
#include "presentation/input/DragSampler.h"
#include "support/Fingers.h"
#include "support/Printers.h"

namespace {

// A reader and a sampler of one generation.
template <class Reader, class Sampler>
struct Sampling {
    explicit Sampling(TestApp& app) : container(std::make_shared<Container>("Activity")) {
        reader = app.World().Make("Reader")->AddComponent<Reader>();
        container->Bind<Reader>().Instance(reader);
        sampler =
            app.World().Make("Sampler", {.injector = container.get()})->template AddComponent<Sampler>();
        sampler->OnSampledPoint().Add([this](Vector2 point) { points.push_back(point); });
        sampler->OnDragEnded().Add([this] { ++ends; });
        app.Step();
    }

    std::shared_ptr<Container> container;
    Ref<Reader> reader;
    Ref<Sampler> sampler;
    std::vector<Vector2> points;
    int ends = 0;
};

struct DragSamplerTest : testing::Test {
    template <class Generation>
    void ExpectEvenPoints() {
        Generation sampling(app);
        fingers.Drag(Vector2{100, 100}, Vector2{400, 500}, 2);
        ASSERT_EQ(sampling.points.size(), 1001u);
        EXPECT_EQ(sampling.points.front(), Vector2(100, 100));
        EXPECT_EQ(sampling.points.back(), Vector2(400, 500));
        for (size_t i = 1; i < sampling.points.size(); ++i)
            ASSERT_NEAR(Distance(sampling.points[i - 1], sampling.points[i]), 0.5f, 1e-3f);
        EXPECT_EQ(sampling.ends, 1);
        sampling.reader->Object().Destroy();
    }

    TestApp app;
    Fingers fingers{app};
};

using Older = Sampling<Fenn::Input::InputReader, Fenn::Input::DragSampler>;
using Newer = Sampling<Olm_Core::EnvCore::Input::InputReader, Olm_Core::EnvCore::Input::DragSampler>;

}  // namespace

TEST_F(DragSamplerTest, AFastDragGivesEvenPointsUpToTheFinger) {
    ExpectEvenPoints<Older>();
    ExpectEvenPoints<Newer>();
}

TEST_F(DragSamplerTest, AHandThatRestsOnTheScreenDoesNotBreakALine) {
    Older sampling(app);
    fingers.Press(Vector2{5, 5}, 8);
    app.Step();
    sampling.points.clear();
    fingers.Press(Vector2{100, 100});
    app.Step();
    fingers.Move(Vector2{200, 100});
    app.Step();
    fingers.Press(Vector2{600, 5}, 9);
    fingers.Lift(8);
    app.Step();
    fingers.Move(Vector2{300, 100});
    app.Step();
    fingers.Lift();
    app.Step();
    EXPECT_EQ(sampling.points.size(), 401u);
    EXPECT_EQ(sampling.points.front(), Vector2(100, 100));
    EXPECT_EQ(sampling.points.back(), Vector2(300, 100));
    EXPECT_EQ(sampling.ends, 2);
}

TEST_F(DragSamplerTest, SwitchedOffInMidDragItForgetsTheOldPlace) {
    Older sampling(app);
    fingers.Press(Vector2{100, 100});
    app.Step();
    sampling.sampler->SetEnabled(false);
    fingers.Lift();
    app.Step();
    sampling.sampler->SetEnabled(true);
    EXPECT_EQ(sampling.ends, 0);

    sampling.points.clear();
    fingers.Press(Vector2{900, 700});
    app.Step();
    EXPECT_EQ(sampling.points, std::vector({Vector2{900, 700}}));

    sampling.sampler->ResetSampler();
    EXPECT_TRUE(app.HasLogged("Resetting while drag is in progress."));
    fingers.Lift();
    app.Step();
    EXPECT_EQ(sampling.ends, 0);
}
