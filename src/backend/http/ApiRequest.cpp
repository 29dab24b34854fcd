#include "backend/http/ApiRequest.h"

#include <algorithm>

#include "backend/http/Url.h"
#include "platform/base/Text.h"

namespace Fenn::Networking {

TextDictionary ApiRequest::GetContentTypeHeader() { return {{"Content-Type", "application/json"}}; }

TextDictionary ApiRequest::GetCommonHeaders(const std::string& bearerToken) {
    return {{"Content-Type", "application/json"}, {"Authorization", GetBearerHeaderString(bearerToken)}};
}

std::string GetRequest::BuildQueryString() const {
    const std::optional<Networking::Url> address = Networking::Url::Parse(Url);
    // The parameters are left out as well in this case.
    if (!address) return Url;

    // Decoded first, because everything is encoded again at the end; otherwise "%20" would become
    // "%2520".
    QueryPairs pairs = DecodeQuery(address->Query);
    for (const auto& [name, value] : Parameters) {
        const auto known = std::ranges::find_if(
            pairs, [&](const auto& pair) { return EqualIgnoringCase(pair.first, name); });
        known == pairs.end() ? void(pairs.emplace_back(name, value)) : void(known->second = value);
    }
    const std::string_view path = address->Path;
    // For an empty path or one of slashes only, npos + 1 wraps to 0 and the path disappears.
    const size_t pathEnd = path.find_last_not_of('/') + 1;
    return address->Origin() + std::string(path.substr(0, pathEnd)) + (pairs.empty() ? "" : "?") +
           EncodeQuery(pairs);
}

}  // namespace Fenn::Networking
