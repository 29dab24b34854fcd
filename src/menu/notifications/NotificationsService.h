#pragma once

#include "app/services/LocalizationService.h"
#include "platform/base/DateTime.h"

namespace Varrow::Tindle::Notifications {

// Reminders that the device shows, once the player has allowed them.
class NotificationsService : public Living {
public:
    explicit NotificationsService(Ref<Services::LocalizationService> localizationService)
        : _localizationService(std::move(localizationService)) {}

    Task<> Initialize();  // ends with the player's answer; a second one at once
    bool IsAvailable() const { return _initialized && _permissionGranted; }

    DateTime AppFirstLunchDate();  // local; the present moment when there was none before

    // The reminder's id, or -1 when there may be none.
    int ScheduleNotification(std::string title, std::string text, DateTime notificationTime);

    // After a change of language; all reminders have been cancelled then.
    Listeners<> RescheduleNeeded() { return Listeners(rescheduleNeeded); }

private:
    void CancelAll();

    Ref<Services::LocalizationService> _localizationService;
    bool _initialized = false;
    bool _permissionGranted = false;
    std::optional<DateTime> _appFirstLunchDate;
    Signal<> rescheduleNeeded;
};

}  // namespace Varrow::Tindle::Notifications
