/*
 * Checks two pieces of address handling without a server: which texts Url::Parse takes and what
 * origin it makes of them, and how a GetRequest merges its parameters into the query. Both tests
 * go through a table of inputs and expected texts.
 */
#include <gtest/gtest.h>

#include "backend/http/ApiRequest.h"
#include "backend/http/Url.h"

using namespace Fenn::Networking;

TEST(UrlTest, OnlyTheAddressesOfServersAreTaken) {
    struct Case {
        const char* text;
        const char* origin;  // empty: it is no such address
    };
    // An origin has scheme and host in lower case, no user or password, and a port only if it is
    // not the scheme's usual one: 443 goes for https and 80 for http, while 8443 stays. A port
    // above 65535, such as 99999, spoils the whole address.
    const Case cases[] = {
        {"https://Play.example.org/a?b=c#d", "https://play.example.org"},
        {"https://example.org:443", "https://example.org"},
        {"HTTP://example.org:8443/x", "http://example.org:8443"},
        {"http://me:secret@[::1]:80/", "http://[::1]"},
        {"", ""},
        {"/signer", ""},
        {"example.org/Users", ""},
        {"ftp://example.org", ""},
        {"https:///Users", ""},
        {"https://:80/Users", ""},
        {"https://example.org:port/", ""},
        {"https://example.org:99999/", ""},
        {"https://exam ple.org/", ""},
    };
    for (const Case& c : cases) {
        const std::optional<Url> url = Url::Parse(c.text);
        EXPECT_EQ(url ? url->Origin() : "", c.origin) << c.text;
    }
}

TEST(UrlTest, ParametersReplaceThoseOfTheSameNameInTheirPlace) {
    struct Case {
        const char* url;
        TextDictionary parameters;
        const char* sent;
    };
    // Names match whatever their case, and the spelling in the address wins: GameVersion=2
    // replaces the 1 but is sent as gameVersion. A slash at the end of the path is dropped, a plus
    // is read as a space, a name without a value gets a "=", and a stray percent sign is encoded.
    // An address without a server stays as it is, without its parameters.
    const Case cases[] = {
        {"http://play:8080/Users/", {}, "http://play:8080/Users"},
        {"http://play/a?gameVersion=1&x=y%20z",
         {{"GameVersion", "2"}},
         "http://play/a?gameVersion=2&x=y%20z"},
        {"http://play/a", {{"b", "1&2"}, {"c", "é"}}, "http://play/a?b=1%262&c=%C3%A9"},
        {"http://play/?a&b=+&100%", {}, "http://play?a=&b=%20&100%25="},
        {"/Users", {{"a", "b"}}, "/Users"},
    };
    for (const Case& c : cases) EXPECT_EQ((GetRequest{{c.url}, c.parameters}).BuildQueryString(), c.sent);
}
