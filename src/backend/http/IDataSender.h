#pragma once

#include <optional>
#include <string>

#include "core/values/StringExtensions.h"
#include "platform/base/Ref.h"
#include "platform/tasks/Task.h"

namespace Fenn::Networking {

using Foundation::TextDictionary;

enum class ApiHttpMethod { GET, POST, PUT, PATCH, DELETE };

// What a call is let in by.
enum class Authority {
    AccessToken,     // once it is refused, it is replaced and the call repeated
    OwnCredentials,  // a refusal is final
    SignIn,          // the same, and the call is about tokens: see `HttpRequest::holdsTokens`
};

// Where new authorization comes from.
class IAuthorizationHeaderService {
public:
    virtual ~IAuthorizationHeaderService() = default;

    // "Bearer …", complete. Whoever asks while a refresh is under way shares its outcome.
    virtual Task<std::string> RefreshAndGetAuthorizationHeader() = 0;
    virtual bool ShouldTryRefresh() const = 0;

    // The present one, or an empty text without an access token.
    virtual std::string GetAuthorizationHeader() const = 0;
};

// Sends one request and gives the text of the answer. Only status 200 is a success; all else ends the task
// with one of the errors of HttpErrors.h.
class IDataSender {
public:
    virtual ~IDataSender() = default;

    // For calls that start from now on. The service is not kept alive.
    virtual void SetAuthorizationHeaderService(Ref<IAuthorizationHeaderService> service) = 0;

    // GET and DELETE never carry a body.
    virtual Task<std::string> SendData(std::optional<std::string> body, std::string url,
                                       TextDictionary headers, ApiHttpMethod method, Authority authority) = 0;
};

}  // namespace Fenn::Networking
