#pragma once

#include <concepts>
#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/description/Records.h"

namespace Fenn::Analytic {

// The names of the events, as they are sent.
enum class AnalyticEventType {
    session_start,
    signin_start,
    signin_complete,
    signup_start,
    signup_complete,
    activity_start,
    activity_complete,
    screen_view,
    registration_complete,
    registration_cancel,
    login,
    logout,
    user_add,
    user_delete,
    user_update,
    coloring_end,
    physics_end,
    puzzle_end,
    runner_end,
    sandbox_end,
    sort_end,
    soundboard_end,
    trace_end,
    theme_select,
    shapes_end,
    letters_end,
    numbers_end,
    track_end,
};
BOOST_DESCRIBE_ENUM(AnalyticEventType, session_start, signin_start, signin_complete, signup_start,
                    signup_complete, activity_start, activity_complete, screen_view, registration_complete,
                    registration_cancel, login, logout, user_add, user_delete, user_update, coloring_end,
                    physics_end, puzzle_end, runner_end, sandbox_end, sort_end, soundboard_end, trace_end,
                    theme_select, shapes_end, letters_end, numbers_end, track_end)

// A described record that says which event it is.
template <class T>
concept IAnalyticEvent = std::same_as<decltype(T::EventType), const AnalyticEventType>;

// Takes events and sends them by and by; nobody waits for that.
class IAnalyticService {
public:
    virtual ~IAnalyticService() = default;

    //     service->LogEvent(RunnerEndEvent{.Theme = "farm", .Collected = 3});
    template <IAnalyticEvent T>
    void LogEvent(const T& event, std::optional<DateTime> eventTime = {}) {
        LogRecord(T::EventType, WriteJsonOf(event), eventTime);
    }

protected:
    // The time is the present one unless it is given.
    virtual void LogRecord(AnalyticEventType type, std::string eventData,
                           std::optional<DateTime> eventTime) = 0;
};

}  // namespace Fenn::Analytic
