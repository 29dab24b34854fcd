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
    platform::Task<TResponse> Get(GetRequest request) {
        return Decode<TResponse>(SendQuery(ApiHttpMethod::GET, std::move(request)));
    }
    template <class TResponse, class TRequest>
    platform::Task<TResponse> Post(BodyRequest<TRequest> request) {
        return Decode<TResponse>(SendRecord(ApiHttpMethod::POST, std::move(request)));
    }
    template <class TResponse, class TRequest>
    platform::Task<TResponse> Put(BodyRequest<TRequest> request) {
        return Decode<TResponse>(SendRecord(ApiHttpMethod::PUT, std::move(request)));
    }
    template <class TResponse, class TRequest>
    platform::Task<TResponse> Patch(BodyRequest<TRequest> request) {
        return Decode<TResponse>(SendRecord(ApiHttpMethod::PATCH, std::move(request)));
    }
    template <class TResponse>
    platform::Task<TResponse> Delete(GetRequest request) {
        return Decode<TResponse>(SendQuery(ApiHttpMethod::DELETE, std::move(request)));
    }

protected:
    // A record of any type.
    struct AnyRecord {
        std::shared_ptr<const void> value;
        const platform::ValueForm* form;
    };

    // Both give the text of the answer.
    virtual platform::Task<std::string> SendQuery(ApiHttpMethod method, GetRequest request) = 0;
    virtual platform::Task<std::string> SendRequestAsync(ApiHttpMethod method, ApiRequest request,
                                                         AnyRecord body) = 0;

private:
    template <class TRequest>
    platform::Task<std::string> SendRecord(ApiHttpMethod method, BodyRequest<TRequest> request) {
        AnyRecord body{std::make_shared<TRequest>(std::move(request.Body)), &platform::FormOf<TRequest>()};
        return SendRequestAsync(method, std::move(request), std::move(body));
    }

    template <class TResponse>
    static platform::Task<TResponse> Decode(platform::Task<std::string> answer) {
        const std::string text = co_await std::move(answer);
        TResponse response{};
        ReadAnswer(text, &response, platform::FormOf<TResponse>());
        co_return response;
    }
    static void ReadAnswer(const std::string& text, void* response, const platform::ValueForm& form);
};

}  // namespace Fenn::Networking
