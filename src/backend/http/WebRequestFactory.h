/*
 * Keeps one request and its response side by side and creates such pairs through a factory.
 * Setters write into the request and matter only until it is sent. Getters read the response, so
 * they belong after SendWebRequest has finished.
 */
#pragma once

#include "backend/http/IWebRequest.h"
#include "platform/web/HttpClient.h"

namespace Fenn::Networking {

// Over the app's HTTP client.
class WebRequestWrapper : public IWebRequest, public Living {
public:
    WebRequestWrapper(std::string url, std::string method);

    void SetUploadData(std::string bytes) override { request.body = std::move(bytes); }
    // Appends without looking for an earlier entry, so setting the same name twice leaves two
    // entries.
    void SetRequestHeader(const std::string& name, const std::string& value) override {
        request.headers.emplace_back(name, value);
    }
    void SetHoldsTokens(bool holdsTokens) override { request.holdsTokens = holdsTokens; }
    Task<> SendWebRequest() override;

    bool IsHttpError() const override { return !response.IsSuccess(); }
    // Status 0 is taken as no HTTP answer at all, since real status codes have three digits.
    bool IsConnectionError() const override { return response.status == 0; }
    const std::string& ResponseText() const override { return response.body; }
    int ResponseCode() const override { return response.status; }
    const std::string& Error() const override { return response.error; }

private:
    HttpRequest request;
    HttpResponse response;
};

class WebRequestFactory : public IWebRequestFactory {
public:
    std::shared_ptr<IWebRequest> CreateRequest(std::optional<std::string> body, std::string url,
                                               const TextDictionary& headers, ApiHttpMethod method) override;
};

}  // namespace Fenn::Networking
