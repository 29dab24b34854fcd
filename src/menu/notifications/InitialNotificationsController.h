#pragma once

#include "menu/notifications/NotificationsService.h"
#include "platform/locales/LocalisedReference.h"

namespace Varrow::Tindle::Notifications {

// Plans the reminders of the first seven weeks once, and again in every language that is picked.
class InitialNotificationsController : public Behaviour, public Initialisable {
public:
    void Initialise() override { Detach(ScheduleOnceAllowed()); }

    void Reschedule();

    // The first such day from the start on, and so many weeks later, at the same time of day. Sunday is 0.
    static DateTime GetWeekdayXWeeksLater(DateTime startDate, int dayOfWeek, int weeksLater);

private:
    Task<> ScheduleOnceAllowed();
    void SafeScheduleNotification(const LocalisedText& title, const LocalisedText& text, DateTime dateTime);

    Service<NotificationsService> _notificationsService;
    LocalisedText _reviewNotificationName, _reviewNotificationText;
    LocalisedText _mondayNotificationName, _mondayNotificationText;
    LocalisedText _tuesdayNotificationName, _tuesdayNotificationText;
    LocalisedText _wednesdayNotificationName, _wednesdayNotificationText;
    LocalisedText _thursdayNotificationName, _thursdayNotificationText;
    LocalisedText _fridayNotificationName, _fridayNotificationText;
    LocalisedText _saturdayNotificationName, _saturdayNotificationText;
    LocalisedText _sundayNotificationName, _sundayNotificationText;

    BOOST_DESCRIBE_CLASS(InitialNotificationsController, (Behaviour), (Reschedule), (),
                         (_notificationsService, _reviewNotificationName, _reviewNotificationText,
                          _mondayNotificationName, _mondayNotificationText, _tuesdayNotificationName,
                          _tuesdayNotificationText, _wednesdayNotificationName, _wednesdayNotificationText,
                          _thursdayNotificationName, _thursdayNotificationText, _fridayNotificationName,
                          _fridayNotificationText, _saturdayNotificationName, _saturdayNotificationText,
                          _sundayNotificationName, _sundayNotificationText))
};

}  // namespace Varrow::Tindle::Notifications
