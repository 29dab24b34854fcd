/*
 * Declares the app's analytics events, grouped by activities, sessions and authentication. Each
 * class hides the protected three-step protocol of AnalyticEvent behind one typed Fire, so callers
 * can neither forget a parameter nor leave an event half told. An event object holds state only
 * while its Fire runs and can be fired again afterwards.
 */
#pragma once

#include "app/analytics/AnalyticEvent.h"

// What the app tells of itself. Each event has one way to fire it, with its parameters in their order.

namespace Varrow::Tindle::Activities::Events {

class ActivityStartEvent : public Analytics::AnalyticEvent {
public:
    // loadingTime is in seconds and covers the time before play; activityStart is the moment play
    // was reported.
    void Fire(const std::string& type, const std::string& theme, float loadingTime, DateTime activityStart);

private:
    BOOST_DESCRIBE_CLASS(ActivityStartEvent, (AnalyticEvent), (), (), ())
};

class ActivityCompleteEvent : public Analytics::AnalyticEvent {
public:
    // Pass the activityStart that went out with the start event, or the two can't be matched.
    void Fire(const std::string& type, const std::string& theme, DateTime activityStart, int32_t rounds);

private:
    BOOST_DESCRIBE_CLASS(ActivityCompleteEvent, (AnalyticEvent), (), (), ())
};

class SandboxEndEvent : public Analytics::AnalyticEvent {
public:
    // Both counts go out as they are; no share is worked out here.
    void Fire(const std::string& theme, int32_t stickersPlaced, int32_t totalStickers);

private:
    BOOST_DESCRIBE_CLASS(SandboxEndEvent, (AnalyticEvent), (), (), ())
};

class PhysicsEndEvent : public Analytics::AnalyticEvent {
public:
    void Fire(const std::string& theme);

private:
    BOOST_DESCRIBE_CLASS(PhysicsEndEvent, (AnalyticEvent), (), (), ())
};

}  // namespace Varrow::Tindle::Activities::Events

namespace Varrow::Tindle::Sessioning::Events {

class SessionStartEvent : public Analytics::AnalyticEvent {
public:
    // Gathers the values in named fields, as eleven arguments in a row would be easy to mix up.
    // Numbers start at 0 and strings empty, and Fire sends them like that if they are not set.
    struct Session {
        std::string splitGroup;
        DateTime executionStartTime;
        std::string deviceModel;
        std::string deviceType;
        int32_t deviceMemory = 0;  // megabytes
        Vector2Int screen;         // pixels
        std::string operatingSystem;
        // A fraction is possible: 5.5 stands for five and a half hours ahead, and a negative value
        // for a zone behind UTC.
        float timeZone = 0;  // hours ahead of UTC, without summer time
        std::string store;
        std::string language;
    };
    void Fire(const Session& session);

private:
    BOOST_DESCRIBE_CLASS(SessionStartEvent, (AnalyticEvent), (), (), ())
};

class LoadCompleteAnalyticEvent : public Analytics::AnalyticEvent {
public:
    void Fire(float loadTime, const std::string& activity, const std::string& theme);

private:
    BOOST_DESCRIBE_CLASS(LoadCompleteAnalyticEvent, (AnalyticEvent), (), (), ())
};

class ScreenViewAnalyticEvent : public Analytics::AnalyticEvent {
public:
    // screenViewCount belongs to the named screen, not to all screens together.
    void Fire(const std::string& name, int32_t screenViewCount, const std::string& triggeredBy);

private:
    BOOST_DESCRIBE_CLASS(ScreenViewAnalyticEvent, (AnalyticEvent), (), (), ())
};

}  // namespace Varrow::Tindle::Sessioning::Events

namespace Varrow::Tindle::Authentication::Events {

// Carries no parameters, only its event type.
class SignInStartEvent : public Analytics::AnalyticEvent {
public:
    void Fire();

private:
    BOOST_DESCRIBE_CLASS(SignInStartEvent, (AnalyticEvent), (), (), ())
};

class SignInCompleteEvent : public Analytics::AnalyticEvent {
public:
    void Fire(int32_t account, const std::string& reason, const std::string& result);

private:
    BOOST_DESCRIBE_CLASS(SignInCompleteEvent, (AnalyticEvent), (), (), ())
};

class SignUpStartEvent : public Analytics::AnalyticEvent {
public:
    void Fire();

private:
    BOOST_DESCRIBE_CLASS(SignUpStartEvent, (AnalyticEvent), (), (), ())
};

// Has the same parameters as SignInCompleteEvent and differs in its event type, signup_complete.
class SignUpCompleteEvent : public Analytics::AnalyticEvent {
public:
    void Fire(int32_t account, const std::string& reason, const std::string& result);

private:
    BOOST_DESCRIBE_CLASS(SignUpCompleteEvent, (AnalyticEvent), (), (), ())
};

}  // namespace Varrow::Tindle::Authentication::Events
