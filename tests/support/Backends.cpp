/*
 * Plays the servers the app talks to, with all state in memory. GameBackend answers for accounts,
 * users, sessions, saves and configs, and EventsAndFilesHost takes events, signs file addresses
 * and hands out files. Requests and test calls such as SetConfig or PutFile share that state, so
 * both go through the same lock. A client signs up first, uses the access token it gets, and
 * trades in the refresh token when the other has expired.
 */
#include "support/Backends.h"

constexpr const char* someDay = "2025-06-02T09:00:00.000Z";

static Server::Answer Give(const Json& json) {
    return {200, WriteJson(json), {{"Content-Type", "application/json"}}};
}

// The last part of a path: "/Users/7" → 7.
static int IdIn(const std::string& path) { return std::atoi(path.substr(path.rfind('/') + 1).c_str()); }

// Routes are registered without their common root, which OnApi adds. Those under OnSignedInApi
// answer 401 without the current access token.
GameBackend::GameBackend() {
    OnApi("POST /Auth/signupAnonymous", [this](const Request& request) {
        clientId = ParseJson(request.body).value("clientId", "");
        Json answer = IssueTokens();
        answer["clientId"] = clientId;
        return Give(answer);
    });
    OnApi("POST /Auth/refresh", [this](const Request& request) { return Refresh(request); });

    const auto account = [this](const Request&) {
        return Give({{"id", 3}, {"clientId", clientId}, {"isAnonymous", true}, {"createdInGame", "tndl"}});
    };
    for (const char* method : {"GET", "PATCH"}) OnSignedInApi(std::string(method) + " /Accounts", account);
    OnSignedInApi("DELETE /Accounts", [](const Request&) { return Answer{200, "\"gone\""}; });

    OnSignedInApi("GET /Users", [this](const Request&) { return Give(users); });
    OnSignedInApi("POST /Users", [this](const Request& request) {
        // Ids count up from 7: the first user gets 7, the second 8.
        users.push_back({{"id", 7 + int(users.size())},
                         {"name", ParseJson(request.body)["name"]},
                         {"lastPlayedAt", nullptr},
                         {"accountId", 3},
                         {"updatedAt", someDay},
                         {"createdAt", someDay}});
        return Give(users.back());
    });

    OnSignedInApi("POST /Games/tndl/Users/*", [this](const Request& request) {
        // Cuts off the last part of the path so that IdIn sees the user: "/Users/7/x" becomes
        // "/Users/7", which gives 7.
        const std::string user = request.Path().substr(0, request.Path().rfind('/'));
        return Give({{"id", ++sessions},
                     {"userId", IdIn(user)},
                     {"sessionInfo", ParseJson(request.body)["sessionInfo"]}});
    });
    OnSignedInApi("GET /Games/tndl/Users/*", [this](const Request&) {
        // Until something has been saved there is nothing to load, and the client gets 404.
        return lastSave.is_null() ? Answer{.status = 404} : Give(lastSave);
    });
    OnSignedInApi("POST /Saves", [this](const Request& request) {
        // Only one save is kept, and each new one replaces it.
        lastSave = {{"id", 1},
                    {"userId", 7},
                    {"saveData", ParseJson(request.body)["saveData"]},
                    {"updatedAt", someDay},
                    {"createdAt", someDay}};
        return Give(lastSave);
    });

    OnApi("GET /Games/tndl/Configs", [this](const Request&) {
        Json all = Json::array();
        for (const auto& [code, data] : configs) all.push_back(Envelope(code));
        return Give(all);
    });
    OnApi("GET /Games/tndl/Configs/*", [this](const Request& request) {
        const std::string code = request.Path().substr(request.Path().rfind('/') + 1);
        // Envelope throws for an unknown code, so that case is sorted out first.
        return configs.contains(code) ? Give(Envelope(code)) : Answer{.status = 404};
    });
}

// Puts the root between method and path, so "GET /Users" becomes "GET ", the root and "/Users".
// The step runs with the state locked, which is why helpers like IssueTokens and Envelope take no
// lock themselves.
void GameBackend::OnApi(const std::string& route, Step step) {
    const size_t space = route.find(' ');
    On(route.substr(0, space + 1) + root + route.substr(space + 1), [this, step](const Request& request) {
        const std::lock_guard lock(state);
        return step(request);
    });
}

