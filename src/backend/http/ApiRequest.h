#pragma once

#include "backend/http/IDataSender.h"

namespace Fenn::Networking {

struct ApiRequest {
    std::string Url;  // complete
    TextDictionary Headers;
    Authority AuthorizedBy = Authority::AccessToken;

    static TextDictionary GetContentTypeHeader();
    static TextDictionary GetCommonHeaders(const std::string& bearerToken);
    static std::string GetBearerHeaderString(const std::string& bearerToken) {
        return "Bearer " + bearerToken;
    }
};

//     GetRequest{{url, ApiRequest::GetContentTypeHeader()}, {{"gameVersion", "1.0.1"}}}
struct GetRequest : ApiRequest {
    TextDictionary Parameters;

    // The address with the parameters in its query. One that is there already, in any letter case, gets the
    // new value in its place. An address that names no server stays as it is.
    std::string BuildQueryString() const;
};

//     BodyRequest<CreateUserRequestDto>{{url, headers}, {.Name = "Player"}}
template <class T>
struct BodyRequest : ApiRequest {
    T Body;
};

}  // namespace Fenn::Networking
