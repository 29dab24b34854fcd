#pragma once

#include <string>

#include "core/values/StringExtensions.h"

namespace Olm_Core::EnvCore::Networking {

struct ApiRequest {
    std::string Url;            // complete
    bool IsAuthorized = false;  // carries the access token
    Fenn::Foundation::TextDictionary Headers = {{"Content-Type", "application/json"}};
    bool HoldsTokens = false;  // see `HttpRequest`
};

//     GetRequest{{.Url = url, .IsAuthorized = true}, {{"gameVersion", "1.0.0"}}}
struct GetRequest : ApiRequest {
    Fenn::Foundation::TextDictionary Parameters;

    // The address with the parameters in its query. One that is there already, in any letter case, gets the
    // new value in its place. An address that names no server stays as it is.
    std::string BuildQueryString() const;
};

//     BodyRequest{{url}, UpdateAccountRequestDto{.Name = "Pip"}}
template <class T>
struct BodyRequest : ApiRequest {
    T Body;
};

}  // namespace Olm_Core::EnvCore::Networking
