/*
 * Lets callers make typed API calls while implementations deal with a single untyped one. The
 * public templates pack method, request, body and the wanted answer form into an ApiCall and pass
 * it to the virtual Send. Typed then awaits the untyped answer and turns it back into the type
 * that was asked for. Templates cannot be virtual, which is why the types have to come off before
 * Send and go back on after it.
 */
#pragma once

#include <optional>

#include "backend/newer/ApiRequest.h"
#include "backend/newer/IWebRequest.h"
#include "core/results/Result.h"
#include "platform/description/Forms.h"

namespace Olm_Core::EnvCore::Networking {

using Utils::ResultOptionTool::Result;

// A call with types taken off.
struct ApiCall {
    // The form must describe the very type that the value points to, as the pointer itself no
    // longer tells. The shared pointer still destroys the value as its original type.
    struct Body {
        std::shared_ptr<const void> value;
        // Not owned; what it points to has to outlive the call.
        const platform::ValueForm* form;
    };

    Olm_Core::Networking::HttpMethod method;
    ApiRequest request;
    // Absent for GET and DELETE, present for the other three.
    std::optional<Body> body;
    const platform::ValueForm* answer;
};

// Records out, records back, as JSON; an answer that is asked for as text comes as it is. Every failure is a
// failed result, and only a cancellation is thrown.
//
//     Result<AccountModelDto> account = co_await service->Get<AccountModelDto>({{.Url = url, .IsAuthorized =
//     true}});
class IApiService {
public:
    virtual ~IApiService() = default;

    // The answer type cannot be deduced and must be named, as in Get<AccountModelDto>.
    template <class TResponse>
    platform::Task<Result<TResponse>> Get(GetRequest request, platform::CancellationToken token = {}) {
        return SendQuery<TResponse>(HttpMethod::GET, std::move(request), std::move(token));
    }
    // Only TResponse needs naming here; TRequest follows from the body passed in.
    template <class TResponse, class TRequest>
    platform::Task<Result<TResponse>> Post(BodyRequest<TRequest> request,
                                           platform::CancellationToken token = {}) {
        return SendRecord<TResponse>(HttpMethod::POST, std::move(request), std::move(token));
    }
    template <class TResponse, class TRequest>
    platform::Task<Result<TResponse>> Put(BodyRequest<TRequest> request,
                                          platform::CancellationToken token = {}) {
        return SendRecord<TResponse>(HttpMethod::PUT, std::move(request), std::move(token));
    }
    template <class TResponse, class TRequest>
    platform::Task<Result<TResponse>> Patch(BodyRequest<TRequest> request,
                                            platform::CancellationToken token = {}) {
        return SendRecord<TResponse>(HttpMethod::PATCH, std::move(request), std::move(token));
    }
    // Takes a GetRequest, like Get, so its parameters go into the address and there is no body.
    template <class TResponse>
    platform::Task<Result<TResponse>> Delete(GetRequest request, platform::CancellationToken token = {}) {
        return SendQuery<TResponse>(HttpMethod::DELETE, std::move(request), std::move(token));
    }

protected:
    // Gives a value of the call's answer form.
    virtual platform::Task<Result<std::shared_ptr<void>>> Send(ApiCall call,
                                                               platform::CancellationToken token) = 0;

private:
    using HttpMethod = Olm_Core::Networking::HttpMethod;

    template <class TResponse>
    platform::Task<Result<TResponse>> SendQuery(HttpMethod method, GetRequest request,
                                                platform::CancellationToken token) {
        // Done before the request is moved into the call, because ApiCall carries a plain
        // ApiRequest and Send would have no other place to find the query.
        request.Url = request.BuildQueryString();
        return Typed<TResponse>(
            Send({method, std::move(request), {}, &platform::FormOf<TResponse>()}, std::move(token)));
    }
    template <class TResponse, class TRequest>
    platform::Task<Result<TResponse>> SendRecord(HttpMethod method, BodyRequest<TRequest> request,
                                                 platform::CancellationToken token) {
        // The body moves into shared ownership before the rest of the request is passed on, so it
        // stays alive for as long as the call holds it, even over repeated sends.
        ApiCall::Body body{std::make_shared<TRequest>(std::move(request.Body)),
                           &platform::FormOf<TRequest>()};
        return Typed<TResponse>(Send(
            {method, std::move(request), std::move(body), &platform::FormOf<TResponse>()}, std::move(token)));
    }

    // Static and given the task by value, so it depends on no member of the service while it
    // waits.
    template <class TResponse>
    static platform::Task<Result<TResponse>> Typed(platform::Task<Result<std::shared_ptr<void>>> task) {
        const Result<std::shared_ptr<void>> answer = co_await std::move(task);
        // Must come before the cast: a failed answer has no value to take, and its errors pass on
        // unchanged.
        if (answer.IsFailed()) co_return answer.Errors();
        // The cast relies on Send having made a value of the form it was given, and on the pointer
        // not being null. For Get<AccountModelDto> that form is AccountModelDto's, so the cast
        // goes back to the same type. The value is moved out, so Send must not hand over an object
        // that it still uses elsewhere.
        co_return std::move(*static_cast<TResponse*>(answer.Value().get()));
    }
};

}  // namespace Olm_Core::EnvCore::Networking
