#pragma once

#include "backend/api/IUrlSigningService.h"
#include "backend/http/IApiClient.h"

namespace Fenn::GamingService::UrlSigning {

class IUrlSignerEndpointProvider {
public:
    virtual ~IUrlSignerEndpointProvider() = default;
    virtual std::string GetEndpointUrl() const = 0;
};

// The signer stands at the root of the host that takes the analytics events.
class UrlSignerEndpointProvider : public IUrlSignerEndpointProvider {
public:
    explicit UrlSignerEndpointProvider(const std::string& endpointUrl);
    std::string GetEndpointUrl() const override { return _endpointUrl; }

private:
    std::string _endpointUrl;
};

class UrlSigningService : public Olm_Core::RemoteAssetDelivery::IUrlSigningService, public Living {
public:
    // Without a provider the address is "/signer", which leads nowhere.
    UrlSigningService(Ref<IUrlSignerEndpointProvider> urlSignerEndpointProvider,
                      Ref<Networking::IApiClient> apiClient);

    Task<Olm_Core::RemoteAssetDelivery::SignedUrls> SignUrls(std::vector<std::string> urls) override;

private:
    Ref<Networking::IApiClient> _apiClient;
    std::string _endpointUrl;
};

}  // namespace Fenn::GamingService::UrlSigning
