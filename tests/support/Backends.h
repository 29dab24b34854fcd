#pragma once

#include <map>
#include <set>
#include <string>

#include "platform/description/Json.h"
#include "support/Server.h"

// The game backend, as far as a small state goes: one account with its users, sessions and last save, one
// valid access token, and one valid refresh token that changes at every refresh.
class GameBackend : public Server {
public:
    static constexpr const char* root = "/api/game-server/v1.0";

    GameBackend();
    ~GameBackend() { Close(); }
    std::string ApiUrl() const { return Address() + root; }

    // From here on the access token that the app holds is refused.
    void ExpireAccessToken();

    // The document of a configuration; "game" is the older app's, all of them together the newer one's.
    void SetConfig(const std::string& code, platform::Json data);

private:
    using Json = platform::Json;
    using Step = std::function<Answer(const Request&)>;

    void OnApi(const std::string& route, Step step);          // "GET /Users"
    void OnSignedInApi(const std::string& route, Step step);  // 401 unless the bearer is the current one
    Json IssueTokens();
    Answer Refresh(const Request& request);
    Json Envelope(const std::string& code) const;

    std::mutex state;
    int tokensIssued = 0;
    std::string accessToken;
    std::string refreshToken;
    std::string clientId;
    Json users = Json::array();
    Json lastSave;
    int sessions = 0;
    std::map<std::string, Json> configs;
};

// The host of analytics, signer and files. Its events want the right Basic header, its files a token that the
// signer gave.
class EventsAndFilesHost : public Server {
public:
    static constexpr const char* eventsPath = "/events";

    explicit EventsAndFilesHost(std::string basicCredentials = "dGluZGxlOnRlc3Q=");
    ~EventsAndFilesHost() { Close(); }

    std::string EventsAddress() const { return Address() + eventsPath; }
    void PutFile(const std::string& path, std::string bytes);  // "/bundles/common"
    void ExpireSignatures();
    std::vector<platform::Json> Events() const;  // the accepted ones, in order

private:
    Answer Sign(const Request& request);
    Answer GiveFile(const Request& request);

    std::string credentials;
    mutable std::mutex state;
    std::map<std::string, std::string> files;
    std::set<std::string> validTokens;
    int tokens = 0;
};
