#include "menu/analytics/AuthenticationEventsLogger.h"

namespace Varrow::Tindle {

void AuthenticationEventsLogger::OnAuthorized(const Fenn::GamingService::UserAuthorizationData& data) {
    const auto report = [&](auto& start, auto& complete) {
        start->Fire();
        complete->Fire(data.AccountId, "", "success");
    };
    using enum Fenn::GamingService::UserAuthorizationAction;
    switch (data.Action) {
        case Unknown:
            return Log::Info("unknown AuthorizationUserAction");
        case SignIn:
            return report(_signInStart, _signInComplete);
        case SignUp:
            return report(_signUpStart, _signUpComplete);
    }
}

}  // namespace Varrow::Tindle
