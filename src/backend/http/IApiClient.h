#pragma once

#include <memory>

#include "backend/http/ApiRequest.h"
#include "platform/description/Forms.h"

namespace Fenn::Networking {

// Records out, records back, as JSON. Both are checked against the marks of their types: a faulty body is an
// `ArgumentError` and is never sent. All other errors are those of the data sender, or tell what is wrong
// with the answer.
//
//     std::vector<FullUserInfo> users = co_await client->Get<std::vector<FullUserInfo>>({{url, headers}});
//
// Only what can hold nothing (`std::optional<std::string>`) may come back empty.
class IApiClient {
public:
    virtual ~IApiClient() = default;

    template <class TResponse>
    Task<TResponse> Get(GetRequest request) {
        return Decode<TResponse>(SendQuery(ApiHttpMethod::GET, std::move(request)));
    }
    template <class TResponse, class TRequest>
    Task<TResponse> Post(BodyRequest<TRequest> request) {
        return Decode<TResponse>(SendRecord(ApiHttpMethod::POST, std::move(request)));
    }
    template <class TResponse, class TRequest>
    Task<TResponse> Put(BodyRequest<TRequest> request) {
        return Decode<TResponse>(SendRecord(ApiHttpMethod::PUT, std::move(request)));
    }
    template <class TResponse, class TRequest>
    Task<TResponse> Patch(BodyRequest<TRequest> request) {
        return Decode<TResponse>(SendRecord(ApiHttpMethod::PATCH, std::move(request)));
    }
    template <class TResponse>
    Task<TResponse> Delete(GetRequest request) {
        return Decode<TResponse>(SendQuery(ApiHttpMethod::DELETE, std::move(request)));
    }

protected:
    // A record of any type.
    struct AnyRecord {
        std::shared_ptr<const void> value;
        const ValueForm* form;
    };

    // Both give the text of the answer.
    virtual Task<std::string> SendQuery(ApiHttpMethod method, GetRequest request) = 0;
    virtual Task<std::string> SendRequestAsync(ApiHttpMethod method, ApiRequest request, AnyRecord body) = 0;

private:
    template <class TRequest>
    Task<std::string> SendRecord(ApiHttpMethod method, BodyRequest<TRequest> request) {
        AnyRecord body{std::make_shared<TRequest>(std::move(request.Body)), &FormOf<TRequest>()};
        return SendRequestAsync(method, std::move(request), std::move(body));
    }

    template <class TResponse>
    static Task<TResponse> Decode(Task<std::string> answer) {
        const std::string text = co_await std::move(answer);
        TResponse response{};
        ReadAnswer(text, &response, FormOf<TResponse>());
        co_return response;
    }
    static void ReadAnswer(const std::string& text, void* response, const ValueForm& form);
};

}  // namespace Fenn::Networking
