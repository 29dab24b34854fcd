#pragma once

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/GameRecords.h"
#include "backend/http/IApiClient.h"
#include "core/results/Result.h"

namespace Fenn::GamingService {

class IGamesService {
public:
    virtual ~IGamesService() = default;

    // What the backend says against the request is a result; all other failures are errors.
    virtual platform::Task<Foundation::Result<Games::GameModelDto, ProblemDetails>> GetGame(
        std::string gameCode) = 0;
};

class GamesService : public IGamesService, public platform::Living {
public:
    GamesService(const GameService::GamingServiceSettings& settings,
                 platform::Ref<Networking::IApiClient> apiClient, platform::Ref<ITokenManager> tokenManager);

    platform::Task<Foundation::Result<Games::GameModelDto, ProblemDetails>> GetGame(
        std::string gameCode) override;

private:
    std::string endpointUrl;  // with a place for the game's code
    platform::Ref<Networking::IApiClient> apiClient;
    platform::Ref<ITokenManager> tokenManager;
};

}  // namespace Fenn::GamingService
