#pragma once

#include "backend/configs/IConfigProvider.h"
#include "backend/configs/NetworkConfig.h"
#include "backend/olm_core/IApiService.h"
#include "backend/olm_core/ITokenService.h"

namespace Olm_Core::EnvCore::Networking {

class IAccessTokenRefresher {
public:
    virtual ~IAccessTokenRefresher() = default;
    virtual bool IsAwaitingNewToken() const = 0;

    // Stores new tokens for the refresh token that is stored. Whoever comes while a refresh is under way
    // takes its outcome.
    virtual Task<Result<>> TryRefreshAccessToken(CancellationToken token = {}) = 0;
};

class AccessTokenRefresher : public IAccessTokenRefresher, public Living {
public:
    AccessTokenRefresher(Ref<Token::ITokenService> tokenService, Ref<IApiService> apiService,
                         Ref<Configs::IConfigProvider<Data::INetworkConfig>> networkConfigsProvider)
        : _tokenService(std::move(tokenService)),
          _apiService(std::move(apiService)),
          _networkConfigsProvider(std::move(networkConfigsProvider)) {}

    bool IsAwaitingNewToken() const override { return !refresh.IsDone(); }
    Task<Result<>> TryRefreshAccessToken(CancellationToken token) override;

private:
    Task<Result<>> Refresh();

    Ref<Token::ITokenService> _tokenService;
    Ref<IApiService> _apiService;
    Ref<Configs::IConfigProvider<Data::INetworkConfig>> _networkConfigsProvider;
    Task<Result<>> refresh = Completed(Result<>());  // the last one
};

}  // namespace Olm_Core::EnvCore::Networking
