#include "backend/olm_core/ApiService.h"

#include "backend/http/NetworkSettings.h"
#include "backend/olm_core/HttpErrors.h"
#include "platform/tasks/Waits.h"

namespace Olm_Core::EnvCore::Networking {

using Olm_Core::Networking::IWebResponse;
using Olm_Core::Networking::Errors::TransientError;
using Olm_Core::Networking::Errors::UnauthorizedError;

ApiService::ApiService(Ref<Olm_Core::Networking::IWebRequestSender> webRequestSender,
                       Ref<Configs::IConfigProvider<Data::INetworkConfig>> networkConfigsProvider,
                       Ref<Token::ITokenService> tokenService, Ref<Converter::IDataSerializer> dataSerializer)
    : _webRequestSender(std::move(webRequestSender)),
      _networkConfigsProvider(std::move(networkConfigsProvider)),
      _tokenService(std::move(tokenService)),
      _dataSerializer(std::move(dataSerializer)),
      _accessTokenRefresher(
          std::make_shared<AccessTokenRefresher>(_tokenService, this, _networkConfigsProvider)) {}

// The configuration may come, go and change while a call waits.
Data::INetworkConfig ApiService::Network() const {
    const auto current = _networkConfigsProvider->Current();
    Data::INetworkConfig network = current ? *current : Data::INetworkConfig();
    if (network.InitialRetryDelay <= 0)
        network.InitialRetryDelay = Fenn::Networking::NetworkSettings::defaultRetryDelay;
    return network;
}

Task<Result<std::shared_ptr<void>>> ApiService::Send(ApiCall call, CancellationToken token) {
    std::optional<std::string> body;
    if (call.body) body = _dataSerializer->Serialize(call.body->value.get(), *call.body->form);
    auto headers = call.request.Headers;
    bool mayRefresh = call.request.IsAuthorized;
    std::shared_ptr<IWebResponse> response;

    for (int attempt = 0; attempt < Network().MaxRetryCount; ++attempt) {
        if (call.request.IsAuthorized && _tokenService->AccessToken().empty()) {
            mayRefresh = false;
            co_await _accessTokenRefresher->TryRefreshAccessToken(token);
        }
        const std::string accessToken = _tokenService->AccessToken();
        if (call.request.IsAuthorized) headers["Authorization"] = "Bearer " + accessToken;

        response = co_await _webRequestSender->Send(call.request.Url, call.method, body, headers,
                                                    call.request.HoldsTokens, token);
        if (response->IsSuccess()) co_return Read(response->Text(), *call.answer);

        const Utils::ResultOptionTool::Errors errors(response->Errors());
        if (mayRefresh && errors.Any<UnauthorizedError>()) {
            mayRefresh = false;
            const bool isReplaced = _tokenService->AccessToken() != accessToken;  // by another call's refresh
            if (!isReplaced) co_await _accessTokenRefresher->TryRefreshAccessToken(token);
            continue;
        }
        if (!errors.Any<TransientError>()) break;
        co_await Delay(Network().InitialRetryDelay, token);
    }
    co_return response->Errors();
}

Result<std::shared_ptr<void>> ApiService::Read(const std::string& text, const ValueForm& answer) const {
    try {
        std::shared_ptr<void> value = answer.make();
        _dataSerializer->Deserialize(value.get(), answer, text);
        return value;
    } catch (const std::exception&) {
        return Caught();
    }
}

}  // namespace Olm_Core::EnvCore::Networking
