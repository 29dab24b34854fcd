#include "backend/api/GameSavesService.h"

#include "platform/base/Log.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService {

using Foundation::Storage::StorageType;
using GameSaves::GameSaveInfo;
using Networking::ApiRequest;
using Networking::BodyRequest;

GameSavesService::GameSavesService(const GameService::GamingServiceSettings& settings,
                                   platform::Ref<Networking::IApiClient> apiClient,
                                   platform::Ref<ITokenManager> tokenManager,
                                   platform::Ref<Foundation::Storage::IStorageManager> storage)
    : saveUrl(settings.apiUrl + settings.gameSavesActions),
      lastSaveUrl(settings.apiUrl + settings.getLastGameSaveActions),
      apiClient(std::move(apiClient)),
      tokenManager(std::move(tokenManager)),
      storageManager(std::move(storage)) {
    storageManager->RegisterKeys<std::string>(StorageType::Preferences, true, {CacheKey});
}

platform::Task<GameSaveInfo> GameSavesService::CreateGameSave(int32_t sessionId,
                                                              GameSaves::CreateSaveRequestDto requestDto) {
    ApiRequest request{saveUrl, ApiRequest::GetCommonHeaders(tokenManager->AccessToken())};
    request.Headers["sessionId"] = std::to_string(sessionId);
    return apiClient->Post<GameSaveInfo>(BodyRequest{std::move(request), std::move(requestDto)});
}

platform::Task<GameSaveInfo> GameSavesService::GetLastUserGameSave(std::string gameCode, int32_t userId) {
    const std::string url = Foundation::StringExtensions::ReplacePlaceholders(
        lastSaveUrl, {{"gameCode", gameCode}, {"userId", std::to_string(userId)}});
    return apiClient->Get<GameSaveInfo>({{url, ApiRequest::GetCommonHeaders(tokenManager->AccessToken())}});
}

void GameSavesService::Cache(int32_t userId, const void* data, const platform::ValueForm& form) {
    platform::Json cache = LoadAllCachedData();
    platform::Json record;
    const platform::WritingRules rules;
    platform::Writer writer(record, rules);
    platform::WriteValue(data, form, writer);
    cache[std::to_string(userId)] = std::move(record);
    storageManager->Save(StorageType::Preferences, CacheKey, platform::WriteJson(cache));
}

bool GameSavesService::LoadCached(int32_t userId, void* data, const platform::ValueForm& form) {
    const platform::Json cache = LoadAllCachedData();
    const auto record = cache.find(std::to_string(userId));
    if (record == cache.end() || record->is_null()) return false;
    try {
        const platform::ReadingRules rules{.citesText = false};
        platform::Reader reader(*record, rules);
        platform::ReadValue(data, form, reader);
        return true;
    } catch (const platform::Error& error) {
        platform::Log::Warning(std::string("A cached save cannot be read and counts as none: ") +
                               error.what());
        return false;
    }
}

// Records by the users' numbers. What cannot be read is as good as nothing, and is dropped.
platform::Json GameSavesService::LoadAllCachedData() {
    const std::string text = storageManager->Load<std::string>(StorageType::Preferences, CacheKey, "{}");
    std::string fault = "it is no record";
    try {
        platform::Json cache = platform::ParseJson(text);
        if (cache.is_null()) return platform::Json::object();
        if (cache.is_object()) return cache;
    } catch (const platform::Error& error) {
        fault = error.what();
    }
    platform::Log::Warning("The cache of saves cannot be read and is dropped: " + fault);
    storageManager->Delete(StorageType::Preferences, CacheKey);
    return platform::Json::object();
}

}  // namespace Fenn::GamingService
