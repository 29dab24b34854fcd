/*
 * Holds the settings a server sends as a tree of plain structs. GameConfigModelDto is the envelope
 * with the ids, the version and the overrides; its data points to a RemoteConfig, which in turn
 * points to one struct for each section. BOOST_DESCRIBE_CLASS names the members that code working
 * by description can see, so a field that is not in such a list takes no part in reading or
 * writing. CompletedBy does not change the document it is called on but gives a read-only one for
 * use with a deployment.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "backend/api/records/ConfigRecords.h"
#include "backend/configs/GamingServiceConfig.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/configs/NetworkConfig.h"
#include "core/app/UpgradeConfig.h"

// The configuration document and its sections. What a document lacks stays empty, what nobody knows is
// skipped. A section's read-only view is the section itself, except for the backend's addresses.

namespace Varrow::Tindle::Configs {

// Declaring it is enough, because CompletedBy takes it by reference. Code that looks inside needs
// the full type.
struct DeploymentSettings;

namespace URLs {

struct KeyURL {
    std::string Key;
    std::string Url;

    BOOST_DESCRIBE_CLASS(KeyURL, (), (Key, Url), (), ())
};

struct URLsList {
    // A list of pairs and not a map, so the order is kept and nothing here stops a key from
    // occurring twice.
    std::vector<KeyURL> Urls;
    std::string Language;

    BOOST_DESCRIBE_CLASS(URLsList, (), (Urls, Language), (), ())
    friend void Mark(Marks<URLsList>& marks);
};

struct URLsConfig {
    std::string Name;
    std::vector<URLsList> UrlsList;
    int32_t HideFlags = 0;

    BOOST_DESCRIBE_CLASS(URLsConfig, (), (Name, UrlsList, HideFlags), (), ())
    friend void Mark(Marks<URLsConfig>& marks);
};
using IURLsConfig = URLsConfig;

}  // namespace URLs

namespace Upgrade {

using UpgradeConfig = Fenn::Foundation::AppVersion::UpgradeConfigs;
using IUpgradeConfig = UpgradeConfig;
using IPlatformUpgradeConfig = Fenn::Foundation::AppVersion::UpgradeConfig;

}  // namespace Upgrade

namespace MainMenu {

struct FeaturedCategoryConfig {
    std::string Name;
    // No value and an empty list are different: without a value the document said nothing about
    // activities, with an empty list it named none. Test the optional before reading it.
    std::optional<std::vector<std::string>> Activities;  // by their ids

    BOOST_DESCRIBE_CLASS(FeaturedCategoryConfig, (), (Name, Activities), (), ())
};
using IFeaturedCategoryConfig = FeaturedCategoryConfig;

}  // namespace MainMenu

namespace Coloring {

struct ColoringConfig {
    std::string Name;
    int32_t HideFlags = 0;
    float PressHoldDuration = 0;  // seconds

    BOOST_DESCRIBE_CLASS(ColoringConfig, (), (Name, HideFlags, PressHoldDuration), (), ())
    friend void Mark(Marks<ColoringConfig>& marks);
};
using IColoringConfig = ColoringConfig;

}  // namespace Coloring

namespace Bundle {

struct BundleConfig {
    int32_t ServerAuth = 0;
    std::string SigningUrl;

    BOOST_DESCRIBE_CLASS(BundleConfig, (), (ServerAuth, SigningUrl), (), ())
    friend void Mark(Marks<BundleConfig>& marks);
};

}  // namespace Bundle

namespace Analytic {

struct AnalyticConfig {
    std::string Name;
    std::string GameId;
    int32_t HideFlags = 0;
    std::string EndpointUrl;
    int32_t CurrentSender = 0;
    float ThrottleSeconds = 0;

    // Not in the document.
    std::string BasicAuthHeader;  // the credentials in Base64
    // This and the two delays below keep these values unless code sets them, since no document
    // can.
    int MaxRetryAttempts = 5;
    float InitialRetryDelayInSeconds = 1;
    float MaxRetryDelayInSeconds = 30;

    // The credentials header and the three retry values are left out on purpose of this list:
    // reading a document leaves them as they are, and writing one by its description does not give
    // the credentials away.
    BOOST_DESCRIBE_CLASS(AnalyticConfig, (),
                         (Name, GameId, HideFlags, EndpointUrl, CurrentSender, ThrottleSeconds), (), ())
    friend void Mark(Marks<AnalyticConfig>& marks);
};

}  // namespace Analytic

namespace Data {

// The sections are shared pointers and start as null, so check each before use. Copying a
// RemoteConfig copies the pointers and not the sections: to change a section in a copy only, give
// the copy a new section, or the original changes with it.
struct RemoteConfig {
    std::string Name;
    std::string FAQUrl;
    std::shared_ptr<Fenn::Foundation::AppVersion::UpgradeConfigs> Upgrade;
    int32_t HideFlags = 0;
    std::string RateAppUrl;
    std::string ContactUsUrl;
    std::shared_ptr<URLs::URLsConfig> UrlsConfig;
    int32_t VersionNumber = 0;
    std::shared_ptr<Bundle::BundleConfig> BundleConfig;
    int32_t TargetFrameRate = 0;
    std::shared_ptr<Network::NetworkConfig> NetworkConfig;
    std::string PrivacyPolicyUrl;
    std::shared_ptr<Analytic::AnalyticConfig> AnalyticConfig;
    std::string TermsOfServiceUrl;
    // Spelled with a "u", unlike its type. The list below must use the member's spelling.
    std::shared_ptr<Coloring::ColoringConfig> ColouringConfig;
    float SessionResetDuration = 0;  // seconds
    std::shared_ptr<GamingService::GamingServiceConfig> GamingServiceConfig;
    std::shared_ptr<MainMenu::FeaturedCategoryConfig> FeaturedCategoryConfig;

    std::string ContentDeliveryAccessTokenBase64;  // not in the document

    // The document as it counts here: with what no document holds, and the addresses that this one leaves
    // empty.
    std::shared_ptr<const RemoteConfig> CompletedBy(const DeploymentSettings& deployment) const;

    // A new field has to be added here too, or it silently keeps its default whatever the document
    // says.
    BOOST_DESCRIBE_CLASS(RemoteConfig, (),
                         (Name, FAQUrl, Upgrade, HideFlags, RateAppUrl, ContactUsUrl, UrlsConfig,
                          VersionNumber, BundleConfig, TargetFrameRate, NetworkConfig, PrivacyPolicyUrl,
                          AnalyticConfig, TermsOfServiceUrl, ColouringConfig, SessionResetDuration,
                          GamingServiceConfig, FeaturedCategoryConfig),
                         (), ())
    friend void Mark(Marks<RemoteConfig>& marks);
};
using IRemoteConfig = RemoteConfig;

}  // namespace Data

// A document as the server sends it, and as it is cached.
struct GameConfigModelDto : Olm_Core::EnvCore::Configs::IConfigModel<Data::RemoteConfig> {
    int32_t id = 0;
    std::string gameCode;
    std::string configCode;
    std::string version;
    // Null until a document has been read into it, so the envelope can exist without its content.
    std::shared_ptr<Configs::Data::RemoteConfig> data;
    std::vector<Fenn::GamingService::Configs::ConfigOverrideDto> overrides;

    // Differs from the field only in its capital letter. It fulfils IConfigModel and hands out a
    // pointer to const, so readers cannot change the document through it.
    std::shared_ptr<const Configs::Data::RemoteConfig> Data() const override;

    BOOST_DESCRIBE_CLASS(GameConfigModelDto, (), (id, gameCode, configCode, version, data, overrides), (), ())
};

}  // namespace Varrow::Tindle::Configs

namespace Olm_Core::EnvCore::RemoteBundles {
using IBundleConfig = Varrow::Tindle::Configs::Bundle::BundleConfig;
}
namespace Olm_Core::EnvCore::Analytics {
using IAnalyticConfig = Varrow::Tindle::Configs::Analytic::AnalyticConfig;
}
