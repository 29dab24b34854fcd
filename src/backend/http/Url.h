#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Fenn::Networking {

// The address of a server and of something on it, taken apart.
struct Url {
    std::string Scheme;     // "http" or "https"
    std::string Authority;  // the host, with its port unless that is the usual one
    std::string Path;       // "/Users", or nothing
    std::string Query;      // without its question mark, encoded

    // None for a text that names no server.
    static std::optional<Url> Parse(std::string_view text);

    std::string Origin() const { return Scheme + "://" + Authority; }
};

using QueryPairs = std::vector<std::pair<std::string, std::string>>;

QueryPairs DecodeQuery(std::string_view query);
std::string EncodeQuery(const QueryPairs& pairs);  // "a=b&c=d", percent-encoded

}  // namespace Fenn::Networking
