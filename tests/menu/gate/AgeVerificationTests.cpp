/*
 * Tests an age gate by clicking the buttons of its window, in a scene whose objects and bindings
 * are built from JSON. A question opens the window and gives back a task; four digits make a year
 * that is checked shortly after, and a fit year or a cancel completes the task. App time moves
 * only when a test runs it, so the waits after clicks decide what has happened yet. The clock is
 * faked, and years are reckoned from it.
 */
#include "core/resources/ResourceInstallers.h"
#include "menu/gate/AgeVerificationService.h"

using Varrow::Tindle::Services::AgeVerificationService;
using Asking = AgeVerificationService::Asking;

namespace {

class GateInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        // The window manager is made from a copy of the template, and eagerly, so it does not wait
        // until somebody asks for it.
        container.Bind<Olm_Core::UI::WindowManager>().OnCopyOf(_windowManager->Root()).Eager();
        container.Bind<AgeVerificationService>();
    }

private:
    // Described below as a member, which lets the scene fill it by name with the "manager"
    // template.
    std::shared_ptr<Template> _windowManager;
    BOOST_DESCRIBE_CLASS(GateInstaller, (Installer), (), (), (_windowManager))
};
PLATFORM_REGISTER(GateInstaller)

struct GateTest : testing::Test {
    GateTest() {
        SetYear(2100);  // later than this build
        app.Put("manager.template",
                R"({"name": "Manager", "components": [{"$type": "WindowManager", "_canvas": "./Canvas"}],
            "children": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}]}]})");
        app.Put("room.scene", R"({"objects": [{"name": "Room", "components": [
            {"$type": "SceneContext", "installers": ["Room#ResourceManagementInstaller", "Room#ResourceAccessInstaller",
                                                     "Room#GateInstaller"]},
            {"$type": "ResourceManagementInstaller"}, {"$type": "ResourceAccessInstaller"},
            {"$type": "GateInstaller", "_windowManager": "manager"}]}]})");
        // Each child ends with a comma, which fits because Delete and Cancel always follow. The
        // two name lists end with their last name, so there the comma comes before each entry but
        // the first.
        std::string children, slots, keys;
        for (int i = 0; i < 4; ++i) {
            children += R"({"name": "Slot )" + std::to_string(i) +
                        R"(", "rect": {}, "components": [{"$type": "Label"}]},)";
            slots += (i ? ",\"Slot " : "\"Slot ") + std::to_string(i) + '"';
        }
        for (int i = 0; i < 10; ++i) {
            children += R"({"name": "Key )" + std::to_string(i) +
                        R"(", "rect": {}, "components": [{"$type": "Button"}]},)";
            keys += (i ? ",\"Key " : "\"Key ") + std::to_string(i) + '"';
        }
        app.Put("AgeVerificationWindow.template",
                R"({"name": "Gate", "rect": {}, "components": [{"$type": "CanvasGroup"},
                    {"$type": "AgeVerificationWindow", "_canvasGroup": ".", "_transitionDuration": 300,
                     "_deleteButton": "Delete", "_cancelButton": "Cancel", "_yearTextInputs": [)" +
                    slots + R"(], "_keypadButtons": [)" + keys + R"(]}], "children": [)" + children +
                    R"({"name": "Delete", "rect": {}, "components": [{"$type": "Button"}]},
                       {"name": "Cancel", "rect": {}, "components": [{"$type": "Button"}]}]})");
        app.Open("room");
        service = app.World().Find<SceneContext>()->GetContainer().Resolve<AgeVerificationService>();
    }

    static void SetYear(int year) {
        // A day in June keeps the local year equal to the UTC one in whatever time zone the test
        // runs.
        The<Clock>().SetUtcNow(DateTime({.year = year, .month = 6, .day = 2}, DateTime::Zone::Utc));
    }
    // The short run lets the window open before anything is clicked. The task is handed back
    // without waiting for it, since the test itself has to give the answer.
    Task<bool> Ask(Asking asking = Asking::Always) {
        Task<bool> answer = service->VerifyAge(asking);
        app.Run(0.1);
        return answer;
    }
    void Click(const std::string& button) { app.Find("Gate/" + button)->Find<Button>()->Click(); }
    void Type(const std::string& digits) {
        for (const char digit : digits) Click(std::string("Key ") + digit);
    }
    void TypeYearsAgo(int years) {
        // In 2100, 18 years ago is typed as 2082, and -1 gives 2101, a year still to come. The run
        // afterwards leaves time for the check that follows the fourth digit.
        Type(fmt::format("{:04}", The<Clock>().LocalNow().Split().year - years));
        app.Run(0.4);
    }
    std::string Slots() {
        std::string slots;
        for (int i = 0; i < 4; ++i) {
            const std::string& text = app.Find("Gate/Slot " + std::to_string(i))->Find<Label>()->Text();
            slots += text.empty() ? "_" : text;
        }
        return slots;
    }
    static std::string Outcome(const Task<bool>& answer) {
        // The result exists only once the task is done, so that is asked first; the awaiter is
        // then used by hand, as this is no coroutine.
        if (!answer.IsDone()) return "waits";
        Task<bool>::Awaiter awaiter = answer.operator co_await();
        return awaiter.await_resume() ? "passed" : "refused";
    }

    TestApp app;
    Ref<AgeVerificationService> service;
};

}  // namespace

