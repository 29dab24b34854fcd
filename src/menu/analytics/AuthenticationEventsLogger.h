#pragma once

#include "app/analytics/Events.h"
#include "backend/auth/IGamingServicesFactory.h"

namespace Varrow::Tindle {

// Reports how a visit to the sign-in page has ended.
class AuthenticationEventsLogger {
public:
    AuthenticationEventsLogger(Ref<Authentication::Events::SignInStartEvent> signInStart,
                               Ref<Authentication::Events::SignInCompleteEvent> signInComplete,
                               Ref<Authentication::Events::SignUpStartEvent> signUpStart,
                               Ref<Authentication::Events::SignUpCompleteEvent> signUpComplete)
        : _signInStart(std::move(signInStart)),
          _signInComplete(std::move(signInComplete)),
          _signUpStart(std::move(signUpStart)),
          _signUpComplete(std::move(signUpComplete)) {}

    void OnAuthPageOpened() { openAuthTime = The<Clock>().UtcNow(); }
    void OnAuthorized(const Fenn::GamingService::UserAuthorizationData& data);

private:
    Ref<Authentication::Events::SignInStartEvent> _signInStart;
    Ref<Authentication::Events::SignInCompleteEvent> _signInComplete;
    Ref<Authentication::Events::SignUpStartEvent> _signUpStart;
    Ref<Authentication::Events::SignUpCompleteEvent> _signUpComplete;
    std::optional<DateTime> openAuthTime;
};

}  // namespace Varrow::Tindle
