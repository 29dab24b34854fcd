/*
 * Stands in for the app's project settings, so that a test can give the backend exactly what it
 * shall read. The getters hand out the same objects that the public fields hold, and those start
 * filled with default-made settings, so no part is null unless a test makes it so.
 */
#pragma once

#include "backend/analytics/AnalyticSettings.h"
#include "backend/api/IProjectSettings.h"
#include "backend/progress/GameDataConfig.h"
#include "presentation/links/ExternalUrlsSettings.h"

// The app's settings as far as the backend's start reads them, to be filled by the test.
class PlainSettings : public Fenn::BackendHub::IProjectSettings, public platform::Living {
    // Readers get a const view of an object that the test may still change through its field. Such
    // a change reaches whoever already holds the part; a new object put into the field does not.
    template <class T>
    using Part = std::shared_ptr<const T>;

public:
    float SessionResetDuration() const override { return 300; }
    Part<Fenn::GameData::GameDataConfig> GetGameDataConfig() const override { return gameData; }
    Part<Fenn::Networking::NetworkSettings> GetNetworkSettings() const override { return network; }
    Part<Fenn::GameService::GamingServiceSettings> GetGamingServiceSettings() const override {
        return gamingService;
    }
    Part<Fenn::Analytic::AnalyticSettings> GetAnalyticsSettings() const override { return analytics; }
    Part<Fenn::UI::ExternalUrlsSettings> GetExternalUrlsSettings() const override { return urls; }
    std::string RateAppURL() const override { return "market://details?id=tindle"; }
    std::string ContactUsURL() const override { return "mailto:hello@tindle.example"; }

    std::shared_ptr<Fenn::GameData::GameDataConfig> gameData =
        std::make_shared<Fenn::GameData::GameDataConfig>();
    std::shared_ptr<Fenn::Networking::NetworkSettings> network =
        std::make_shared<Fenn::Networking::NetworkSettings>();
    std::shared_ptr<Fenn::GameService::GamingServiceSettings> gamingService =
        std::make_shared<Fenn::GameService::GamingServiceSettings>();
    std::shared_ptr<Fenn::Analytic::AnalyticSettings> analytics =
        std::make_shared<Fenn::Analytic::AnalyticSettings>();
    std::shared_ptr<Fenn::UI::ExternalUrlsSettings> urls = std::make_shared<Fenn::UI::ExternalUrlsSettings>();
};
