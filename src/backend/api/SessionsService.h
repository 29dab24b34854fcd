#pragma once

#include <unordered_map>

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/SessionRecords.h"
#include "backend/http/IApiClient.h"

namespace Fenn::GamingService {

// Each time a child plays is a session of the backend's.
class ISessionsService {
public:
    virtual ~ISessionsService() = default;

    // The last one of a user in this run of the app, or none.
    virtual std::optional<Sessions::GameSessionModelDto> FindGameSession(int32_t userId) const = 0;
    virtual Task<Sessions::GameSessionModelDto> CreateGameSession(
        int32_t userId, Sessions::CreateGameSessionDto createGameSessionDto) = 0;
};

class SessionsService : public ISessionsService, public Living {
public:
    SessionsService(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                    Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager);

    std::optional<Sessions::GameSessionModelDto> FindGameSession(int32_t userId) const override;
    Task<Sessions::GameSessionModelDto> CreateGameSession(
        int32_t userId, Sessions::CreateGameSessionDto createGameSessionDto) override;

private:
    std::shared_ptr<const GameService::GamingServiceSettings> settings;
    Ref<Networking::IApiClient> apiClient;
    Ref<ITokenManager> tokenManager;
    std::unordered_map<int32_t, Sessions::GameSessionModelDto> sessions;  // by user
};

}  // namespace Fenn::GamingService
