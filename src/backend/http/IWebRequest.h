#pragma once

#include <memory>

#include "backend/http/IDataSender.h"

namespace Fenn::Networking {

// One request, sent once.
class IWebRequest {
public:
    virtual ~IWebRequest() = default;

    virtual void SetUploadData(std::string bytes) = 0;
    virtual void SetRequestHeader(const std::string& name, const std::string& value) = 0;
    virtual void SetHoldsTokens(bool holdsTokens) = 0;  // see `HttpRequest`
    virtual Task<> SendWebRequest() = 0;                // completes however the exchange ends

    virtual bool IsHttpError() const = 0;        // no answer, or one that is no success
    virtual bool IsConnectionError() const = 0;  // no answer
    virtual const std::string& ResponseText() const = 0;
    virtual int ResponseCode() const = 0;  // 0 without an answer
    virtual const std::string& Error() const = 0;
};

class IWebRequestFactory {
public:
    virtual ~IWebRequestFactory() = default;
    virtual std::shared_ptr<IWebRequest> CreateRequest(std::optional<std::string> body, std::string url,
                                                       const TextDictionary& headers,
                                                       ApiHttpMethod method) = 0;
};

}  // namespace Fenn::Networking