void GameBackend::OnSignedInApi(const std::string& route, Step step) {
    OnApi(route, [this, step](const Request& request) {
        const bool isSignedIn =
            !accessToken.empty() && request.Header("Authorization") == "Bearer " + accessToken;
        return isSignedIn ? step(request) : Answer{.status = 401};
    });
}

// Replaces both tokens at once, so the earlier pair stops working: after access1 and refresh1 come
// access2 and refresh2.
Json GameBackend::IssueTokens() {
    const std::string number = std::to_string(++tokensIssued);
    accessToken = "access" + number;
    refreshToken = "refresh" + number;
    return {{"accessToken", accessToken}, {"refreshToken", refreshToken}, {"accountId", 3}};
}

// Accepts the token under either spelling of its key. An empty one is refused outright, since it
// would equal the stored token while none has been issued. Success issues a new pair, so each
// refresh token works once.
Server::Answer GameBackend::Refresh(const Request& request) {
    const Json body = ParseJson(request.body);
    const bool isOlder = body.contains("refreshToken");
    const std::string given = body.value(isOlder ? "refreshToken" : "RefreshToken", "");
    return given.empty() || given != refreshToken ? Answer{.status = 400} : Give(IssueTokens());
}

// Leaves the refresh token alone, so a client that now gets 401 can still obtain a new pair.
void GameBackend::ExpireAccessToken() {
    const std::lock_guard lock(state);
    accessToken.clear();
}

void GameBackend::SetConfig(const std::string& code, Json data) {
    const std::lock_guard lock(state);
    configs[code] = std::move(data);
}

// The code must be among the configs, as at throws otherwise.
Json GameBackend::Envelope(const std::string& code) const {
    return {{"id", 1},
            {"gameCode", "tndl"},
            {"configCode", code},
            {"version", "1.0.0"},
            {"data", configs.at(code)},
            {"overrides", Json::array()}};
}

EventsAndFilesHost::EventsAndFilesHost(std::string basicCredentials)
    : credentials(std::move(basicCredentials)) {
    On(std::string("POST ") + eventsPath, [this](const Request& request) {
        return Answer{.status = request.Header("Authorization") == "Basic " + credentials ? 200 : 401};
    });
    On(std::string("HEAD ") + eventsPath, [](const Request&) { return Answer{.status = 405}; });
    On("POST /signer", [this](const Request& request) { return Sign(request); });
    On("GET /*", [this](const Request& request) { return GiveFile(request); });
}

// The path needs its leading slash, because GiveFile looks it up by the path of the request.
void EventsAndFilesHost::PutFile(const std::string& path, std::string bytes) {
    const std::lock_guard lock(state);
    files[path] = std::move(bytes);
}

// Addresses handed out so far now give 403. The token counter runs on, so later signatures cannot
// repeat an old token.
void EventsAndFilesHost::ExpireSignatures() {
    const std::lock_guard lock(state);
    validTokens.clear();
}

// Picks the events out of the recorded requests, leaving out those with wrong credentials, which
// were answered with 401.
std::vector<Json> EventsAndFilesHost::Events() const {
    std::vector<Json> events;
    for (const Request& request : Requests())
        if (request.Line() == std::string("POST ") + eventsPath &&
            request.Header("Authorization") == "Basic " + credentials)
            events.push_back(ParseJson(request.body));
    return events;
}

Server::Answer EventsAndFilesHost::Sign(const Request& request) {
    const std::lock_guard lock(state);
    Json signatures = Json::array();
    const Json body = ParseJson(request.body);
    // Each address gets its own token. The first, for "a/b.png", ends in "/a/b.png?token=signed1".
    for (const Json& url : body["urls"]) {
        const std::string token = "signed" + std::to_string(++tokens);
        validTokens.insert(token);
        std::string path = url.get<std::string>();
        if (!path.starts_with('/')) path.insert(0, 1, '/');
        signatures.push_back(Address() + path + "?token=" + token);
    }
    return Give({{"expirationTimeUtc", "2099-01-01T00:00:00.0000000Z"}, {"signatures", signatures}});
}

Server::Answer EventsAndFilesHost::GiveFile(const Request& request) {
    const std::lock_guard lock(state);
    // The token is checked before the file, so 404 is given only to a request with a valid token.
    if (!validTokens.contains(request.Query("token"))) return {.status = 403};
    const auto file = files.find(request.Path());
    return file == files.end() ? Answer{.status = 404} : Answer{200, file->second};
}
