#include "backend/api/ConfigsService.h"

namespace Fenn::GamingService {

using Configs::GameConfigModelDto;
using Networking::ApiRequest;
using Networking::BodyRequest;

ConfigsService::ConfigsService(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                               Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager)
    : settings(std::move(settings)), apiClient(std::move(apiClient)), tokenManager(std::move(tokenManager)) {}

Task<std::vector<GameConfigModelDto>> ConfigsService::GetConfigs(std::string gameVersion) {
    return apiClient->Get<std::vector<GameConfigModelDto>>(
        {{Url(), ApiRequest::GetContentTypeHeader()}, GetParameters(gameVersion)});
}

Task<GameConfigModelDto> ConfigsService::GetConfigsByConfigCode(std::string configCode,
                                                                std::string gameVersion) {
    return apiClient->Get<GameConfigModelDto>(
        {{Url() + "/" + configCode, ApiRequest::GetContentTypeHeader()}, GetParameters(gameVersion)});
}

Task<GameConfigModelDto> ConfigsService::CreateGameConfig(
    std::string gameCode, Configs::CreateConfigRequestDto createConfigRequestDto) {
    return apiClient->Post<GameConfigModelDto>(
        BodyRequest{{UrlOf(gameCode), BearerHeaders()}, std::move(createConfigRequestDto)});
}

Task<GameConfigModelDto> ConfigsService::UpdateGameConfig(
    std::string gameCode, std::string configCode, std::string configVersion,
    Configs::ConfigUpdateModelDto configUpdateModelDto) {
    const std::string url = UrlOf(gameCode) + "/" + configCode + "?configVersion=" + configVersion;
    return apiClient->Patch<GameConfigModelDto>(
        BodyRequest{{url, BearerHeaders()}, std::move(configUpdateModelDto)});
}

Task<std::optional<std::string>> ConfigsService::DeleteGameConfig(std::string gameCode,
                                                                  std::string configCode,
                                                                  std::string configVersion) {
    return apiClient->Delete<std::optional<std::string>>(
        {{UrlOf(gameCode) + "/" + configCode, BearerHeaders()}, {{"configVersion", configVersion}}});
}

Networking::TextDictionary ConfigsService::GetParameters(const std::string& gameVersion) const {
    return {{"clientId", tokenManager->ClientId().ToText()}, {"gameVersion", gameVersion}};
}

std::string ConfigsService::UrlOf(const std::string& gameCode) const {
    return settings->apiUrl + Foundation::StringExtensions::ReplacePlaceholders(settings->configActions,
                                                                                {{"gameCode", gameCode}});
}

Networking::TextDictionary ConfigsService::BearerHeaders() const {
    return ApiRequest::GetCommonHeaders(tokenManager->AccessToken());
}

}  // namespace Fenn::GamingService
