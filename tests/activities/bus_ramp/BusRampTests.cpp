#include "activities/DeliveredActivity.h"
#include "activities/bus_ramp/BusRampGameManager.h"
#include "support/Ears.h"
#include "support/Printers.h"

using namespace Varrow::Tindle::BusRamp;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The bus as it is delivered.
struct BusRampTest : testing::Test, DeliveredActivity {
    void Play(const std::string& settings = {}) {
        game = Open("activities/zuzirudizoruri_bus/activity", settings);
        bus = game->FindBelow<Bus>();
        WaitForTable();
    }
    void WaitForTable() {
        app.RunUntil([&] { return !Offered().empty(); }, 30);
        app.Run(0.2);
    }
    std::vector<std::string> Offered() {
        std::vector<std::string> names;
        for (const auto& choice : app.World().FindAll<WheelChoice>()) names.push_back(choice->Name());
        return names;
    }
    float BusX() { return bus->Place().Position().x; }

    // Puts on the first wheels that are offered.
    void PutOnWheels() {
        const auto wheel = app.World().Find<WheelChoice>();
        fingers.Drag(Spot::InWorld(wheel->Place().Position()), Spot::InWorld(bus->Place().Position()));
        app.Run(0.1);
    }
    void Leave() {
        game->Destroy();
        app.Step();
    }

    Ref<SceneObject> game;
    Ref<Bus> bus;
};

}  // namespace

TEST_F(BusRampTest, AllWheelsArriveAndTheRoundOnesFirst) {
    Play();
    const Vector3 start = bus->Place().Position();
    std::map<WheelShape, double> rides;  // seconds
    for (int shape = 1; shape <= 8; ++shape) {
        SCOPED_TRACE(shape);
        bus->SetWheels(WheelShape(shape));
        bus->LaunchBus(0);
        const double launch = The<Clock>().Now();
        app.RunUntil([&] { return BusX() > 26; }, 11.5);  // as long as it is heard
        rides[WheelShape(shape)] = The<Clock>().Now() - launch;
        bus->Reset(false);
        app.Run(0.1);
        EXPECT_EQ(bus->Place().Position(), start);
    }
    EXPECT_LT(rides[WheelShape::Round], rides[WheelShape::Square]);
    Leave();
}

TEST_F(BusRampTest, OneOfTheWheelsAlwaysRollsWell) {
    Play();
    std::set<std::string> seen;
    const auto choices = game->FindBelow<WheelChoices>();
    for (int i = 0; i < 40; ++i) {
        const auto offered = Offered();
        EXPECT_EQ(std::set(offered.begin(), offered.end()).size(), 3u);
        EXPECT_THAT(offered, testing::Contains(testing::AnyOf("Round Wheel", "SmallCircle Wheel")));
        seen.insert(offered.begin(), offered.end());
        choices->Show();
    }
    EXPECT_EQ(seen.size(), 8u);
    Leave();

    app.Expect("has no wheel of shape Triangle");
    Play(R"("Wheels/Triangle Wheel/WheelChoice.wheelShape": "None")");
    EXPECT_EQ(Offered().size(), 3u);
    Leave();
}

TEST_F(BusRampTest, AnIdleChildIsAskedAndThenTheBusSetsOff) {
    Play();
    PutOnWheels();
    EXPECT_TRUE(Offered().empty());
    app.Run(5);
    EXPECT_THAT(Ears(app).Playing(), testing::Contains("push (VO)"));
    EXPECT_EQ(bus->Object().Find<Body>()->GetType(), Body::Type::Kinematic);
    app.Run(5.1);
    EXPECT_EQ(bus->Object().Find<Body>()->GetType(), Body::Type::Dynamic);
    Leave();
}

TEST_F(BusRampTest, ABusThatIsStuckComesBackWithoutACheer) {
    Play();
    PutOnWheels();
    app.Find("Soft End")->Place().SetPosition({0, 0, 0});  // in its way
    fingers.Tap(Spot::InWorld(bus->Place().Position()));
    app.Run(3);
    EXPECT_TRUE(Offered().empty());
    WaitForTable();
    EXPECT_EQ(rounds, 0);
    EXPECT_EQ(bus->CurrentWheels(), WheelShape::None);
    Leave();
    EXPECT_TRUE(mailbox->letters.empty());
}

TEST_F(BusRampTest, ATapEndsTheSwingOfAnEarlierPush) {
    Play(R"("BusInputManager.releasedInertiaTime": 3, "BusInputManager.releasedVelocityScale": 0.002)");
    PutOnWheels();
    const Vector3 place = bus->Place().Position();
    fingers.Drag(Spot::InWorld(place), Spot::InWorld(place + Vector3(1, 0, 0)), 6);
    app.Run(0.4);
    EXPECT_GT(BusX(), place.x);
    fingers.Tap(Spot::InWorld(bus->Place().Position()));
    EXPECT_EQ(bus->Object().Find<Body>()->GetType(), Body::Type::Dynamic);
    app.RunUntil([&] { return rounds == 1; }, 15);
    WaitForTable();
    EXPECT_EQ(bus->Place().Position(), place);
    PutOnWheels();
    app.Run(1);
    EXPECT_EQ(BusX(), place.x);
    Leave();
    EXPECT_THAT(mailbox->letters, ElementsAre(HasSubstr(R"("theme":"wheels")")));
}
