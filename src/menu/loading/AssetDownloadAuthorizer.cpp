/*
 * Learns from the content catalogs which servers hold the content, then installs a request hook
 * that adds the access token for those servers, and finally downloads the common content. The hook
 * has to be in place before the download, whose requests need the header.
 */
#include "menu/loading/AssetDownloadAuthorizer.h"

#include <algorithm>

#include "backend/http/Url.h"

PLATFORM_REGISTER(Varrow::Tindle::AssetDownloadAuthorizer)

namespace Varrow::Tindle {

using Fenn::Networking::Url;

Task<> AssetDownloadAuthorizer::Authorize() {
    auto& assets = The<KeyedAssets>();
    const AssetHandle<RuntimeSettings> settings = assets.LoadRuntimeSettings();
    // An id that does not parse as a URL names no server and is passed over.
    for (const CatalogLocation& location : (co_await settings.OrCancelled(Lifetime())).catalogLocations)
        if (const auto url = Url::Parse(location.internalId)) contentServers.push_back(url->Origin());
    settings.Release();
    if (contentServers.empty()) co_return;  // everything is on the device

    // Setting an empty hook gives back the present one, which the new hook then calls first.
    const RequestHook earlier = assets.SetRequestHook(nullptr);
    assets.SetRequestHook([earlier, self = Ref<AssetDownloadAuthorizer>(this)](AssetRequest& request) {
        if (earlier) earlier(request);
        // The hook stays set after this method ends, so it checks that the authorizer is still
        // there.
        if (self) self->EditWebRequestURL(request);
    });
    const AssetHandle<> download = assets.DownloadDependencies("default");
    try {
        co_await download.OrCancelled(Lifetime());
    } catch (const Error& error) {
        Log::Warning(fmt::format("The common content is not complete: {}", error.what()));
    }
    download.Release();
}

// An earlier hook may have led the request elsewhere.
void AssetDownloadAuthorizer::EditWebRequestURL(AssetRequest& request) const {
    const std::string& token = projectSettings->ASSET_DELIVERY_ACCESS_TOKEN_BASE64;
    const auto url = Url::Parse(request.address);
    // The origin is compared after the earlier hook has run, so a request led to another server
    // goes without the token.
    if (url && !token.empty() && std::ranges::find(contentServers, url->Origin()) != contentServers.end())
        request.headers.emplace_back("Authorization", "Basic " + token);
}

}  // namespace Varrow::Tindle
