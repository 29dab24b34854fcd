#include "backend/olm_core/AccessTokenRefresher.h"

#include "backend/api/records/AuthRecords.h"
#include "platform/description/Register.h"

namespace Olm_Core::EnvCore::Networking {

namespace Data {

using RefreshResultDto = Fenn::GamingService::Auth::RefreshResult;

struct RefreshRequestDto {
    std::string RefreshToken;

    BOOST_DESCRIBE_CLASS(RefreshRequestDto, (), (RefreshToken), (), ())
};
PLATFORM_REGISTER(RefreshRequestDto)

}  // namespace Data

Task<Result<>> AccessTokenRefresher::TryRefreshAccessToken(CancellationToken token) {
    if (!IsAwaitingNewToken()) refresh = Refresh();
    co_return co_await refresh.OrCancelled(std::move(token));
}

Task<Result<>> AccessTokenRefresher::Refresh() {
    const std::string refreshToken = _tokenService->RefreshToken();
    if (refreshToken.empty()) co_return Result<>::Fail("Refresh token is empty");

    const auto network = _networkConfigsProvider->Current();
    const std::string url = network ? network->RefreshAccessTokenUrl : "";
    const Result<Data::RefreshResultDto> answer = co_await _apiService->Post<Data::RefreshResultDto>(
        BodyRequest{{.Url = url, .HoldsTokens = true}, Data::RefreshRequestDto{refreshToken}});
    const std::string newAccessToken = answer.Value().AccessToken.value_or("");
    const std::string newRefreshToken = answer.Value().RefreshToken.value_or("");
    if (newAccessToken.empty() || newRefreshToken.empty())
        co_return Result<>::Fail("Failed to get access token");

    _tokenService->StoreAuthTokens(newAccessToken, newRefreshToken);
    co_return Result<>::Success();
}

}  // namespace Olm_Core::EnvCore::Networking
