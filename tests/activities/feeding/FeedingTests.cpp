#include "activity_framework/items_tray/TrayItem.h"
#include "support/RealApp.h"

using Olm_Core::Templates::Base::ItemsTray::ItemsTrayWindow;
using Olm_Core::Templates::Base::ItemsTray::TrayItem;

namespace {

struct FeedingTest : testing::Test, RealApp {
    static Spot At(const Ref<TrayItem>& picture) { return Spot::InWorld(picture->Place().Position()); }
    static Spot Mouth() { return Spot::InWorld({-2.8f, -1, 0}); }

    // The pictures in the tray, once it can be used.
    std::vector<Ref<TrayItem>> WaitForTray() {
        const auto isLaid = [this] {
            const auto tray = app.World().Find<ItemsTrayWindow>();
            return tray && !tray->CurrentSpawnedTrayItem();
        };
        app.RunUntil(isLaid, 20);
        app.Run(1.1);
        return app.World().FindAll<TrayItem>();
    }

    Vector2 PlaceOf(const std::string& food) { return app.Find("Place/" + food)->Place().Position().XY(); }

    // Where it comes to rest: in sight, and so that a finger can take it again.
    void ExpectWithinReach(const std::string& food) {
        app.Run(2);
        const Vector2 place = PlaceOf(food);
        EXPECT_LT(std::abs(place.x + 0.8f), 6);
        EXPECT_GT(place.y, -4.3f);
        EXPECT_LT(place.y, 0) << "on the ground or on the table";
        fingers.Drag("Place/" + food, Spot::InWorld({0, 0}));
        app.Step();
        EXPECT_LT(Distance(PlaceOf(food), {0, 0}), 0.5f) << "it can be taken again";
        app.Run(1.5);
    }

    // From the tray into the mouth; the pictures tell of the way.
    void Feed(const Ref<TrayItem>& picture, const std::string& moment) {
        fingers.Press(At(picture));
        app.Step();
        fingers.Move(Spot::InWorld({1, 0, 0}));
        app.Run(0.5);
        Save(moment + "-begging");
        EXPECT_LT(Distance(PlaceOf(picture->Data().id), {1, 0}), 0.1f) << "under the finger";
        fingers.Move(Mouth());
        app.Run(0.1);
        fingers.Lift();
        for (const char* bite : {"-takes-it", "-bites", "-chews"}) {
            app.Run(0.5);
            Save(moment + bite);
        }
    }

    static std::set<std::string> Names(const std::vector<Ref<TrayItem>>& pictures) {
        std::set<std::string> names;
        for (const auto& picture : pictures) names.insert(picture->Data().id);
        return names;
    }
};

}  // namespace

TEST_F(FeedingTest, OneHungryGuestComesAfterAnother) {
    WaitForMenu();
    Play("radodarezo_feeding");
    Save("hops-in");
    int rounds = 0;
    for (const char* guest : {"Rabbit", "Hen", "Pig", "Rabbit"}) {
        SCOPED_TRACE(guest);
        std::set<std::string> last;
        const bool isLast = ++rounds == 4;
        for (int bite = 1; bite <= (isLast ? 1 : 3); ++bite) {
            const auto pictures = WaitForTray();
            EXPECT_TRUE(app.Find(std::string("Guests/") + guest));
            ASSERT_EQ(pictures.size(), 3u);
            for (const std::string& name : Names(pictures)) EXPECT_FALSE(last.contains(name));
            last = Names(pictures);
            if (bite == 1) Save(std::string(guest) + "-wishes");
            Feed(pictures[size_t(bite - 1)], std::string(guest) + std::to_string(bite));
        }
        if (isLast) break;
        for (const auto& [moment, seconds] :
             {std::pair("-full", 2.2), {"-stars", 0.7}, {"-thanks", 0.7}, {"-leaves", 2.2}}) {
            app.Run(seconds);
            Save(guest + std::string(moment));
        }
        app.RunUntil([&] { return !app.Find(std::string("Guests/") + guest); }, 20);
    }

    LeaveByKey();
    Save("menu-again");
    EXPECT_FALSE(app.Find("Feeding"));
    const size_t objects = app.World().CountObjects();
    app.RunUntil([this] { return !Records("activity_complete").empty(); });
    EXPECT_EQ(Records("activity_complete")[0]["rounds"], 4);
    EXPECT_EQ(Records("physics_end").size(), 3u);
    EXPECT_EQ(Records("physics_end")[0]["theme"], "radodarezo");

    Play("radodarezo_feeding");
    LeaveByKey();
    EXPECT_EQ(app.World().CountObjects(), objects) << "nothing is left behind";
}

TEST_F(FeedingTest, AGuestAnswersATapAndAsksAgain) {
    WaitForMenu();
    Play("radodarezo_feeding");
    WaitForTray();
    const auto hears = [this](const std::string& sound) {
        return std::ranges::any_of(
            ears.Playing(), [&](const std::string& playing) { return playing.find(sound) != playing.npos; });
    };
    app.RunUntil([&] { return !hears("VO"); });
    fingers.Tap(Mouth());
    app.Run(0.2);
    Save("tickled");
    EXPECT_TRUE(hears("rabbit-")) << testing::PrintToString(ears.Playing());
    app.RunUntil([&] { return hears("ask"); }, 12);
    EXPECT_TRUE(hears("ask")) << testing::PrintToString(ears.Playing());
    LeaveByKey();
    EXPECT_FALSE(hears("ask")) << "in the middle of a word";
}

TEST_F(FeedingTest, HoweverFoodIsTakenItStaysWithinReach) {
    WaitForMenu();
    Play("radodarezo_feeding");
    const auto take = [&](const std::function<void(const Ref<TrayItem>&)>& way) {
        const auto picture = WaitForTray().front();
        const std::string food = picture->Data().id;
        way(picture);
        ExpectWithinReach(food);
        fingers.Drag("Place/" + food, Mouth());  // which brings the next tray
        app.Run(2);
    };
    take([&](const auto& picture) {
        fingers.Tap(At(picture));
        app.Run(0.5);
        Save("on-the-plate");
        EXPECT_NEAR(PlaceOf(picture->Data().id).x, app.Find("Dish")->Place().Position().x, 0.1f);
    });
    take([&](const auto& picture) { fingers.Drag(At(picture), OnScreen(0.7f, 0.9f), 1); });
    take([&](const auto& picture) { fingers.Drag(At(picture), OnScreen(0.995f, 0.005f)); });
    const auto pull = [&](int finger) {
        for (const float x : {0.7f, 0.62f, 0.55f}) {
            fingers.Move(OnScreen(x, 0.5f), finger);
            app.Step();
        }
        fingers.Lift(finger);
    };
    take([&](const auto& picture) {
        fingers.Press(OnScreen(0.4f, 0.9f), 1);  // the thumb
        app.Step();
        fingers.Press(At(picture), 2);
        app.Step();
        pull(2);
        app.Run(0.3);
        fingers.Lift(1);
    });
    take([&](const auto& picture) {
        fingers.Press(At(picture), 1);
        app.Step();
        fingers.Press(At(app.World().FindAll<TrayItem>().back()), 2);
        app.Step();
        pull(1);
        fingers.Lift(2);
    });
}
