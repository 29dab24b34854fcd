#pragma once

#include <array>

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/ConfigRecords.h"
#include "core/storage/StorageManager.h"

namespace Fenn::GamingService {

// The client and account identifiers lie in the keychain, where the studio's other apps see them; the refresh
// token is kept for this app alone, and the access token only as long as this object lives.
class TokenManager : public ITokenManager, public Living {
public:
    static constexpr std::array CacheKeys = {"RefreshToken", "AccountId", "IsAnonymous"};

    // The first one on a device makes up the client identifier.
    TokenManager(const GameService::GamingServiceSettings& settings,
                 Ref<Foundation::Storage::IStorageManager> storageManager);

    const std::vector<Configs::GameConfigModelDto>& GameConfigs() const override { return gameConfigs; }
    void SetGameConfigs(const std::vector<Configs::GameConfigModelDto>& configs) override {
        gameConfigs = configs;
    }

    Guid ClientId() const override { return clientId; }
    void SetClientId(Guid id);  // an empty one is ignored

    std::string AccessToken() const override { return accessToken; }
    void SetAccessToken(std::string token) { accessToken = std::move(token); }

    std::string RefreshToken() const override;
    void SetRefreshToken(const std::string& token);

    // Both or none: an error when one of them is empty.
    void StoreAuthTokens(const std::string& accessToken, const std::string& refreshToken) override;
    void ClearTokens();

    int32_t AccountId() const override;
    void SetAccountId(int32_t id);
    bool IsAnonymous() const;
    void SetIsAnonymous(bool isAnonymous);

    // For logs: who this is, without any token.
    std::string ToString() const;

private:
    std::string appGroup;
    std::string accountIdKey;
    Ref<Foundation::Storage::IStorageManager> storageManager;
    Guid clientId;
    std::string accessToken;
    std::vector<Configs::GameConfigModelDto> gameConfigs;
};

}  // namespace Fenn::GamingService
