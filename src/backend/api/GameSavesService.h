#pragma once

#include <algorithm>
#include <concepts>
#include <map>
#include <optional>

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/SaveRecords.h"
#include "backend/http/IApiClient.h"
#include "core/storage/StorageManager.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation {

// A record that says of when it is, and one that says by which rules it was made.
template <class T>
concept ITimestampedData = requires(T& data) {
    { data.Timestamp } -> std::same_as<DateTime&>;
};
template <class T>
concept IVersionedData = requires(const T& data) {
    { data.Version() } -> std::same_as<int32_t>;
};

}  // namespace Fenn::Foundation

namespace Fenn::GamingService {

// What a child has reached: on the backend, and in a cache on this device with one record for each user.
class IGameSavesService {
public:
    virtual ~IGameSavesService() = default;

    virtual Task<GameSaves::GameSaveInfo> CreateGameSave(int32_t sessionId,
                                                         GameSaves::CreateSaveRequestDto requestDto) = 0;
    virtual Task<GameSaves::GameSaveInfo> GetLastUserGameSave(std::string gameCode, int32_t userId) = 0;

    // Replaces the user's record. Its time becomes the present one, unless that is earlier: the clock may
    // have gone back.
    template <Foundation::ITimestampedData T>
    void CacheSaveData(int32_t userId, T& data) {
        Stamp(data);
        Cache({{userId, &data}}, FormOf<T>());
    }

    // Those of several users, in one write.
    template <Foundation::ITimestampedData T>
    void CacheSaveData(std::map<int32_t, T>& records) {
        CachedRecords all;
        for (auto& [userId, data] : records) {
            Stamp(data);
            all.emplace_back(userId, &data);
        }
        Cache(all, FormOf<T>());
    }

    // None when there is none that can be read, or only one of a lower version.
    template <Foundation::IVersionedData T>
    std::optional<T> LoadCachedSaveData(int32_t userId, int32_t versionNumber) {
        T data{};
        if (!LoadCached(userId, &data, FormOf<T>()) || data.Version() < versionNumber) return std::nullopt;
        return data;
    }

protected:
    using CachedRecords = std::vector<std::pair<int32_t, const void*>>;  // by user

    virtual void Cache(const CachedRecords& records, const ValueForm& form) = 0;
    virtual bool LoadCached(int32_t userId, void* data, const ValueForm& form) = 0;

private:
    template <class T>
    static void Stamp(T& data) {
        data.Timestamp = std::max(data.Timestamp, The<Clock>().UtcNow());
    }
};

class GameSavesService : public IGameSavesService {
public:
    static constexpr const char* CacheKey = "PlayerRefsKey_LocalCacheSaveData";

    GameSavesService(const GameService::GamingServiceSettings& settings,
                     Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager,
                     Ref<Foundation::Storage::IStorageManager> storageManager);

    Task<GameSaves::GameSaveInfo> CreateGameSave(int32_t sessionId,
                                                 GameSaves::CreateSaveRequestDto requestDto) override;
    Task<GameSaves::GameSaveInfo> GetLastUserGameSave(std::string gameCode, int32_t userId) override;

protected:
    void Cache(const CachedRecords& records, const ValueForm& form) override;
    bool LoadCached(int32_t userId, void* data, const ValueForm& form) override;

private:
    Json LoadAllCachedData();

    std::string saveUrl;
    std::string lastSaveUrl;  // with places for the game's code and the user
    Ref<Networking::IApiClient> apiClient;
    Ref<ITokenManager> tokenManager;
    Ref<Foundation::Storage::IStorageManager> storageManager;
};

}  // namespace Fenn::GamingService
