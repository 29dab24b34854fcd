#pragma once

#include <optional>

#include "backend/olm_core/ApiRequest.h"
#include "backend/olm_core/IWebRequest.h"
#include "core/results/Result.h"
#include "platform/description/Forms.h"

namespace Olm_Core::EnvCore::Networking {

using Utils::ResultOptionTool::Result;

// A call with types taken off.
struct ApiCall {
    struct Body {
        std::shared_ptr<const void> value;
        const ValueForm* form;
    };

    Olm_Core::Networking::HttpMethod method;
    ApiRequest request;
    std::optional<Body> body;
    const ValueForm* answer;
};

// Records out, records back, as JSON; an answer that is asked for as text comes as it is. Every failure is a
// failed result, and only a cancellation is thrown.
//
//     Result<AccountModelDto> account = co_await service->Get<AccountModelDto>({{.Url = url, .IsAuthorized =
//     true}});
class IApiService {
public:
    virtual ~IApiService() = default;

    template <class TResponse>
    Task<Result<TResponse>> Get(GetRequest request, CancellationToken token = {}) {
        return SendQuery<TResponse>(HttpMethod::GET, std::move(request), std::move(token));
    }
    template <class TResponse, class TRequest>
    Task<Result<TResponse>> Post(BodyRequest<TRequest> request, CancellationToken token = {}) {
        return SendRecord<TResponse>(HttpMethod::POST, std::move(request), std::move(token));
    }
    template <class TResponse, class TRequest>
    Task<Result<TResponse>> Put(BodyRequest<TRequest> request, CancellationToken token = {}) {
        return SendRecord<TResponse>(HttpMethod::PUT, std::move(request), std::move(token));
    }
    template <class TResponse, class TRequest>
    Task<Result<TResponse>> Patch(BodyRequest<TRequest> request, CancellationToken token = {}) {
        return SendRecord<TResponse>(HttpMethod::PATCH, std::move(request), std::move(token));
    }
    template <class TResponse>
    Task<Result<TResponse>> Delete(GetRequest request, CancellationToken token = {}) {
        return SendQuery<TResponse>(HttpMethod::DELETE, std::move(request), std::move(token));
    }

protected:
    // Gives a value of the call's answer form.
    virtual Task<Result<std::shared_ptr<void>>> Send(ApiCall call, CancellationToken token) = 0;

private:
    using HttpMethod = Olm_Core::Networking::HttpMethod;

    template <class TResponse>
    Task<Result<TResponse>> SendQuery(HttpMethod method, GetRequest request, CancellationToken token) {
        request.Url = request.BuildQueryString();
        return Typed<TResponse>(
            Send({method, std::move(request), {}, &FormOf<TResponse>()}, std::move(token)));
    }
    template <class TResponse, class TRequest>
    Task<Result<TResponse>> SendRecord(HttpMethod method, BodyRequest<TRequest> request,
                                       CancellationToken token) {
        ApiCall::Body body{std::make_shared<TRequest>(std::move(request.Body)), &FormOf<TRequest>()};
        return Typed<TResponse>(
            Send({method, std::move(request), std::move(body), &FormOf<TResponse>()}, std::move(token)));
    }

    template <class TResponse>
    static Task<Result<TResponse>> Typed(Task<Result<std::shared_ptr<void>>> task) {
        const Result<std::shared_ptr<void>> answer = co_await std::move(task);
        if (answer.IsFailed()) co_return answer.Errors();
        co_return std::move(*static_cast<TResponse*>(answer.Value().get()));
    }
};

}  // namespace Olm_Core::EnvCore::Networking
