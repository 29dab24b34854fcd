#include "menu/notifications/NotificationsService.h"

#include <charconv>

#include "platform/device/LocalNotifications.h"
#include "platform/tasks/Waits.h"

namespace Varrow::Tindle::Notifications {

static constexpr const char* firstLaunchKey = "NotificationsService._appFirstLunchDate";  // in ticks

Task<> NotificationsService::Initialize() {
    if (std::exchange(_initialized, true)) co_return;
    AppFirstLunchDate();

    auto& notifications = The<LocalNotifications>();
    notifications.Open({.id = "default", .name = "Notifications", .description = "Main notifications"});
    notifications.RequestPermission();
    using enum LocalNotifications::Permission;
    co_await WaitUntil([&notifications] { return notifications.GetPermission() != Pending; });
    _permissionGranted = notifications.GetPermission() == Granted;
    notifications.ClearDelivered();
    _localizationService->OnLocaleChanged().Add(this, [this](const Ref<Locale>&) { CancelAll(); });
}

void NotificationsService::CancelAll() {
    The<LocalNotifications>().CancelAll();
    rescheduleNeeded.Raise();
}

static std::optional<DateTime> FindFirstLaunch() {
    const std::string text = The<Preferences>().FindText(firstLaunchKey).value_or("");
    int64_t ticks = 0;
    const char* const textEnd = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), textEnd, ticks);
    if (error != std::errc() || end != textEnd) return std::nullopt;
    return DateTime(ticks, DateTime::Zone::Local);
}

DateTime NotificationsService::AppFirstLunchDate() {
    if (!_appFirstLunchDate) _appFirstLunchDate = FindFirstLaunch();
    if (!_appFirstLunchDate) {
        _appFirstLunchDate = The<Clock>().LocalNow();
        The<Preferences>().SetText(firstLaunchKey, std::to_string(_appFirstLunchDate->Ticks()));
    }
    return *_appFirstLunchDate;
}

int NotificationsService::ScheduleNotification(std::string title, std::string text,
                                               DateTime notificationTime) {
    if (!IsAvailable()) return -1;
    return The<LocalNotifications>().Schedule(std::move(title), std::move(text), notificationTime);
}

}  // namespace Varrow::Tindle::Notifications
