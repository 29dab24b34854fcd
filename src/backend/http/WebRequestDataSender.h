#pragma once

#include "backend/http/IWebRequest.h"

namespace Fenn::Networking {

// Waits, twice as long each time, while a server is out of order, and once replaces an authorization that was
// refused. An address that names no server is a connection error at once, before anything else is done.
class WebRequestDataSender : public IDataSender, public Living {
public:
    // Without a factory, requests go out through the app's HTTP client. Delays are in seconds of game time,
    // as `NetworkSettings` has them.
    WebRequestDataSender(std::shared_ptr<IWebRequestFactory> webRequestFactory, float initialRetryDelay,
                         float maxRetryDelay);

    void SetAuthorizationHeaderService(Ref<IAuthorizationHeaderService> service) override {
        authorizationHeaderService = std::move(service);
    }
    Task<std::string> SendData(std::optional<std::string> body, std::string url, TextDictionary headers,
                               ApiHttpMethod method, Authority authority) override;

private:
    struct Waits {
        float next;
        float total = 0;
    };

    Task<Waits> HandleTransientError(Waits waits);
    Task<std::string> HandleAuthError(std::string refusedHeader);

    Ref<IAuthorizationHeaderService> authorizationHeaderService;
    std::shared_ptr<IWebRequestFactory> webRequestFactory;
    float initialRetryDelay;
    float maxRetryDelay;
};

}  // namespace Fenn::Networking
