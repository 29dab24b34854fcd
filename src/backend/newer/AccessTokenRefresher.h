/*
 * Declares how expired access is renewed, with one refresh shared by everybody who asks. The task
 * of the latest refresh is kept as a member, and its state answers whether new tokens are still
 * awaited. Token service, API service and network settings are handed in from outside.
 */
#pragma once

#include "backend/configs/IConfigProvider.h"
#include "backend/configs/NetworkConfig.h"
#include "backend/newer/IApiService.h"
#include "backend/newer/ITokenService.h"

namespace Olm_Core::EnvCore::Networking {

class IAccessTokenRefresher {
public:
    virtual ~IAccessTokenRefresher() = default;
    // True only while a refresh is running; it says nothing about how the last one ended.
    virtual bool IsAwaitingNewToken() const = 0;

    // Stores new tokens for the refresh token that is stored. Whoever comes while a refresh is under way
    // takes its outcome.
    virtual platform::Task<Result<>> TryRefreshAccessToken(platform::CancellationToken token = {}) = 0;
};

class AccessTokenRefresher : public IAccessTokenRefresher, public platform::Living {
public:
    AccessTokenRefresher(platform::Ref<Token::ITokenService> tokenService,
                         platform::Ref<IApiService> apiService,
                         platform::Ref<Configs::IConfigProvider<Data::INetworkConfig>> networkConfigsProvider)
        : _tokenService(std::move(tokenService)),
          _apiService(std::move(apiService)),
          _networkConfigsProvider(std::move(networkConfigsProvider)) {}

    bool IsAwaitingNewToken() const override { return !refresh.IsDone(); }
    // The default token belongs to the interface's declaration, so a call through this class
    // itself has to pass one.
    platform::Task<Result<>> TryRefreshAccessToken(platform::CancellationToken token) override;

private:
    // Takes no cancellation token, so no single caller's token is passed into the work that others
    // may share.
    platform::Task<Result<>> Refresh();

    platform::Ref<Token::ITokenService> _tokenService;
    platform::Ref<IApiService> _apiService;
    platform::Ref<Configs::IConfigProvider<Data::INetworkConfig>> _networkConfigsProvider;
    // Starts as a finished task, so that IsAwaitingNewToken is false before the first refresh and
    // there is no empty task to check for.
    platform::Task<Result<>> refresh = platform::Completed(Result<>());  // the last one
};

}  // namespace Olm_Core::EnvCore::Networking
