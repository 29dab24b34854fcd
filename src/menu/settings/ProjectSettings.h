#pragma once

#include "backend/analytics/AnalyticSettings.h"
#include "backend/api/IProjectSettings.h"
#include "backend/configs/DeploymentSettings.h"
#include "backend/progress/GameDataConfig.h"
#include "core/app/UpgradeConfig.h"
#include "presentation/links/ExternalUrlsSettings.h"

namespace Varrow::Tindle::Settings {

// What the older services go by. The app has a copy of its own, which the backend may change at the start.
class ProjectSettings : public DataAsset, public Fenn::BackendHub::IProjectSettings {
public:
    static constexpr const char* FixedRemoteConfigVersion = "1.0.1";

    int TargetFrameRate() const { return targetFramerate; }

    float SessionResetDuration() const override { return sessionResetDuration; }
    void SetSessionResetDuration(float seconds) { sessionResetDuration = seconds; }
    std::string ContactUsURL() const override { return contactUsURL; }
    void SetContactUsURL(std::string url) { contactUsURL = std::move(url); }
    bool IsScreenLocked() const { return isScreenLocked; }
    void SetIsScreenLocked(bool on) { isScreenLocked = on; }
    int32_t VersionNumber() const { return versionNumber; }
    void SetVersionNumber(int32_t number) { versionNumber = number; }

    std::string RateAppURL() const override;  // this app's page in the store

    std::shared_ptr<const Fenn::GameData::GameDataConfig> GetGameDataConfig() const override {
        return gameDataConfig;
    }
    std::shared_ptr<const Fenn::Networking::NetworkSettings> GetNetworkSettings() const override {
        return networkSettings;
    }
    std::shared_ptr<const Fenn::GameService::GamingServiceSettings> GetGamingServiceSettings()
        const override {
        return gamingServiceSettings;
    }
    std::shared_ptr<const Fenn::Analytic::AnalyticSettings> GetAnalyticsSettings() const override {
        return analyticSettings;
    }
    std::shared_ptr<const Fenn::UI::ExternalUrlsSettings> GetExternalUrlsSettings() const override {
        return urLsSettings;
    }

    // Takes from the deployment the secrets, and the addresses that are empty here.
    void CompleteWith(const Configs::DeploymentSettings& deployment);

    std::shared_ptr<Fenn::Analytic::AnalyticSettings> analyticSettings;
    std::shared_ptr<Fenn::GameService::GamingServiceSettings> gamingServiceSettings;
    std::shared_ptr<Fenn::Networking::NetworkSettings> networkSettings;
    std::string ASSET_DELIVERY_ACCESS_TOKEN_BASE64;  // a secret
    std::shared_ptr<Fenn::UI::ExternalUrlsSettings> urLsSettings;
    Fenn::Foundation::AppVersion::UpgradeConfigs upgradeConfigs;
    std::shared_ptr<Fenn::GameData::GameDataConfig> gameDataConfig;

private:
    int32_t targetFramerate = 30;                             // frames a second; -1: as many as there can be
    std::string privacyPolicyURL, termsOfServiceURL, faqURL;  // links follow urLsSettings instead
    std::string contactUsURL;
    float sessionResetDuration = 0;  // seconds without the app that end a session
    bool isScreenLocked = false;
    int32_t versionNumber = 0;  // documents with a lower one are refused

    BOOST_DESCRIBE_CLASS(ProjectSettings, (DataAsset),
                         (analyticSettings, gamingServiceSettings, networkSettings,
                          ASSET_DELIVERY_ACCESS_TOKEN_BASE64, urLsSettings, upgradeConfigs, gameDataConfig),
                         (),
                         (targetFramerate, privacyPolicyURL, termsOfServiceURL, faqURL, contactUsURL,
                          sessionResetDuration, isScreenLocked, versionNumber))
    friend void Mark(Marks<ProjectSettings>& marks);
};

}  // namespace Varrow::Tindle::Settings
