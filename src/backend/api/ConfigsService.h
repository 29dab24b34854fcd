/*
 * Declares the calls that list, fetch, create, update and delete a game's configuration documents
 * on the backend, as an interface and the class that implements it. The reads take a game version,
 * and the writes take the game code as an argument. Each call gives a Task, so its result or
 * failure reaches the caller when that task is awaited.
 */
#pragma once

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/ConfigRecords.h"
#include "backend/http/IApiClient.h"

namespace Fenn::GamingService {

// Documents that the backend keeps for a game.
class IConfigsService {
public:
    virtual ~IConfigsService() = default;
    virtual Task<std::vector<Configs::GameConfigModelDto>> GetConfigs(std::string gameVersion) = 0;
    virtual Task<Configs::GameConfigModelDto> GetConfigsByConfigCode(std::string configCode,
                                                                     std::string gameVersion) = 0;
    virtual Task<Configs::GameConfigModelDto> CreateGameConfig(
        std::string gameCode, Configs::CreateConfigRequestDto createConfigRequestDto) = 0;
    // A document is addressed by game, config code and version together, here as in the deletion,
    // so one version can be named without the others.
    virtual Task<Configs::GameConfigModelDto> UpdateGameConfig(
        std::string gameCode, std::string configCode, std::string configVersion,
        Configs::ConfigUpdateModelDto configUpdateModelDto) = 0;
    // The answer may hold no text at all, so check it before reading the string.
    virtual Task<std::optional<std::string>> DeleteGameConfig(std::string gameCode, std::string configCode,
                                                              std::string configVersion) = 0;
};

class ConfigsService : public IConfigsService {
public:
    ConfigsService(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                   Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager);

    Task<std::vector<Configs::GameConfigModelDto>> GetConfigs(std::string gameVersion) override;
    Task<Configs::GameConfigModelDto> GetConfigsByConfigCode(std::string configCode,
                                                             std::string gameVersion) override;
    Task<Configs::GameConfigModelDto> CreateGameConfig(
        std::string gameCode, Configs::CreateConfigRequestDto createConfigRequestDto) override;
    Task<Configs::GameConfigModelDto> UpdateGameConfig(
        std::string gameCode, std::string configCode, std::string configVersion,
        Configs::ConfigUpdateModelDto configUpdateModelDto) override;
    Task<std::optional<std::string>> DeleteGameConfig(std::string gameCode, std::string configCode,
                                                      std::string configVersion) override;

    // Built anew at each call from the game code the settings hold at that moment; the settings
    // must not be null here.
    std::string Url() const { return UrlOf(settings->gameCode); }
    Networking::TextDictionary GetParameters(const std::string& gameVersion) const;

private:
    // Takes the code as an argument, so the settings' own game and a game named by a caller can
    // share one way of building the address.
    std::string UrlOf(const std::string& gameCode) const;
    Networking::TextDictionary BearerHeaders() const;

    // Shared and const: this object keeps the settings alive and cannot change them, but it sees
    // what others change in the same object.
    std::shared_ptr<const GameService::GamingServiceSettings> settings;
    Ref<Networking::IApiClient> apiClient;
    Ref<ITokenManager> tokenManager;
};

}  // namespace Fenn::GamingService