TEST_F(GateTest, DigitsFillTheSlotsAndCanBeTakenBack) {
    const Task<bool> answer = Ask();
    // With no digit typed yet, Delete has nothing to take back and must do no harm.
    Click("Delete");
    Type("19");
    Click("Delete");
    Type("8");
    EXPECT_EQ(Slots(), "18__");
    // Two slots are free, so the third 8 is dropped.
    Type("888");
    EXPECT_EQ(Slots(), "1888");
    // The entry is full and waits for its check, so Delete no longer changes it. The check then
    // turns 1888 down, empties the slots and leaves the question open.
    Click("Delete");
    EXPECT_EQ(Slots(), "1888");
    app.Run(0.4);
    EXPECT_EQ(Slots(), "____");
    EXPECT_EQ(Outcome(answer), "waits");
}

TEST_F(GateTest, OnlyTheYearsOfGrownUpsPass) {
    // These lie just outside the accepted ages: in 2100 they stand for 2101, 2100, 2083 and 2000.
    // A wrong year does not refuse; the window goes on waiting.
    for (const int years : {-1, 0, 17, 100}) {
        const Task<bool> answer = Ask();
        TypeYearsAgo(years);
        EXPECT_EQ(Outcome(answer), "waits") << years;
    }
    Type("0000");
    app.Run(0.4);
    EXPECT_EQ(Slots(), "____");
    // The youngest and the oldest age that pass, typed as 2082 and 2001.
    for (const int years : {18, 99}) {
        const Task<bool> answer = Ask();
        TypeYearsAgo(years);
        EXPECT_EQ(Outcome(answer), "passed") << years;
        EXPECT_FALSE(app.Find("Gate")->IsActive());
    }
}

TEST_F(GateTest, AnEmptyClockBatteryKeepsNoParentOut) {
    SetYear(1970);
    const Task<bool> answer = Ask();
    // By a clock of 1970 this parent is not born yet, so passing shows that the gate does not go
    // by that clock alone.
    Type("1980");
    app.Run(0.4);
    EXPECT_EQ(Outcome(answer), "passed");
}

TEST_F(GateTest, WhoHasPassedOnceNeedsNotAgainUntilSomebodyCancels) {
    const Task<bool> first = Ask(Asking::Once);
    TypeYearsAgo(30);
    EXPECT_EQ(Outcome(first), "passed");
    EXPECT_EQ(Outcome(Ask(Asking::Once)), "passed");

    // Asking::Always opens the window in spite of the earlier pass, and cancelling it takes that
    // pass away, so even Asking::Once has to wait again.
    const Task<bool> forced = Ask(Asking::Always);
    EXPECT_EQ(Outcome(forced), "waits");
    Click("Cancel");
    app.Run(0.1);
    EXPECT_EQ(Outcome(forced), "refused");
    EXPECT_EQ(Outcome(Ask(Asking::Once)), "waits");
}

TEST_F(GateTest, ACancelledEntryIsNotChecked) {
    const Task<bool> answer = Ask();
    // Typed without the usual wait, so the check is still to come when Cancel is clicked.
    Type(std::to_string(The<Clock>().LocalNow().Split().year - 30));
    Click("Cancel");
    app.Run(0.1);
    const Task<bool> next = Ask();
    // Long enough for a check left over from the cancelled entry to strike; it must neither answer
    // the new question nor count as a pass.
    app.Run(1);
    EXPECT_EQ(Outcome(answer), "refused");
    EXPECT_EQ(Outcome(next), "waits");
    EXPECT_FALSE(service->AgeVerified());
}

TEST_F(GateTest, ANewQuestionEndsTheOneBefore) {
    const Task<bool> first = Ask();
    // One question is open at a time: the second ends the first as refused, and the year typed
    // next answers the second alone.
    const Task<bool> second = Ask();
    EXPECT_EQ(Outcome(first), "refused");
    TypeYearsAgo(40);
    EXPECT_EQ(Outcome(second), "passed");
}
