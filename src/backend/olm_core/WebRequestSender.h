/*
 * Joins making and sending a request into one call, with a new request from the factory each time.
 */
#pragma once

#include "backend/olm_core/IWebRequest.h"

namespace Olm_Core::Networking {

class WebRequestSender : public IWebRequestSender {
public:
    explicit WebRequestSender(Ref<IWebRequestFactory> webRequestFactory)
        : _webRequestFactory(std::move(webRequestFactory)) {}

    Task<std::shared_ptr<IWebResponse>> Send(std::string url, HttpMethod method,
                                             std::optional<std::string> body, TextDictionary headers,
                                             bool holdsTokens, CancellationToken token) override {
        // No coroutine: the task is handed on as it is, so an error in making the request is
        // thrown at the call and not at the await.
        return _webRequestFactory
            ->CreateRequest(std::move(url), method, std::move(body), headers, holdsTokens)
            ->SendWebRequest(std::move(token));
    }

private:
    Ref<IWebRequestFactory> _webRequestFactory;
};

}  // namespace Olm_Core::Networking
