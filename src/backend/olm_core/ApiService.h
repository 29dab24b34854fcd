#pragma once

#include "backend/olm_core/AccessTokenRefresher.h"
#include "core/json/IDataSerializer.h"

namespace Olm_Core::EnvCore::Networking {

// Repeats a call while the server is out of order, and once with a new access token when the old one is
// refused.
class ApiService : public IApiService, public Living {
public:
    ApiService(Ref<Olm_Core::Networking::IWebRequestSender> webRequestSender,
               Ref<Configs::IConfigProvider<Data::INetworkConfig>> networkConfigsProvider,
               Ref<Token::ITokenService> tokenService, Ref<Converter::IDataSerializer> dataSerializer);

protected:
    Task<Result<std::shared_ptr<void>>> Send(ApiCall call, CancellationToken token) override;

private:
    Result<std::shared_ptr<void>> Read(const std::string& text, const ValueForm& answer) const;
    Data::INetworkConfig Network() const;

    Ref<Olm_Core::Networking::IWebRequestSender> _webRequestSender;
    Ref<Configs::IConfigProvider<Data::INetworkConfig>> _networkConfigsProvider;
    Ref<Token::ITokenService> _tokenService;
    Ref<Converter::IDataSerializer> _dataSerializer;
    std::shared_ptr<IAccessTokenRefresher> _accessTokenRefresher;
};

}  // namespace Olm_Core::EnvCore::Networking
