/*
 * Gives each analytics event its name and parameter keys. Every Fire follows the same path: Begin
 * opens the event, Param adds the values, and the base class's Fire sends them to the analytics
 * service. The strings are what the adapters receive, so renaming one changes the data that is
 * sent, not just the code.
 */
#include "app/analytics/Events.h"

// AnalyticsEventsInstaller takes the events it binds from the registry, so a new event class needs
// its line here too.
PLATFORM_REGISTER(Varrow::Tindle::Activities::Events::ActivityStartEvent)
PLATFORM_REGISTER(Varrow::Tindle::Activities::Events::ActivityCompleteEvent)
PLATFORM_REGISTER(Varrow::Tindle::Activities::Events::SandboxEndEvent)
PLATFORM_REGISTER(Varrow::Tindle::Activities::Events::PhysicsEndEvent)
PLATFORM_REGISTER(Varrow::Tindle::Sessioning::Events::SessionStartEvent)
PLATFORM_REGISTER(Varrow::Tindle::Sessioning::Events::LoadCompleteAnalyticEvent)
PLATFORM_REGISTER(Varrow::Tindle::Sessioning::Events::ScreenViewAnalyticEvent)
PLATFORM_REGISTER(Varrow::Tindle::Authentication::Events::SignInStartEvent)
PLATFORM_REGISTER(Varrow::Tindle::Authentication::Events::SignInCompleteEvent)
PLATFORM_REGISTER(Varrow::Tindle::Authentication::Events::SignUpStartEvent)
PLATFORM_REGISTER(Varrow::Tindle::Authentication::Events::SignUpCompleteEvent)

namespace Varrow::Tindle::Activities::Events {

void ActivityStartEvent::Fire(const std::string& type, const std::string& theme, float loadingTime,
                              DateTime activityStart) {
    Begin("activity_start");
    Param("type", type);
    Param("theme", theme);
    Param("loading_time", loadingTime);
    Param("activity_start", activityStart);
    // The base must be named, because this class's own Fire hides the one without parameters.
    AnalyticEvent::Fire();
}

void ActivityCompleteEvent::Fire(const std::string& type, const std::string& theme, DateTime activityStart,
                                 int32_t rounds) {
    Begin("activity_complete");
    Param("type", type);
    Param("theme", theme);
    // Score and completed are constants here; no argument feeds them. What differs between two
    // completions is the type, the theme, the start time and the rounds.
    Param("score", 0);
    Param("completed", true);
    // The same key as in activity_start, so that a completion can be paired with its start.
    Param("activity_start", activityStart);
    Param("rounds", rounds);
    AnalyticEvent::Fire();
}

void SandboxEndEvent::Fire(const std::string& theme, int32_t stickersPlaced, int32_t totalStickers) {
    Begin("sandbox_end");
    Param("theme", theme);
    // With 3 stickers placed out of 10, stickers_placed is 3 and stickers is 10. Both arguments
    // are integers, so swapping them would still compile.
    Param("stickers_placed", stickersPlaced);
    Param("stickers", totalStickers);
    AnalyticEvent::Fire();
}

void PhysicsEndEvent::Fire(const std::string& theme) {
    Begin("physics_end");
    Param("theme", theme);
    AnalyticEvent::Fire();
}

}  // namespace Varrow::Tindle::Activities::Events

namespace Varrow::Tindle::Sessioning::Events {

void SessionStartEvent::Fire(const Session& session) {
    Begin("session_start");
    // All fields are sent, even those the caller left at their defaults.
    Param("split_group", session.splitGroup);
    Param("execution_start_time", session.executionStartTime);
    Param("device_model", session.deviceModel);
    Param("device_type", session.deviceType);
    Param("device_memory", session.deviceMemory);
    // The screen's size is split into two parameters, so 1920 by 1080 gives a device_width of 1920
    // and a device_height of 1080.
    Param("device_width", session.screen.x);
    Param("device_height", session.screen.y);
    Param("device_os", session.operatingSystem);
    Param("device_tz", session.timeZone);
    Param("store", session.store);
    Param("language", session.language);
    AnalyticEvent::Fire();
}

void LoadCompleteAnalyticEvent::Fire(float loadTime, const std::string& activity, const std::string& theme) {
    Begin("load_complete");
    Param("load_time", loadTime);
    Param("activity", activity);
    Param("theme", theme);
    AnalyticEvent::Fire();
}

void ScreenViewAnalyticEvent::Fire(const std::string& name, int32_t screenViewCount,
                                   const std::string& triggeredBy) {
    Begin("screen_view");
    Param("name", name);
    // The count comes from the caller. ScreenViewCounterService passes the visits to this screen
    // so far, the present one included.
    Param("screen_view_count", screenViewCount);
    Param("triggered_by", triggeredBy);
    AnalyticEvent::Fire();
}

}  // namespace Varrow::Tindle::Sessioning::Events

namespace Varrow::Tindle::Authentication::Events {

void SignInStartEvent::Fire() {
    Begin("signin_start");
    // Without the base's name this would call itself without end, since both functions take no
    // arguments.
    AnalyticEvent::Fire();
}

void SignInCompleteEvent::Fire(int32_t account, const std::string& reason, const std::string& result) {
    Begin("signin_complete");
    Param("account", account);
    // Reason comes before result in the signature as well. Both are strings, so the compiler does
    // not notice when a caller swaps them.
    Param("reason", reason);
    Param("result", result);
    AnalyticEvent::Fire();
}

void SignUpStartEvent::Fire() {
    Begin("signup_start");
    // As in signin_start, the qualified name keeps this from calling itself.
    AnalyticEvent::Fire();
}

void SignUpCompleteEvent::Fire(int32_t account, const std::string& reason, const std::string& result) {
    Begin("signup_complete");
    Param("account", account);
    Param("reason", reason);
    Param("result", result);
    AnalyticEvent::Fire();
}

}  // namespace Varrow::Tindle::Authentication::Events
