/*
 * Reads and writes two entries of the local storage and caches neither; the access token lives in
 * a member alone. Asking for the installation's identifier may write, since the first call that
 * finds none makes and saves it.
 */
#include "backend/olm_core/TokenService.h"

#include "platform/base/Guid.h"

namespace Olm_Core::EnvCore::Token {

constexpr const char* REFRESH_TOKEN_KEY = "RefreshToken";
constexpr const char* PLAYER_REFS_KEY_INSTALL_GUID = "PlayerRefsKeyInstallGuid";

std::string TokenService::RefreshToken() const {
    return _storageService->Load<std::string>(REFRESH_TOKEN_KEY);
}

std::string TokenService::InstallGuidToken() const {
    std::string guid = _storageService->Load<std::string>(PLAYER_REFS_KEY_INSTALL_GUID);
    if (!guid.empty()) return guid;
    guid = The<Random>().NewGuid().ToText();
    _storageService->Save(PLAYER_REFS_KEY_INSTALL_GUID, guid);
    return guid;
}

void TokenService::StoreAuthTokens(const std::string& newAccessToken, const std::string& newRefreshToken) {
    accessToken = newAccessToken;
    // An empty text removes the entry instead of being stored, which is how ClearTokens() works.
    newRefreshToken.empty() ? _storageService->Delete(REFRESH_TOKEN_KEY)
                            : _storageService->Save(REFRESH_TOKEN_KEY, newRefreshToken);
}

}  // namespace Olm_Core::EnvCore::Token
