#pragma once

#include "backend/olm_core/ITokenService.h"
#include "core/storage/ILocalStorageService.h"

namespace Olm_Core::EnvCore::Token {

// The older client keeps its refresh token and the installation's identifier in the same entries, and changes
// them at any time: they are read anew at every use.
class TokenService : public ITokenService {
public:
    explicit TokenService(Ref<LocalStorage::ILocalStorageService> storageService)
        : _storageService(std::move(storageService)) {}

    std::string AccessToken() const override { return accessToken; }
    std::string RefreshToken() const override;
    std::string InstallGuidToken() const override;
    void StoreAuthTokens(const std::string& newAccessToken, const std::string& newRefreshToken) override;
    void ClearTokens() { StoreAuthTokens({}, {}); }

private:
    Ref<LocalStorage::ILocalStorageService> _storageService;
    std::string accessToken;
};

}  // namespace Olm_Core::EnvCore::Token
