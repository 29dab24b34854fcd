#include <gmock/gmock.h>

#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "menu/notifications/InitialNotificationsController.h"
#include "platform/base/Files.h"
#include "platform/device/LocalNotifications.h"
#include "support/TestApp.h"

using namespace Varrow::Tindle::Notifications;
using Varrow::Tindle::Services::LocalizationService;

namespace {

struct NotificationsTest : testing::Test {
    NotificationsTest() { Start(); }
    ~NotificationsTest() override { project->Close(); }

    void Start() {
        app.Put("Locales.data", R"({"$type": "LocaleSettings", "locales": [{"code": "en", "name": "English"},
            {"code": "de", "name": "Deutsch"}], "texts": ["Notes"]})");
        app.Put("Notes.data",
                R"({"$type": "TextTable", "texts": {"Hello": {"en": "Hello", "de": "Hallo"}}})");
        std::string fields;
        for (const char* day :
             {"review", "monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday"})
            fields += fmt::format(R"(, "_{}NotificationName": {{"table": "Notes", "entry": "Hello"}})", day);
        app.Put("reminders.template",
                R"({"components": [{"$type": "InitialNotificationsController")" + fields + "}]}");

        project = std::make_shared<Container>("Project");
        project->Bind<Olm_Core::Converter::DefaultJsonSerializer, Olm_Core::Converter::IDataSerializer>()
            .Instance(std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>());
        project->BindInterfaces<Olm_Core::LocalStorage::PreferencesStorageService>();
        project->Bind<LocalizationService>();
        project->Bind<NotificationsService>();
        project->Finish();
        service = project->Resolve<NotificationsService>();
        const auto reminders = The<Assets>().Load<Template>("reminders");
        project->Copy(reminders->Root())->Find<InitialNotificationsController>()->Initialise();
    }
    void Restart() {
        project->Close();
        app.Restart();
        Start();
    }
    void Allow() {
        Detach(service->Initialize());
        app.Run(0.1);
    }
    static size_t Planned() { return The<LocalNotifications>().CountScheduled(); }

    TestApp app;
    std::shared_ptr<Container> project;
    Ref<NotificationsService> service;
};

}  // namespace

TEST_F(NotificationsTest, RemindersArePlannedOnceAndAnewInEachLanguage) {
    app.Run(0.1);
    EXPECT_EQ(Planned(), 0);
    Allow();  // on a Monday, whose own reminder is due at this very moment
    EXPECT_EQ(Planned(), 7);

    Restart();
    Allow();
    EXPECT_EQ(Planned(), 7);

    The<Clock>().Sleep(30 * 86'400.0);
    project->Resolve<LocalizationService>()->SetLocale(The<Locales>().Find("de"));
    EXPECT_EQ(Planned(), 3);
    app.Run(0.1);
    const std::string book = ReadFile(The<Facts>().dataFolder / "notifications.json").value();
    EXPECT_THAT(book, testing::HasSubstr("Hallo"));
}

TEST_F(NotificationsTest, AnUnreadableFirstLaunchCountsAsNone) {
    The<Preferences>().SetText("NotificationsService._appFirstLunchDate", "yesterday");
    Allow();
    EXPECT_TRUE(service->IsAvailable());
    EXPECT_EQ(service->AppFirstLunchDate().Split().year, 2025);
}

TEST(InitialNotificationsControllerTest, WeekdaysAreCountedFromTheFirstLaunch) {
    const DateTime wednesday({.year = 2025, .month = 6, .day = 4, .hour = 10});
    const auto daysUntil = [&](int day, int weeks) {
        return InitialNotificationsController::GetWeekdayXWeeksLater(wednesday, day, weeks)
                   .SecondsSince(wednesday) /
               86'400;
    };
    EXPECT_EQ(daysUntil(3, 0), 0);
    EXPECT_EQ(daysUntil(1, 0), 5);
    EXPECT_EQ(daysUntil(0, 6), 46);
    EXPECT_THROW(daysUntil(0, -1), ArgumentError);
}
