#include "menu/notifications/InitialNotificationsController.h"

#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Varrow::Tindle::Notifications::InitialNotificationsController)

namespace Varrow::Tindle::Notifications {

static constexpr const char* scheduledKey = "InitialNotificationsController.AreNotificationsScheduled";

Task<> InitialNotificationsController::ScheduleOnceAllowed() {
    co_await WaitUntil([this] { return _notificationsService->IsAvailable(); }, Lifetime());
    if (The<Preferences>().FindInt(scheduledKey) != 1) Reschedule();
    Hear(_notificationsService->RescheduleNeeded(), &InitialNotificationsController::Reschedule);
}

void InitialNotificationsController::Reschedule() {
    The<Preferences>().SetInt(scheduledKey, 1);
    const DateTime first = _notificationsService->AppFirstLunchDate();
    SafeScheduleNotification(_reviewNotificationName, _reviewNotificationText, first.AddSeconds(15 * 60));

    const std::pair<const LocalisedText&, const LocalisedText&> weekdays[] = {
        {_mondayNotificationName, _mondayNotificationText},
        {_tuesdayNotificationName, _tuesdayNotificationText},
        {_wednesdayNotificationName, _wednesdayNotificationText},
        {_thursdayNotificationName, _thursdayNotificationText},
        {_fridayNotificationName, _fridayNotificationText},
        {_saturdayNotificationName, _saturdayNotificationText},
        {_sundayNotificationName, _sundayNotificationText}};
    for (int week = 0; week < 7; ++week)
        SafeScheduleNotification(weekdays[week].first, weekdays[week].second,
                                 GetWeekdayXWeeksLater(first, (week + 1) % 7, week));
}

DateTime InitialNotificationsController::GetWeekdayXWeeksLater(DateTime startDate, int dayOfWeek,
                                                               int weeksLater) {
    if (weeksLater < 0) throw ArgumentError("weeksLater cannot be negative");
    return startDate.AddDays((dayOfWeek - startDate.DayOfWeek() + 7) % 7 + 7 * weeksLater);
}

// What lies in the past is dropped.
void InitialNotificationsController::SafeScheduleNotification(const LocalisedText& title,
                                                              const LocalisedText& text, DateTime dateTime) {
    if (dateTime > The<Clock>().LocalNow())
        _notificationsService->ScheduleNotification(title.Text(), text.Text(), dateTime);
}

}  // namespace Varrow::Tindle::Notifications
