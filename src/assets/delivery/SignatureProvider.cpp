#include "assets/delivery/SignatureProvider.h"

#include "assets/delivery/RemoteCatalogUrlHelper.h"

namespace Olm_Core::RemoteAssetDelivery {

std::optional<std::string> SignatureProvider::TryGetSignedUrl(const std::string& url) {
    const auto known = _urlsToSignatures.find(url);
    if (known == _urlsToSignatures.end()) return std::nullopt;
    if (known->second.expiry > The<Clock>().UtcNow()) return known->second.signedUrl;
    _urlsToSignatures.erase(known);
    return std::nullopt;
}

Task<> SignatureProvider::RequestSignaturesForUrlsAsync(std::vector<std::string> urls,
                                                        CancellationToken cancellationToken) {
    std::erase_if(urls, [this](const std::string& url) { return TryGetSignedUrl(url).has_value(); });
    if (urls.empty()) co_return;
    cancellationToken.ThrowIfCancelled();
    if (!_urlSigningService) throw SignatureProviderException("There is nobody to sign addresses.");

    // An answer is kept even if nobody waits for it any more.
    const SignedUrls answer = co_await _urlSigningService->SignUrls(
        RemoteCatalogUrlHelper::FormatUrlsForRequest(urls, _bucketName));
    if (answer.Signatures.size() != urls.size())
        throw SignatureProviderException(
            fmt::format("Invalid signature count({}) for urls({}).", answer.Signatures.size(), urls.size()));
    for (size_t i = 0; i < urls.size(); ++i)
        _urlsToSignatures[urls[i]] = {answer.Signatures[i], answer.ExpirationTimeUtc};
}

}  // namespace Olm_Core::RemoteAssetDelivery
