/*
 * Sends a request until it succeeds, fails for good or has used up its waiting time. Transient
 * failures are repeated after growing waits; a refused access token is replaced once and the call
 * repeated at once. Every other failure becomes a typed error and ends the call. The state of the
 * retries lives in the running call, so calls do not share their waits.
 */
#include "backend/http/WebRequestDataSender.h"

#include <algorithm>

#include <fmt/format.h>

#include "backend/http/HttpErrors.h"
#include "backend/http/NetworkSettings.h"
#include "backend/http/Url.h"
#include "backend/http/WebRequestFactory.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"

namespace Fenn::Networking {

// Only these are worth a wait. As 500 is among them, SendData reports a lasting 500 as exhausted
// attempts, and the InternalServerError made for it is only logged.
static bool IsTransientError(int code) {
    return code == 408 || code == 500 || code == 502 || code == 503 || code == 504;
}

// The connection is checked first, since without an answer there is no status to go by. A success
// other than 200 is an error too: 201 ends up in the default case.
static std::exception_ptr ErrorOf(const IWebRequest& request) {
    const std::string& text = request.ResponseText();
    if (request.IsConnectionError()) return std::make_exception_ptr(ConnectionError(request.Error()));
    switch (const int code = request.ResponseCode()) {
        case 204:
            return std::make_exception_ptr(NoContentError(text));
        case 400:
            return std::make_exception_ptr(BadRequestError(text));
        case 401:
            return std::make_exception_ptr(UnauthorizedError(text));
        case 403:
            return std::make_exception_ptr(ForbiddenError(text));
        case 404:
            return std::make_exception_ptr(NotFoundError(text));
        case 500:
            return std::make_exception_ptr(InternalServerError(text));
        default:
            return std::make_exception_ptr(HttpError(code, fmt::format("HTTP Error: {}", code), text));
    }
}

// A null factory means the ordinary one, and an initial delay of zero or less the default. The
// maximum is taken as given, because zero has a meaning of its own there.
WebRequestDataSender::WebRequestDataSender(std::shared_ptr<IWebRequestFactory> factory,
                                           float initialRetryDelay, float maxRetryDelay)
    : webRequestFactory(factory ? std::move(factory) : std::make_shared<WebRequestFactory>()),
      initialRetryDelay(initialRetryDelay > 0 ? initialRetryDelay : NetworkSettings::defaultRetryDelay),
      maxRetryDelay(maxRetryDelay) {}

Task<std::string> WebRequestDataSender::SendData(std::optional<std::string> body, std::string url,
                                                 TextDictionary headers, ApiHttpMethod method,
                                                 Authority authority) {
    // Checked before the loop, so a bad address costs no attempt and no wait.
    if (!Url::Parse(url)) throw ConnectionError("There is no server at this address");

    const auto service = authorizationHeaderService;
    // Allows one refresh for the whole call, and none when the caller brought other credentials or
    // there is no service.
    bool mayRefresh = authority == Authority::AccessToken && service && service->ShouldTryRefresh();
    const std::string* const given = headers.Find("Authorization");
    const std::string authorization = given ? *given : mayRefresh ? service->GetAuthorizationHeader() : "";

    int attempts = 0;
    // With a first wait of 2 and a maximum of 32 the waits are 2, 4, 8, 16 and 2 seconds; then the
    // total is 32 and the loop ends.
    Waits waits{.next = initialRetryDelay};
    while (waits.total < maxRetryDelay) {
        // A web request is sent once, so each round needs a new one. Body, address and headers are
        // passed without being moved from, as the next round may need them again.
        const auto request = webRequestFactory->CreateRequest(body, url, headers, method);
        request->SetHoldsTokens(authority == Authority::SignIn);
        co_await request->SendWebRequest();
        const int code = request->ResponseCode();
        if (!request->IsHttpError() && code == 200) co_return request->ResponseText();

        const std::exception_ptr error = ErrorOf(*request);
        Log::Info(fmt::format("ex: {}", Caught(error)->what()));
        if (IsTransientError(code)) {
            waits = co_await HandleTransientError(waits);
            ++attempts;
        } else if (code == 401 && std::exchange(mayRefresh, false)) {
            // The exchange has just used up the refresh, so a second 401 is thrown to the caller.
            // This round adds nothing to the waits or the attempts.
            headers["Authorization"] = co_await HandleAuthError(authorization);
        } else {
            std::rethrow_exception(error);
        }
    }
    // The number covers transient failures only.
    throw RetryAttemptsExhaustedException(fmt::format("All retry attempts failed. Attempt {}", attempts));
}

Task<WebRequestDataSender::Waits> WebRequestDataSender::HandleTransientError(Waits waits) {
    Log::Info(fmt::format("Transient error occurred. Retrying after {} seconds...", waits.next));
    co_await Delay(waits.next);
    waits.total += waits.next;
    // Doubles the wait but caps it at what is left: after 30 of 32 seconds the next one is 2 and
    // not 32. It relies on the total having been raised first.
    waits.next = std::min(2 * waits.next, maxRetryDelay - waits.total);
    co_return waits;
}

// The authorization may have been replaced while the call was on its way; then the present one will do.
Task<std::string> WebRequestDataSender::HandleAuthError(std::string refusedHeader) {
    CaughtError failure;
    try {
        const std::string present = authorizationHeaderService->GetAuthorizationHeader();
        if (!present.empty() && present != refusedHeader) co_return present;
        co_return co_await authorizationHeaderService->RefreshAndGetAuthorizationHeader();
    } catch (...) {
        // Whatever went wrong is kept as the cause, so the caller sees a failed refresh as a 401
        // and can still find the reason.
        failure = Caught();
    }
    Log::Error(fmt::format("Failed to refresh authorization header: {}", failure->what()));
    throw UnauthorizedError(failure);
}

}  // namespace Fenn::Networking
