/*
 * Takes http and https addresses apart and converts queries to and from decoded pairs. Parse works
 * through one view from left to right, each step cutting its part off the front, so the steps
 * cannot change places. Scheme and host come out in lower case.
 */
#include "backend/http/Url.h"

#include <algorithm>
#include <charconv>

#include <fmt/format.h>

#include "platform/base/Text.h"

namespace Fenn::Networking {

// What stands in front of the first of these characters; it is taken off the text.
static std::string_view TakeUntil(std::string_view& text, std::string_view ends) {
    // Without any of the characters the whole text is taken. The character found stays at the
    // front of the rest.
    const std::string_view front = text.substr(0, text.find_first_of(ends));
    text.remove_prefix(front.size());
    return front;
}

// "Example.org:443" as the scheme has it: "example.org". Empty for what is no host.
static std::string ReadAuthority(std::string_view text, std::string_view scheme) {
    // Without an "@", npos + 1 is 0 and nothing is removed.
    text.remove_prefix(text.rfind('@') + 1);      // a name and password are no part of a place
    const bool isNumber = text.starts_with('[');  // "[::1]:80" has colons of its own
    // A "[" without its "]" gives an empty host, which is refused below.
    const std::string_view host = text.substr(0, isNumber ? text.find(']') + 1 : text.find(':'));
    std::string_view port = text.substr(host.size());
    if (host.empty()) return {};
    if (port.starts_with(':')) port.remove_prefix(1);

    // The 16 bits make from_chars report 70000 as out of range, and the check of the end refuses
    // "80x".
    uint16_t number = 0;
    const auto [end, error] = std::from_chars(port.data(), port.data() + port.size(), number);
    if (!port.empty() && (error != std::errc() || end != port.data() + port.size())) return {};
    // With https, "Example.org:8080" becomes "example.org:8080", while ":443" or a bare ":" is
    // dropped.
    const bool isUsual = port.empty() || number == (scheme == "https" ? 443 : 80);
    return LowerCase(host) + (isUsual ? "" : ":" + std::to_string(number));
}

std::optional<Url> Url::Parse(std::string_view text) {
    const size_t colon = text.find("://");
    if (colon == std::string_view::npos) return std::nullopt;
    // Refuses spaces and control characters. The cast keeps bytes from 0x80 up, as in UTF-8, from
    // counting as negative.
    if (std::ranges::any_of(text, [](char c) { return uint8_t(c) <= ' '; })) return std::nullopt;

    Url url{.Scheme = LowerCase(text.substr(0, colon))};
    if (url.Scheme != "http" && url.Scheme != "https") return std::nullopt;
    text.remove_prefix(colon + 3);
    url.Authority = ReadAuthority(TakeUntil(text, "/?#"), url.Scheme);
    if (url.Authority.empty()) return std::nullopt;
    url.Path = TakeUntil(text, "?#");
    // What is left from "#" on is not kept.
    url.Query = TakeUntil(text, "#");
    // TakeUntil left the question mark at the front.
    if (!url.Query.empty()) url.Query.erase(0, 1);
    return url;
}

// A percent sign without two hexadecimal digits stays as it is: "a%20b+c%2" gives "a b c%2".
static std::string Decode(std::string_view text) {
    std::string decoded;
    for (size_t i = 0; i < text.size(); ++i) {
        // At the last character the start equals the size, which substr allows and answers with an
        // empty view.
        const std::string_view digits = text.substr(i + 1, 2);
        const char* const end = digits.data() + digits.size();
        uint8_t byte = 0;
        const bool isEncoded =
            text[i] == '%' && digits.size() == 2 && std::from_chars(digits.data(), end, byte, 16).ptr == end;
        decoded += isEncoded ? char(byte) : text[i] == '+' ? ' ' : text[i];
        if (isEncoded) i += 2;
    }
    return decoded;
}

// Works byte by byte and writes a space as "%20", not as "+": "a b&c" gives "a%20b%26c". The cast
// is needed because isalnum is undefined for negative values.
static std::string Encode(std::string_view text) {
    std::string encoded;
    for (const char c : text) {
        const bool isPlain =
            std::isalnum(uint8_t(c)) || std::string_view("-._~").find(c) != std::string_view::npos;
        encoded += isPlain ? std::string(1, c) : fmt::format("%{:02X}", uint8_t(c));
    }
    return encoded;
}

QueryPairs DecodeQuery(std::string_view query) {
    QueryPairs pairs;
    for (const std::string_view pair : Split(query, '&')) {
        if (pair.empty()) continue;
        // Only the first equals sign divides: "a=b=c" gives "a" and "b=c". Without one, "flag"
        // gives "flag" and an empty value.
        const size_t equals = std::min(pair.find('='), pair.size());
        pairs.emplace_back(Decode(pair.substr(0, equals)),
                           Decode(pair.substr(std::min(equals + 1, pair.size()))));
    }
    return pairs;
}

// The equals sign is always written, so "flag" returns from decoding and encoding as "flag=".
std::string EncodeQuery(const QueryPairs& pairs) {
    std::string query;
    for (const auto& [name, value] : pairs)
        query += (query.empty() ? "" : "&") + Encode(name) + "=" + Encode(value);
    return query;
}

}  // namespace Fenn::Networking
