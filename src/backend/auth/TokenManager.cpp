/*
 * Keeps this device's identity and tokens in the storage manager, with the access token and the
 * game configurations in memory only. The constructor registers its keys, then loads or makes the
 * client identifier; the other stored values are read from storage at each call and not cached
 * here. Preferences hold the refresh token and the anonymous mark, the keychain the two
 * identifiers.
 */
#include "backend/auth/TokenManager.h"

#include "platform/base/Errors.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"

namespace Fenn::GamingService {

using Foundation::Storage::StorageType;

// Both keys are taken by position, so the order of CacheKeys matters: 0 is RefreshToken and 2 is
// IsAnonymous.
constexpr const char* refreshTokenKey = TokenManager::CacheKeys[0];
constexpr const char* isAnonymousKey = TokenManager::CacheKeys[2];

// The account key carries the app group: a group "demo" gives "demo.AccountId", while the client
// identifier lies under "demo" itself.
TokenManager::TokenManager(const GameService::GamingServiceSettings& settings,
                           Ref<Foundation::Storage::IStorageManager> storage)
    : appGroup(settings.appGroup),
      accountIdKey(settings.appGroup + ".AccountId"),
      storageManager(std::move(storage)) {
    storageManager->RegisterKeys<std::string>(StorageType::Preferences, false, {refreshTokenKey});
    storageManager->RegisterKeys<int32_t>(StorageType::Preferences, false, {isAnonymousKey});
    storageManager->RegisterKeys<int32_t>(StorageType::KeyChain, false, {accountIdKey});
    storageManager->RegisterKeys<Guid>(StorageType::KeyChain, false, {appGroup});

    const auto stored = storageManager->Load<Guid>(StorageType::KeyChain, appGroup);
    // SetClientId also saves, so a new identifier is found again at the next start; a stored one
    // is written back unchanged.
    SetClientId(stored.IsEmpty() ? The<Random>().NewGuid() : stored);
}

void TokenManager::SetClientId(Guid id) {
    // Saving an empty identifier would make the next start take it for none and invent another.
    if (id.IsEmpty()) return;
    clientId = id;
    storageManager->Save(StorageType::KeyChain, appGroup, id);
}

std::string TokenManager::RefreshToken() const {
    return storageManager->Load<std::string>(StorageType::Preferences, refreshTokenKey);
}

void TokenManager::SetRefreshToken(const std::string& token) {
    if (token.empty()) throw ArgumentError("There is no refresh token to store.");
    storageManager->Save(StorageType::Preferences, refreshTokenKey, token);
}

void TokenManager::StoreAuthTokens(const std::string& newAccessToken, const std::string& newRefreshToken) {
    if (newAccessToken.empty()) throw ArgumentError("There is no access token to store.");
    // This throws on an empty refresh token before the access token changes, so a refused pair
    // leaves both old tokens in place.
    SetRefreshToken(newRefreshToken);
    accessToken = newAccessToken;
}

// The client identifier, the account identifier and the anonymous mark stay.
void TokenManager::ClearTokens() {
    accessToken.clear();
    storageManager->Delete(StorageType::Preferences, refreshTokenKey);
}

int32_t TokenManager::AccountId() const {
    return storageManager->Load<int32_t>(StorageType::KeyChain, accountIdKey);
}

void TokenManager::SetAccountId(int32_t id) { storageManager->Save(StorageType::KeyChain, accountIdKey, id); }

bool TokenManager::IsAnonymous() const {
    return storageManager->Load<int32_t>(StorageType::Preferences, isAnonymousKey) == 1;
}

void TokenManager::SetIsAnonymous(bool isAnonymous) {
    storageManager->Save(StorageType::Preferences, isAnonymousKey, int32_t(isAnonymous));
}

std::string TokenManager::ToString() const {
    // The configurations are written and parsed again so that they nest as JSON instead of
    // appearing as one quoted string.
    return WriteJson({{"ClientId", clientId.ToText()},
                      {"AccountId", AccountId()},
                      {"IsAnonymous", IsAnonymous()},
                      {"GameConfigs", ParseJson(WriteJsonOf(gameConfigs))}});
}

}  // namespace Fenn::GamingService
