/*
 * Ties the configuration types to their JSON names and completes a document with the deployment
 * settings. The registrations and the Mark functions decide how a document is read;
 * GameConfigModelDto::Data then hands it out by way of CompletedBy. Completion works on copies, so
 * the document as read is never changed.
 */
#include "backend/configs/RemoteConfig.h"

#include "backend/configs/DeploymentSettings.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"

// Types registered with Camel get their JSON names by that rule, the others use the member names
// as they stand. The Mark functions below name the exceptions to either.
PLATFORM_REGISTER(Varrow::Tindle::Configs::GamingService::GamingServiceConfig)
PLATFORM_REGISTER(Varrow::Tindle::Configs::Network::NetworkConfig)
PLATFORM_REGISTER_NAMED(Camel, Varrow::Tindle::Configs::URLs::KeyURL)
PLATFORM_REGISTER(Varrow::Tindle::Configs::URLs::URLsList)
PLATFORM_REGISTER(Varrow::Tindle::Configs::URLs::URLsConfig)
PLATFORM_REGISTER_NAMED(Camel, Varrow::Tindle::Configs::MainMenu::FeaturedCategoryConfig)
PLATFORM_REGISTER(Varrow::Tindle::Configs::Coloring::ColoringConfig)
PLATFORM_REGISTER_NAMED(Camel, Varrow::Tindle::Configs::Bundle::BundleConfig)
PLATFORM_REGISTER_NAMED(Camel, Varrow::Tindle::Configs::Analytic::AnalyticConfig)
PLATFORM_REGISTER(Varrow::Tindle::Configs::Data::RemoteConfig)
PLATFORM_REGISTER(Varrow::Tindle::Configs::GameConfigModelDto)

namespace Varrow::Tindle::Configs {

namespace Network {

// The other described members keep their capitals in the document, as in "MaxRetryDelay".
void Mark(Marks<NetworkConfig>& marks) { marks(&NetworkConfig::HideFlags).JsonName("hideFlags"); }

}  // namespace Network

namespace URLs {

void Mark(Marks<URLsList>& marks) { marks(&URLsList::Language).JsonName("language"); }
void Mark(Marks<URLsConfig>& marks) {
    marks(&URLsConfig::Name).JsonName("name");
    marks(&URLsConfig::HideFlags).JsonName("hideFlags");
}

}  // namespace URLs

namespace Coloring {

void Mark(Marks<ColoringConfig>& marks) {
    marks(&ColoringConfig::Name).JsonName("name");
    marks(&ColoringConfig::HideFlags).JsonName("hideFlags");
}

}  // namespace Coloring

namespace Bundle {

// The rule alone would give "signingUrl", which differs from the document's name in its last
// letters.
void Mark(Marks<BundleConfig>& marks) { marks(&BundleConfig::SigningUrl).JsonName("signingURL"); }

}  // namespace Bundle

namespace Analytic {

// An exception for the same reason as the signing address: the document writes URL in capitals.
void Mark(Marks<AnalyticConfig>& marks) { marks(&AnalyticConfig::EndpointUrl).JsonName("endpointURL"); }

}  // namespace Analytic

namespace Data {

// The document mixes several styles, such as "FAQ_URL" beside "urLsSettings", so no single rule
// would do. Keep the odd capitals, as these are the names that are looked up.
void Mark(Marks<RemoteConfig>& marks) {
    marks(&RemoteConfig::Name).JsonName("name");
    marks(&RemoteConfig::FAQUrl).JsonName("FAQ_URL");
    marks(&RemoteConfig::Upgrade).JsonName("upgrade");
    marks(&RemoteConfig::HideFlags).JsonName("hideFlags");
    marks(&RemoteConfig::RateAppUrl).JsonName("RateAppURL");
    marks(&RemoteConfig::ContactUsUrl).JsonName("ContactUsURL");
    marks(&RemoteConfig::UrlsConfig).JsonName("urLsSettings");
    marks(&RemoteConfig::BundleConfig).JsonName("bundleSettings");
    marks(&RemoteConfig::NetworkConfig).JsonName("networkSettings");
    marks(&RemoteConfig::PrivacyPolicyUrl).JsonName("PrivacyPolicyURL");
    marks(&RemoteConfig::AnalyticConfig).JsonName("analyticSettings");
    marks(&RemoteConfig::TermsOfServiceUrl).JsonName("TermsOfServiceURL");
    marks(&RemoteConfig::ColouringConfig).JsonName("colouringSettings");
    marks(&RemoteConfig::GamingServiceConfig).JsonName("gamingServiceSettings");
    marks(&RemoteConfig::FeaturedCategoryConfig).JsonName("featuredCategoryConfig");
}

static void Fill(std::string& address, const std::string& usual) {
    if (address.empty()) address = usual;
}

// A section of our own: the one that was read may be cached.
template <class T>
static T* Own(std::shared_ptr<T>& section) {
    // The caller's pointer is moved to a fresh copy, while other holders of the old section see no
    // change. A missing section stays missing and gives null, so the blocks below are skipped for
    // it.
    if (section) section = std::make_shared<T>(*section);
    return section.get();
}

std::shared_ptr<const RemoteConfig> RemoteConfig::CompletedBy(const DeploymentSettings& deployment) const {
    // This copies the pointers to the sections, not the sections: each is still shared with this
    // object until Own replaces it, so call Own before writing to one.
    const auto whole = std::make_shared<RemoteConfig>(*this);
    whole->ContentDeliveryAccessTokenBase64 = deployment.ContentAccessToken;
    // The refresh address below needs the server address even when the document has no backend
    // section; then the deployment's counts.
    std::string apiUrl = deployment.ApiUrl;
    if (auto* const game = Own(whole->GamingServiceConfig)) {
        Fill(game->apiUrl, deployment.ApiUrl);
        Fill(game->loginUrl, deployment.LoginUrl);
        apiUrl = game->apiUrl;
    }
    if (auto* const analytics = Own(whole->AnalyticConfig)) {
        Fill(analytics->EndpointUrl, deployment.EndpointUrl);
        // Set without regard to what was there, unlike the address above: the credentials come
        // from the deployment alone.
        analytics->BasicAuthHeader = deployment.BasicCredentials;
    }
    if (auto* const network = Own(whole->NetworkConfig)) {
        // Neither of these two members is read from the document, so there is no value of its own
        // to keep.
        network->NetworkCheckURL = deployment.EndpointUrl;
        network->RefreshAccessTokenUrl = apiUrl + "/Auth/refresh";
    }
    return whole;
}

}  // namespace Data

std::shared_ptr<const Data::RemoteConfig> GameConfigModelDto::Data() const {
    // Each call makes a new completed copy, so keep the result instead of comparing pointers from
    // two calls. Without a document the answer is null.
    return data ? data->CompletedBy(The<DeploymentSettings>()) : nullptr;
}

}  // namespace Varrow::Tindle::Configs
