/*
 * Finds the signer's address from another endpoint's and posts paths to it, handing back the
 * signed addresses with their time of expiry.
 */
#include "backend/api/UrlSigningService.h"

#include "backend/api/records/UrlSigningRecords.h"
#include "backend/http/Url.h"

namespace Fenn::GamingService::UrlSigning {

using Networking::ApiRequest;
using Networking::BodyRequest;

constexpr const char* signerPath = "/signer";

UrlSignerEndpointProvider::UrlSignerEndpointProvider(const std::string& endpointUrl) {
    // Only the origin is kept, so the endpoint's own path does not end up before "/signer". Text
    // that does not parse is used whole: "abc" gives "abc/signer".
    const std::optional<Networking::Url> url = Networking::Url::Parse(endpointUrl);
    _endpointUrl = (url ? url->Origin() : endpointUrl) + signerPath;
}

// The provider is asked once, here, and is not kept, so a later change of its address has no
// effect.
UrlSigningService::UrlSigningService(Ref<IUrlSignerEndpointProvider> provider,
                                     Ref<Networking::IApiClient> apiClient)
    : _apiClient(std::move(apiClient)), _endpointUrl(provider ? provider->GetEndpointUrl() : signerPath) {}

Task<Olm_Core::RemoteAssetDelivery::SignedUrls> UrlSigningService::SignUrls(std::vector<std::string> urls) {
    // Only the content type goes along as a header; unlike the account's services, this one has no
    // token manager to take an access token from.
    BodyRequest<SignUrlsRequestDto> request{{_endpointUrl, ApiRequest::GetContentTypeHeader()},
                                            {std::move(urls)}};
    SignaturesDto answer = co_await _apiClient->Post<SignaturesDto>(std::move(request));
    co_return {std::move(answer.Signatures), answer.ExpirationTimeUtc};
}

}  // namespace Fenn::GamingService::UrlSigning
