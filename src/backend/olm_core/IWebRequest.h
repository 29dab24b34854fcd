#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "backend/http/IDataSender.h"
#include "platform/base/Errors.h"
#include "platform/web/HttpClient.h"

namespace Olm_Core::Networking {

using Fenn::Foundation::TextDictionary;
using HttpMethod = Fenn::Networking::ApiHttpMethod;

// What came of a request.
class IWebResponse {
public:
    virtual ~IWebResponse() = default;
    virtual const std::string& Url() const = 0;
    virtual HttpMethod Method() const = 0;
    virtual const std::string& Text() const = 0;
    virtual int64_t Code() const = 0;  // 0 without an answer
    virtual const std::string& Error() const = 0;
    virtual bool IsSuccess() const = 0;  // every status from 200 to 299
    virtual const HttpHeaders& Headers() const = 0;

    // None for a success, else exactly one, of HttpErrors.h or a plain one.
    virtual const std::vector<CaughtError>& Errors() const = 0;
};

// One request, sent once. Only a cancellation ends it without a response.
class IWebRequest {
public:
    virtual ~IWebRequest() = default;
    virtual Task<std::shared_ptr<IWebResponse>> SendWebRequest(CancellationToken token) = 0;
};

class IWebRequestFactory {
public:
    virtual ~IWebRequestFactory() = default;
    virtual std::shared_ptr<IWebRequest> CreateRequest(std::string url, HttpMethod method,
                                                       std::optional<std::string> body,
                                                       const TextDictionary& headers, bool holdsTokens) = 0;
};

// `holdsTokens` is that of `HttpRequest`. Sends as it is told, without repeats or headers of its own.
class IWebRequestSender {
public:
    virtual ~IWebRequestSender() = default;
    virtual Task<std::shared_ptr<IWebResponse>> Send(std::string url, HttpMethod method,
                                                     std::optional<std::string> body, TextDictionary headers,
                                                     bool holdsTokens, CancellationToken token) = 0;
};

}  // namespace Olm_Core::Networking
