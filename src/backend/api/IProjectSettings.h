#pragma once

#include <memory>
#include <string>

#include "backend/api/GamingServiceSettings.h"
#include "backend/http/NetworkSettings.h"
#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace Fenn::Analytic {
class AnalyticSettings;
}
namespace Fenn::GameData {
class GameDataConfig;
}
namespace Fenn::UI {
class ExternalUrlsSettings;
}

namespace Fenn::BackendHub {

// What the backend's start needs to know of the app's settings.
class IProjectSettings {
public:
    virtual ~IProjectSettings() = default;
    virtual float SessionResetDuration() const = 0;  // seconds in the background that end a session
    virtual std::shared_ptr<const GameData::GameDataConfig> GetGameDataConfig() const = 0;
    virtual std::shared_ptr<const Networking::NetworkSettings> GetNetworkSettings() const = 0;
    virtual std::shared_ptr<const GameService::GamingServiceSettings> GetGamingServiceSettings() const = 0;
    virtual std::shared_ptr<const Analytic::AnalyticSettings> GetAnalyticsSettings() const = 0;
    virtual std::shared_ptr<const UI::ExternalUrlsSettings> GetExternalUrlsSettings() const = 0;
    virtual std::string RateAppURL() const = 0;
    virtual std::string ContactUsURL() const = 0;
};

// A part of the settings that the project's data may have left out.
template <class T>
std::shared_ptr<const T> Present(std::shared_ptr<const T> part) {
    if (!part) throw NullReferenceError("The project's settings have no " + TypeName(typeid(T)) + ".");
    return part;
}

}  // namespace Fenn::BackendHub
