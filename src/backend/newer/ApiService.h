#pragma once

#include "backend/newer/AccessTokenRefresher.h"
#include "core/json/IDataSerializer.h"

namespace Olm_Core::EnvCore::Networking {

// Repeats a call while the server is out of order, and once with a new access token when the old one is
// refused.
class ApiService : public IApiService, public platform::Living {
public:
    ApiService(platform::Ref<Olm_Core::Networking::IWebRequestSender> webRequestSender,
               platform::Ref<Configs::IConfigProvider<Data::INetworkConfig>> networkConfigsProvider,
               platform::Ref<Token::ITokenService> tokenService,
               platform::Ref<Converter::IDataSerializer> dataSerializer);

protected:
    platform::Task<Result<std::shared_ptr<void>>> Send(ApiCall call,
                                                       platform::CancellationToken token) override;

private:
    Result<std::shared_ptr<void>> Read(const std::string& text, const platform::ValueForm& answer) const;
    Data::INetworkConfig Network() const;

    platform::Ref<Olm_Core::Networking::IWebRequestSender> _webRequestSender;
    platform::Ref<Configs::IConfigProvider<Data::INetworkConfig>> _networkConfigsProvider;
    platform::Ref<Token::ITokenService> _tokenService;
    platform::Ref<Converter::IDataSerializer> _dataSerializer;
    std::shared_ptr<IAccessTokenRefresher> _accessTokenRefresher;
};

}  // namespace Olm_Core::EnvCore::Networking
