/*
 * Checks the life of windows: loading from a template, opening, showing, closing, caching and
 * ending with the scene. Test windows and an attachment write a note at each stage, and the tests
 * compare the order of those notes. The fixture opens a scene whose installers create the window
 * manager, and its helpers open windows by running frames until the load is done. The attachment
 * lets a test decide when a transition ends, which makes the states in between visible.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/resources/ResourceInstallers.h"
#include "platform/description/Register.h"
#include "platform/loading/KeyedAssets.h"
#include "presentation/windows/WindowManager.h"
#include "support/Story.h"
#include "support/TestApp.h"

using namespace Olm_Core::UI;

namespace {

// Notes each stage it goes through. It is registered by name because templates refer to it in
// their component lists.
class StoryWindow : public Window {
public:
    void OnWake() override { Note("wake"); }

protected:
    void OnCreate() override { Note("create"); }
    void OnOpen() override { Note("open"); }
    void OnClosed() override { Note("closed"); }

    BOOST_DESCRIBE_CLASS(StoryWindow, (Window), (), (), ())
};
PLATFORM_REGISTER(StoryWindow)

class OtherWindow : public Window {
    BOOST_DESCRIBE_CLASS(OtherWindow, (Window), (), (), ())
};
PLATFORM_REGISTER(OtherWindow)

// Takes as long as the test wants, whether or not it is cancelled.
class Curtain : public Behaviour, public IWindowAttachment {
public:
    void OnCreate() override { Note("curtain:create"); }
    void OnOpen() override { Note("curtain:open"); }
    void OnClosed() override { Note("curtain:closed"); }
    Task<> Showing(CancellationToken token) override { return Move(token); }
    Task<> Closing(CancellationToken token) override { return Move(token); }

    // Showing and closing share these lists, so an index counts transitions in the order they
    // began, whatever their kind. The token at the same index belongs to the same transition.
    std::vector<CompletionSource<>> moves;
    std::vector<CancellationToken> tokens;

private:
    Task<> Move(CancellationToken token) {
        tokens.push_back(token);
        return moves.emplace_back().Result();
    }
    BOOST_DESCRIBE_CLASS(Curtain, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Curtain)

// Needs what no container has.
class Guest : public Behaviour {
    Service<Guest> host;
    BOOST_DESCRIBE_CLASS(Guest, (Behaviour), (), (), (host))
};
PLATFORM_REGISTER(Guest)

class WindowInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        // Being eager, the manager is created with the scene although nobody asks for it, which is
        // why the fixture can find it right after opening the room.
        container.Bind<WindowManager>().OnCopyOf(_windowManager->Root()).Eager();
    }

private:
    std::shared_ptr<Template> _windowManager;
    BOOST_DESCRIBE_CLASS(WindowInstaller, (Installer), (), (), (_windowManager))
};
PLATFORM_REGISTER(WindowInstaller)

class WindowTest : public testing::Test {
protected:
    WindowTest() {
        // The story is shared by all tests, so notes of an earlier one have to go first.
        story.clear();
        app.Put("manager.template",
                R"({"name": "Manager", "components": [{"$type": "WindowManager", "_canvas": "./Canvas"}],
            "children": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}]}]})");
        // A window is looked up under the name of its type unless the plan overrides the key, so
        // the name of this template has to match the class.
        app.Put("StoryWindow.template",
                R"({"name": "Story", "rect": {}, "components": [{"$type": "StoryWindow", "_order": 10}]})");
        app.Put("OtherWindow.template",
                R"({"name": "Other", "rect": {}, "components": [{"$type": "OtherWindow"}]})");
        app.Put(
            "curtain.template",
            R"({"name": "Curtained", "rect": {}, "components": [{"$type": "Curtain"}, {"$type": "StoryWindow"}]})");
        app.Put("room.scene", R"({"objects": [{"name": "Room", "components": [
            {"$type": "SceneContext", "installers": ["Room#ResourceManagementInstaller", "Room#ResourceAccessInstaller",
                                                     "Room#WindowInstaller"]},
            {"$type": "ResourceManagementInstaller"}, {"$type": "ResourceAccessInstaller"},
            {"$type": "WindowInstaller", "_windowManager": "manager"}]}]})");
        app.Put("empty.scene", R"({"objects": []})");
        app.Open("room");
        manager = app.World().Find<WindowManager>();
    }

    // Waits for the opening to end, whatever the outcome, and then asks the manager for the window
    // under the same key. A failed opening therefore gives an empty reference and no error.
    template <class T = StoryWindow>
    Ref<T> Open(const WindowPlan& plan = {}) {
        const Task<Ref<T>> opening = manager->OpenAsync<T>(plan);
        app.RunUntil([&] { return opening.IsDone(); });
        return manager->TryGetFromCurrentWindows<T>(plan.keyOverride);
    }

    // The windows from the lowest to the highest.
    std::string Pile() {
        std::string names;
        for (const auto& window : manager->Canvas()->Object().Children()) names += window->Name();
        return names;
    }

    TestApp app;
    Ref<WindowManager> manager;
};

}  // namespace

TEST_F(WindowTest, LivesFromItsTemplateToTheCacheAndBack) {
    manager->OnWindowOpened().Add([](Ref<Window> window) { Note("told:" + window->Name()); });
    manager->OnWindowClosed().Add([](Ref<Window> window) { Note("gone:" + window->Name()); });
    const Ref<StoryWindow> window = Open({.keyOverride = "curtain"});
    // The manager tells its listeners before the window hears that it is open, and the window
    // comes before its attachment. Opening doesn't activate the object: that is left to Show,
    // which waits for the curtain.
    EXPECT_EQ(TakeStory(), "wake create curtain:create told:Curtained open curtain:open");
    EXPECT_FALSE(window->Object().IsActive());

    const Task<> showing = window->Show();
    EXPECT_FALSE(window->Object().IsActive());
    window->Object().Find<Curtain>()->moves[0].Complete();
    EXPECT_TRUE(showing.IsDone() && window->Object().IsActive());

    window->Closed().Add([] { Note("heard"); });
    const Task<> closing = window->Close();
    // The window counts as open and stays active until the curtain has finished.
    EXPECT_TRUE(window->IsOpen());
    window->Object().Find<Curtain>()->moves[1].Complete();
    EXPECT_FALSE(window->IsOpen() || window->Object().IsActive());
    EXPECT_EQ(TakeStory(), "closed gone:Curtained curtain:closed heard");

    EXPECT_EQ(Open({.keyOverride = "curtain"}), window);
    // Opening a window that is already open returns it and raises nothing, so the story below has
    // just one opening. There is no wake or create either, because the window came from the cache.
    // The listener that noted "heard" is missing too: it was dropped after the first closing.
    EXPECT_EQ(Open({.keyOverride = "curtain"}), window);
    window->CloseImmediate();
    EXPECT_EQ(TakeStory(), "told:Curtained open curtain:open closed gone:Curtained curtain:closed");
}

TEST_F(WindowTest, LiesAmongTheOthersByItsOrder) {
    const auto open = [&](const std::string& name, int order, OrderingMode mode = OrderingMode::Ordered) {
        app.Put(name + ".template",
                R"({"name": ")" + name +
                    R"(", "rect": {}, "components": [{"$type": "OtherWindow", "_order": 10}]})");
        return Open<OtherWindow>({.keyOverride = name, .orderingMode = mode, .order = order});
    };
    // An order of -1 leaves the template's 10 in force, which is why C with 15 goes above A and D
    // with 5 goes below it.
    open("A", -1);
    open("B", 20);
    // An unordered window goes on top and stays there: even C with 30 is later placed under it.
    const auto top = open("T", -1, OrderingMode::Unordered);
    EXPECT_EQ(top->Order(), -1);
    const auto moving = open("C", 15);
    EXPECT_EQ(Pile(), "ACBT");
    open("D", 5);
    EXPECT_EQ(Pile(), "DACBT");
    open("E", 5);  // as low as the lowest: equal orders don't count as lower
    EXPECT_EQ(Pile(), "EDACBT");

    // The closed window is cached and reused under the same key, so this reference stays good
    // through all the openings below. With B at 20, A at 10, and D and E at 5, C goes above B with
    // 30, between D and A with 7, and between A and B with 15.
    moving->CloseImmediate();
    open("C", 30);
    EXPECT_EQ(Pile(), "EDABCT");
    moving->CloseImmediate();
    open("C", 7);
    EXPECT_EQ(Pile(), "EDCABT");
    moving->CloseImmediate();
    open("C", 15);  // from below its place
    EXPECT_EQ(Pile(), "EDACBT");
}

TEST_F(WindowTest, OpenersShareALoadAndItsEnd) {
    const auto first = manager->OpenAsync<StoryWindow>();
    const auto second = manager->OpenAsync<StoryWindow>();
    app.RunUntil([&] { return first.IsDone() && second.IsDone(); });
    // One wake for two openings shows that both got the same window from one load.
    EXPECT_EQ(TakeStory(), "wake create open");
    EXPECT_EQ(Pile(), "Story");

    const CancellationSource source;
    const auto cancelled = manager->OpenAsync<OtherWindow>({}, source.Token());
    const auto joined = manager->OpenAsync<OtherWindow>();
    // The joined opening has no token of its own but shares the load, so it is cancelled along
    // with the first. One that is requested after the cancellation starts a new load and
    // completes.
    source.Cancel();
    const auto later = manager->OpenAsync<OtherWindow>();
    app.RunUntil([&] { return cancelled.IsDone() && joined.IsDone() && later.IsDone(); });
    EXPECT_EQ(cancelled.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(joined.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(later.Status(), TaskStatus::Completed);
}

TEST_F(WindowTest, AFailedLoadCanBeTriedAgain) {
    app.Expect("Failed to load asset of type Template");
    const auto failed = manager->OpenAsync<StoryWindow>({.keyOverride = "late"});
    const auto joined = manager->OpenAsync<StoryWindow>({.keyOverride = "late"});
    app.RunUntil([&] { return failed.IsDone() && joined.IsDone(); });
    EXPECT_TRUE(failed.Error() && joined.Error());

    app.Put("late.template", R"({"name": "Late", "rect": {}, "components": [{"$type": "OtherWindow"}]})");
    // The template now exists but holds an OtherWindow, so asking for a StoryWindow fails,
    // asynchronously and at once. This doesn't spoil the key: the last line opens it with the
    // right type.
    const auto wrong = manager->OpenAsync<StoryWindow>({.keyOverride = "late"});
    app.RunUntil([&] { return wrong.IsDone(); });
    EXPECT_TRUE(wrong.Error());
    EXPECT_EQ(manager->Open<StoryWindow>({.keyOverride = "late"}), nullptr);
    EXPECT_EQ(Pile(), "");
    EXPECT_TRUE(Open<OtherWindow>({.keyOverride = "late"}));
}

TEST_F(WindowTest, OpensAtOnceWhatIsPreloaded) {
    app.Expect("Can't open StoryWindow synchronously, because it's not preloaded.");
    EXPECT_FALSE(manager->Open<StoryWindow>());
    const Task<> loading = manager->PreLoad<StoryWindow>();
    app.RunUntil([&] { return loading.IsDone(); });
    const Ref<StoryWindow> window = manager->Open<StoryWindow>({.caching = false});
    ASSERT_TRUE(window);
    // The window is still open, so it is returned as it is.
    EXPECT_EQ(manager->Open<StoryWindow>(), window);

    window->CloseImmediate();
    const Ref<StoryWindow> next = manager->Open<StoryWindow>();
    // Without caching a closed window is not used again, and the next opening makes a new one from
    // the preloaded template. The old object is gone only after a step.
    EXPECT_NE(next, window);
    app.Step();
    EXPECT_FALSE(window);
    EXPECT_EQ(Pile(), "Story");
}

TEST_F(WindowTest, CanBeOpenedAgainByWhoHearsThatItClosed) {
    const Ref<StoryWindow> window = Open();
    window->Closed().Add([&] {
        // The window must already be back in the cache when its listeners run, or a different one
        // would be opened here. The opening has to survive the rest of the closing that is still
        // under way.
        EXPECT_EQ(manager->Open<StoryWindow>(), window);
        window->ShowImmediate();
        window->Closed().Add([] { Note("again"); });
    });
    window->CloseImmediate();
    EXPECT_TRUE(window->IsOpen() && window->Object().IsActive());
    TakeStory();
    window->CloseImmediate();
    // The first listener served one closing and doesn't run again, or the window would have been
    // reopened. The one added during that closing belongs to the next.
    EXPECT_EQ(TakeStory(), "closed again");
}

// Whoever ignores that it was cancelled has no say in the next opening.
TEST_F(WindowTest, ATransitionEndsWithItsOpening) {
    const Ref<StoryWindow> window = Open({.keyOverride = "curtain"});
    const Ref<Curtain> curtain = window->Object().Find<Curtain>();
    const Task<> showing = window->Show();
    const Task<> closing = window->Close();
    // Closing cancels the showing that is under way, and closing immediately cancels the closing
    // in turn. The curtain ignores both tokens, so its two moves are still pending when the window
    // is opened again.
    EXPECT_TRUE(curtain->tokens[0].IsCancelled());
    window->CloseImmediate();
    EXPECT_TRUE(curtain->tokens[1].IsCancelled());

    Open({.keyOverride = "curtain"});
    // The late end of the old showing must not activate the window, and the late end of the old
    // closing must not close it. Both tasks still finish, so nobody who waits for them is left
    // hanging.
    curtain->moves[0].Complete();
    EXPECT_FALSE(window->Object().IsActive());
    curtain->moves[1].Complete();
    EXPECT_TRUE(window->IsOpen());
    EXPECT_TRUE(showing.IsDone() && closing.IsDone());
}

TEST_F(WindowTest, AFailedClosingLeavesItOpen) {
    const Ref<StoryWindow> window = Open({.keyOverride = "curtain"});
    const Task<> closing = window->Close();
    // The window was never shown, so the closing is the first move of the curtain. Its error
    // reaches whoever awaits the closing, and the window remains open.
    window->Object().Find<Curtain>()->moves[0].Fail(Error("stuck"));
    EXPECT_TRUE(closing.Error());
    EXPECT_TRUE(window->IsOpen());
}

TEST_F(WindowTest, NothingCanBeDoneWithAClosedWindow) {
    const Ref<StoryWindow> window = Open();
    window->CloseImmediate();
    for (const char* call : {"Show", "ShowImmediate", "Close"})
        app.Expect(std::string("[Window] Can't perform '") + call +
                   "' on window Story [(anonymous namespace).StoryWindow], because it was not been opened.");
    // On a closed window the calls report a message and return a task that is already done, so a
    // caller that awaits it goes straight on.
    EXPECT_TRUE(window->Show().IsDone());
    window->ShowImmediate();
    EXPECT_TRUE(window->Close().IsDone());
}

TEST_F(WindowTest, EndsWithItsContainerAndGivesEverythingBack) {
    const Ref<StoryWindow> window = Open();
    manager->OnDispose().Add([](Ref<WindowManager>) { Note("dispose"); });
    manager->OnWindowClosed().Add([](Ref<Window> closed) { Note("gone:" + closed->Name()); });
    TakeStory();
    app.Open("empty");
    app.Step();
    // The manager announces its end before it closes its windows, so a listener still finds them
    // open. The step after the scene change lets the destroyed objects go.
    EXPECT_EQ(TakeStory(), "dispose closed gone:Story");
    EXPECT_FALSE(manager || window);
    // A load that is still valid here would keep its asset held after the manager has gone.
    for (const auto& load : The<KeyedAssets>().HeldLoads()) EXPECT_FALSE(load.IsValid());
}

TEST_F(WindowTest, ASceneCanEndWhileItsWindowsMove) {
    const Ref<StoryWindow> closing = Open({.keyOverride = "curtain"});
    const Ref<OtherWindow> showing = Open<OtherWindow>();
    // This listener asks for a window while the manager is closing everything, which the end of
    // the scene has to withstand.
    showing->Closed().Add([this] { manager->Open<StoryWindow>({.keyOverride = "curtain"}); });
    Detach(closing->Close());
    Detach(showing->Show());
    TakeStory();
    app.Open("empty");
    app.Run(0.1);
    // The curtain never finishes its move, yet the window is closed. Just the beginning is
    // compared, so what the listener's opening may add is left free.
    EXPECT_TRUE(TakeStory().starts_with("closed curtain:closed"));
    EXPECT_FALSE(closing || showing);
}

TEST_F(WindowTest, OpensWithoutAServiceThatNobodyKnows) {
    app.Put("sampled.template", R"({"name": "Sampled", "rect": {}, "components": [{"$type": "StoryWindow"},
        {"$type": "Guest"}]})");
    // A missing service is reported, but the window opens all the same and goes through its usual
    // stages.
    app.Expect("Guest needs what");
    EXPECT_TRUE(Open({.keyOverride = "sampled"}));
    EXPECT_EQ(TakeStory(), "wake create open");
}

TEST_F(WindowTest, AManagerThatGoesOpensNothingMore) {
    const auto opening = manager->OpenAsync<StoryWindow>();
    // The manager is destroyed while the load is still under way, so the opening ends as cancelled
    // instead of creating a window that nobody would look after.
    manager->Object().Destroy();
    app.Run(0.2);
    EXPECT_EQ(opening.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(TakeStory(), "");
}
