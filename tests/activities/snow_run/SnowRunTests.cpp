/*
 * Runs through the snow activity in the real app over five runs, steering with fingers and saving
 * pictures. For each run a friend is chosen, WaitForRun waits for the spawner, and the wanted
 * things are collected by following their heights. The last run is left halfway, to check that
 * nothing remains and that the runs are reported.
 */
#include "activity_framework/misc/ItemId.h"
#include "engines/runner_template/ItemCollector.h"
#include "engines/runner_template/PlayerMovement.h"
#include "support/RealApp.h"

using Olm_Core::Templates::Base::Misc::ItemName;
using namespace Olm_Core::Templates::Runner;

namespace {

struct SnowRunTest : testing::Test, RealApp {
    SnowRunTest() { WaitForMenu(); }

    // A window that does not exist counts as closed, just like one that is switched off.
    bool IsOpen(const std::string& window) {
        const auto found = app.World().FindObject(window);
        return found && found->IsActive();
    }
    int LeftToCollect() { return app.World().Find<ItemCollector>()->LeftToCollect(); }

    void Choose(const std::string& friendName) {
        app.RunUntil([&] { return CanTouch("Selection/Middle/Go"); }, 20);
        app.Run(0.5);
        fingers.Tap("Row/" + friendName);
        app.Run(0.4);
        Save("choice");
        fingers.Tap("Selection/Middle/Go");
    }

    // The next thing ahead that has this part and is not passed yet.
    Ref<SceneObject> FindAhead(const std::function<bool(const SceneObject&)>& fits) {
        // Things less than 2 units ahead are left out, as there is hardly time to steer to them.
        const float x = app.Find("Runner")->Place().Position().x + 2;
        for (const auto& thing : app.Find("Things")->Children())
            if (thing->IsActive() && thing->Place().Position().x > x && fits(*thing)) return thing;
        return {};
    }

    // Leads the runner to what is wanted, with a finger that stays on the screen.
    void CollectAll() {
        const auto isWanted = [&](const SceneObject& thing) {
            const auto name = thing.Find<ItemName>();
            const auto& wanted = app.World().Find<ItemCollector>()->Goal().toCollect;
            // A thing is wanted only while the goal has an entry of its name with a quantity above
            // 0, so the answer can change during a run.
            return name && std::ranges::any_of(wanted, [&](const auto& entry) {
                       return entry.itemName == name->itemName && entry.quantity > 0;
                   });
        };
        app.RunUntil(
            [&] {
                // The target is looked up again on each pass. If nothing wanted is ahead, the
                // finger stays where it was until something comes.
                const auto next = FindAhead(isWanted);
                if (next) fingers.Hold(Spot::InWorld({0, next->Place().Position().y + 0.3f}), 0.3);
                return LeftToCollect() < 1;
            },
            200);
    }

    void WaitForRun() {
        // The spawner may not exist yet when this is called, so its presence is checked before its
        // state.
        app.RunUntil([&] { return bool(app.Find("Spawner")) && app.Find("Spawner")->IsActive(); }, 30);
    }
};

}  // namespace

TEST_F(SnowRunTest, AFriendRunsForMittensAndDancesWithThem) {
    Play("holiday_run");
    app.Run(0.6);
    Save("who-runs");
    Choose("Fox");
    app.RunUntil([&] { return IsOpen("Cells/Wish"); }, 20);
    app.Run(0.8);
    Save("three-mittens");
    WaitForRun();
    EXPECT_EQ(LeftToCollect(), 3);
    app.Run(3);
    Save("off-we-go");
    // Steers by single taps here, unlike CollectAll, and stops at the first item, when 3 has
    // become 2. Just one of the cells may then show its icon.
    app.RunUntil(
        [&] {
            if (const auto next =
                    FindAhead([](const auto& thing) { return bool(thing.template Find<ItemName>()); }))
                fingers.Tap(Spot::InWorld({0, next->Place().Position().y + 0.3f}));
            return LeftToCollect() == 2;
        },
        60);
    app.Run(0.1);
    Save("one");
    EXPECT_TRUE(IsOpen("Cell 1/Icon"));
    EXPECT_FALSE(IsOpen("Cell 2/Icon"));
    CollectAll();
    app.Run(0.8);
    Save("dance");

    Choose("Hare");
    WaitForRun();
    CollectAll();
    // The next choice must be open before the picture, which shows the penguin among the friends.
    app.RunUntil([&] { return IsOpen("Selection"); }, 20);
    app.Run(0.8);
    Save("a-penguin-wants-to-run-too");
    Choose("Penguin");
    WaitForRun();
    app.Run(6);
    Save("penguin");
    CollectAll();
    Choose("Penguin");
    WaitForRun();
    app.Run(6);
    CollectAll();
    Save("two-kinds");
    Choose("Fox");
    WaitForRun();
    app.Run(5);
    Save("many");
    app.RunUntil(
        [&] {
            // Things without an item name are the obstacles. The runner is led into them until the
            // "Rest" part of one becomes active.
            const auto drift = FindAhead([](const auto& thing) { return !thing.template Find<ItemName>(); });
            if (drift) fingers.Tap(Spot::InWorld({0, drift->Place().Position().y + 0.3f}));
            return app.Find("Things") &&
                   std::ranges::any_of(app.Find("Things")->Children(), [](const auto& thing) {
                       const auto burst = thing->FindChild("Rest");
                       return burst && burst->IsActive();
                   });
        },
        120);
    app.Run(0.25);
    Save("stumble");

    // The finger is still down while the activity is left by key, so leaving must also work in the
    // middle of a touch.
    fingers.Press(Spot::InWorld({0, 1}));
    app.Step();
    fingers.Move(Spot::InWorld({0, -3}));
    app.Run(0.1);
    LeaveByKey();
    fingers.Lift();
    app.Run(1);
    EXPECT_FALSE(app.Find("SnowRun"));
    EXPECT_FALSE(app.World().Find<PlayerMovement>(Inactive::Included));
    app.RunUntil([this] { return !Records("activity_complete").empty(); });
    // Fox, Hare, Penguin, Penguin and Fox make five: the last run counts although it was not
    // finished.
    EXPECT_EQ(Records("activity_complete")[0]["rounds"], 5);
}
