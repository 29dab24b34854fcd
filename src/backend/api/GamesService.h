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
    virtual Task<Foundation::Result<Games::GameModelDto, ProblemDetails>> GetGame(std::string gameCode) = 0;
};

class GamesService : public IGamesService, public Living {
public:
    GamesService(const GameService::GamingServiceSettings& settings, Ref<Networking::IApiClient> apiClient,
                 Ref<ITokenManager> tokenManager);

    Task<Foundation::Result<Games::GameModelDto, ProblemDetails>> GetGame(std::string gameCode) override;

private:
    std::string endpointUrl;  // with a place for the game's code
    Ref<Networking::IApiClient> apiClient;
    Ref<ITokenManager> tokenManager;
};

}  // namespace Fenn::GamingService
