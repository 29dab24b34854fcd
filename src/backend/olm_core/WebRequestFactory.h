/*
 * Connects the request interfaces to the platform's HTTP types. The factory makes a wrapper around
 * a prepared HttpRequest, and sending that gives a response wrapper, which owns the HttpResponse
 * and answers from it. Its error is worked out once, on construction, so asking for it later costs
 * nothing.
 */
#pragma once

#include "backend/olm_core/IWebRequest.h"

namespace Olm_Core::Networking::Senders {

// Over the app's HTTP client.
class WebRequestWrapper : public IWebRequest, public Living {
public:
    WebRequestWrapper(std::string url, HttpMethod method, std::optional<std::string> body,
                      const TextDictionary& headers, bool holdsTokens);
    Task<std::shared_ptr<IWebResponse>> SendWebRequest(CancellationToken token) override;

private:
    // Kept beside the request, which has the method only as text, so that the response can give it
    // back as the enum.
    HttpMethod method;
    HttpRequest request;
};

class WebResponseWrapper : public IWebResponse {
public:
    WebResponseWrapper(std::string url, HttpMethod method, HttpResponse response);

    // The references given out here and below point into this object and are valid only as long as
    // it lives.
    const std::string& Url() const override { return url; }
    HttpMethod Method() const override { return method; }
    const std::string& Text() const override { return response.body; }
    int64_t Code() const override { return response.status; }
    const std::string& Error() const override { return response.error; }
    bool IsSuccess() const override { return response.IsSuccess(); }
    const HttpHeaders& Headers() const override { return response.headers; }
    const std::vector<CaughtError>& Errors() const override { return _errors; }

private:
    // The address that was asked for, not one read from the answer.
    std::string url;
    HttpMethod method;
    HttpResponse response;
    std::vector<CaughtError> _errors;
};

class WebRequestFactory : public IWebRequestFactory {
public:
    std::shared_ptr<IWebRequest> CreateRequest(std::string url, HttpMethod method,
                                               std::optional<std::string> body, const TextDictionary& headers,
                                               bool holdsTokens) override {
        return std::make_shared<WebRequestWrapper>(std::move(url), method, std::move(body), headers,
                                                   holdsTokens);
    }
};

}  // namespace Olm_Core::Networking::Senders
