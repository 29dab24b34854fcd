#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "backend/api/IUrlSigningService.h"

namespace Olm_Core::RemoteAssetDelivery {

class SignatureProviderException : public Error {
public:
    using Error::Error;
};

// The signed forms of the addresses that the app is about to fetch, each as long as it is valid.
class SignatureProvider : public Living {
public:
    SignatureProvider(Ref<IUrlSigningService> urlSigningService, std::string bucketName)
        : _urlSigningService(std::move(urlSigningService)), _bucketName(std::move(bucketName)) {}

    // Has those signed that are new or have expired.
    Task<> RequestSignaturesForUrlsAsync(std::vector<std::string> urls, CancellationToken cancellationToken);

    std::optional<std::string> TryGetSignedUrl(const std::string& url);

private:
    struct Signature {
        std::string signedUrl;
        DateTime expiry;  // from this moment on it is of no use
    };

    Ref<IUrlSigningService> _urlSigningService;
    std::unordered_map<std::string, Signature> _urlsToSignatures;
    std::string _bucketName;
};

}  // namespace Olm_Core::RemoteAssetDelivery
