/*
 * Turns the parts of a request into the HTTP client's own request, sends it and wraps the answer.
 * The constructor fills in all but the cancellation token, which comes with the send. The response
 * wrapper then sorts a failure by its status, so an unsuccessful status is carried in the response
 * as an error object and not thrown.
 */
#include "backend/olm_core/WebRequestFactory.h"

#include <array>

#include <fmt/format.h>

#include "backend/olm_core/HttpErrors.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::Networking::Senders {

static const char* NameOf(HttpMethod method) {
    // The method's number is the index, so this order must be that of the enum; a number past the
    // end makes at() throw.
    constexpr std::array names = {"GET", "POST", "PUT", "PATCH", "DELETE"};
    return names.at(size_t(method));
}

WebRequestWrapper::WebRequestWrapper(std::string url, HttpMethod method, std::optional<std::string> body,
                                     const TextDictionary& headers, bool holdsTokens)
    : method(method) {
    request.address = std::move(url);
    request.method = NameOf(method);
    // A body given with GET or DELETE is dropped without an error.
    const bool takesBody = method != HttpMethod::GET && method != HttpMethod::DELETE;
    if (takesBody) request.body = std::move(body);
    request.headers.assign(headers.begin(), headers.end());
    request.holdsTokens = holdsTokens;
}

Task<std::shared_ptr<IWebResponse>> WebRequestWrapper::SendWebRequest(CancellationToken token) {
    request.token = std::move(token);
    HttpResponse response = co_await The<HttpClient>().Send(request);
    // The address is copied, not moved, so the request stays whole after the send.
    co_return std::make_shared<WebResponseWrapper>(request.address, method, std::move(response));
}

static CaughtError ParseResponseError(const HttpResponse& response) {
    using namespace Errors;
    const auto cause = std::make_shared<platform::Error>(response.error);
    // The first group keeps its status in the error: 503 gives a TransientError that holds 503. A
    // status without a case, such as 501, becomes a plain error that tells it only in its text.
    switch (response.status) {
        case 408:
        case 500:
        case 502:
        case 503:
        case 504:
            return std::make_shared<TransientError>(response.status, response.error);
        case 0:
            return std::make_shared<CancellationError>("Request was cancelled");
        case 400:
            return std::make_shared<BadRequestError>(cause);
        case 401:
            return std::make_shared<UnauthorizedError>(cause);
        case 403:
            return std::make_shared<ForbiddenError>(cause);
        case 404:
            return std::make_shared<NotFoundError>(cause);
        default:
            return std::make_shared<platform::Error>(
                fmt::format("HTTP Error: {}, Message: {}", response.status, response.error));
    }
}

WebResponseWrapper::WebResponseWrapper(std::string url, HttpMethod method, HttpResponse given)
    : url(std::move(url)), method(method), response(std::move(given)) {
    // Reads the member, as `given` has been moved from by now.
    if (!response.IsSuccess()) _errors.push_back(ParseResponseError(response));
}

}  // namespace Olm_Core::Networking::Senders
