/*
 * Opens sessions on the backend and remembers the latest one of each user in memory.
 * CreateGameSession posts the request and stores the answer, which FindGameSession then gives out
 * without asking the backend.
 */
#include "backend/api/SessionsService.h"

#include "platform/runtime/Runtime.h"

namespace Fenn::GamingService {

using Networking::ApiRequest;
using Networking::BodyRequest;
using Sessions::GameSessionModelDto;

SessionsService::SessionsService(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                                 Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager)
    : settings(std::move(settings)), apiClient(std::move(apiClient)), tokenManager(std::move(tokenManager)) {}

std::optional<GameSessionModelDto> SessionsService::FindGameSession(int32_t userId) const {
    const auto found = sessions.find(userId);
    // Gives a copy, so a later session of the same user does not change what a caller already
    // holds.
    return found == sessions.end() ? std::nullopt : std::optional(found->second);
}

Task<GameSessionModelDto> SessionsService::CreateGameSession(
    int32_t userId, Sessions::CreateGameSessionDto createGameSessionDto) {
    const Facts& facts = The<Facts>();
    // The address is put together at each call from the shared settings, so it follows their
    // present values. For user 7 and the default game and path it ends in
    // "/Games/tndl/Users/7/Sessions".
    ApiRequest request{Foundation::StringExtensions::ReplacePlaceholders(
                           settings->apiUrl + settings->sessionsAction,
                           {{"gameCode", settings->gameCode}, {"userId", std::to_string(userId)}}),
                       ApiRequest::GetCommonHeaders(tokenManager->AccessToken())};
    request.Headers["gameVersion"] = facts.appVersion;
    request.Headers["platform"] = facts.platform;
    GameSessionModelDto session = co_await apiClient->Post<GameSessionModelDto>(
        BodyRequest{std::move(request), std::move(createGameSessionDto)});
    // Stored only after the post has succeeded, so a failed one leaves the user's earlier session
    // in place; a new one replaces it.
    sessions[userId] = session;
    co_return session;
}

}  // namespace Fenn::GamingService
