/*
 * Sends saves to the backend, fetches a user's last one, and keeps a cache of saves on the device.
 * The cache is a single JSON text in the preferences, an object with one member per user. Both
 * writing and reading start from LoadAllCachedData, which always gives an object, if need be an
 * empty one. The cached values come as untyped pointers with a ValueForm that tells how to write
 * or read them, so pointer and form must belong to the same type.
 */
#include "backend/api/GameSavesService.h"

#include "platform/base/Log.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService {

using Foundation::Storage::StorageType;
using GameSaves::GameSaveInfo;
using Networking::ApiRequest;
using Networking::BodyRequest;

GameSavesService::GameSavesService(const GameService::GamingServiceSettings& settings,
                                   Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager,
                                   Ref<Foundation::Storage::IStorageManager> storage)
    : saveUrl(settings.apiUrl + settings.gameSavesActions),
      lastSaveUrl(settings.apiUrl + settings.getLastGameSaveActions),
      apiClient(std::move(apiClient)),
      tokenManager(std::move(tokenManager)),
      storageManager(std::move(storage)) {
    // The storage has been moved into the member by now, so the body must use the member; the
    // parameter holds nothing any more.
    storageManager->RegisterKeys<std::string>(StorageType::Preferences, true, {CacheKey});
}

Task<GameSaveInfo> GameSavesService::CreateGameSave(int32_t sessionId,
                                                    GameSaves::CreateSaveRequestDto requestDto) {
    ApiRequest request{saveUrl, ApiRequest::GetCommonHeaders(tokenManager->AccessToken())};
    // The session travels as a header and not in the body, which is the request record alone.
    request.Headers["sessionId"] = std::to_string(sessionId);
    return apiClient->Post<GameSaveInfo>(BodyRequest{std::move(request), std::move(requestDto)});
}

Task<GameSaveInfo> GameSavesService::GetLastUserGameSave(std::string gameCode, int32_t userId) {
    // With the default path, game "tndl" and user 7, the address ends in
    // "/Games/tndl/Users/7/Saves".
    const std::string url = Foundation::StringExtensions::ReplacePlaceholders(
        lastSaveUrl, {{"gameCode", gameCode}, {"userId", std::to_string(userId)}});
    return apiClient->Get<GameSaveInfo>({{url, ApiRequest::GetCommonHeaders(tokenManager->AccessToken())}});
}

void GameSavesService::Cache(const CachedRecords& records, const ValueForm& form) {
    // All users share one stored text, so the whole of it is read first. Without this, saving user
    // 7 would wipe the record of user 8.
    Json cache = LoadAllCachedData();
    const WritingRules rules;
    for (const auto& [userId, data] : records) {
        Json record;
        Writer writer(record, rules);
        WriteValue(data, form, writer);
        // JSON members are named by text, so user 7 is found under "7". The old record is replaced
        // as a whole, not merged.
        cache[std::to_string(userId)] = std::move(record);
    }
    storageManager->Save(StorageType::Preferences, CacheKey, WriteJson(cache));
}

// After false, the data must not be used, since a failed reading may have filled part of it.
// LoadCachedSaveData drops its value in that case.
bool GameSavesService::LoadCached(int32_t userId, void* data, const ValueForm& form) {
    const Json cache = LoadAllCachedData();
    const auto record = cache.find(std::to_string(userId));
    if (record == cache.end() || record->is_null()) return false;
    try {
        const ReadingRules rules{.citesText = false};
        Reader reader(*record, rules);
        ReadValue(data, form, reader);
        return true;
    } catch (const Error& error) {
        Log::Warning(std::string("A cached save cannot be read and counts as none: ") + error.what());
        return false;
    }
}

// Records by the users' numbers. What cannot be read is as good as nothing, and is dropped.
Json GameSavesService::LoadAllCachedData() {
    const std::string text = storageManager->Load<std::string>(StorageType::Preferences, CacheKey, "{}");
    // Stands for text that parses but is neither an object nor null, such as "[1]"; a parsing
    // error puts its own message here.
    std::string fault = "it is no record";
    try {
        Json cache = ParseJson(text);
        // A stored null counts as an empty cache, without a warning and without a deletion.
        if (cache.is_null()) return Json::object();
        if (cache.is_object()) return cache;
    } catch (const Error& error) {
        fault = error.what();
    }
    Log::Warning("The cache of saves cannot be read and is dropped: " + fault);
    // This drops the records of all users at once, whereas a single bad record inside a good
    // object is only passed over by LoadCached and stays stored.
    storageManager->Delete(StorageType::Preferences, CacheKey);
    return Json::object();
}

}  // namespace Fenn::GamingService
