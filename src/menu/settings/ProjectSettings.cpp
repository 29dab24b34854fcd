/*
 * Builds the store address and fills gaps in the settings from the deployment's values.
 * ProjectSettingsManager calls CompleteWith after it has read a document into a copy of the
 * settings.
 */
#include "menu/settings/ProjectSettings.h"

PLATFORM_REGISTER(Varrow::Tindle::Settings::ProjectSettings)

namespace Varrow::Tindle::Settings {

void Mark(Marks<ProjectSettings>& marks) {
    using Settings = ProjectSettings;
    marks.Property<std::string>("ContactUsURL", &Settings::ContactUsURL, &Settings::SetContactUsURL);
    marks.Property<float>("SessionResetDuration", &Settings::SessionResetDuration,
                          &Settings::SetSessionResetDuration);
    marks.Property<bool>("IsScreenLocked", &Settings::IsScreenLocked, &Settings::SetIsScreenLocked);
    marks.Property<int32_t>("VersionNumber", &Settings::VersionNumber, &Settings::SetVersionNumber);
}

std::string ProjectSettings::RateAppURL() const { return "market://details?id=" + The<Facts>().packageId; }

// An address that is already set wins, so a repeated call changes nothing.
static void FillEmpty(std::string& address, const std::string& with) {
    if (address.empty()) address = with;
}

// Either group of settings may be null and is then passed over. The groups are changed through
// their shared pointers, so other holders of the same object see the new values.
void ProjectSettings::CompleteWith(const Configs::DeploymentSettings& deployment) {
    if (gamingServiceSettings) {
        FillEmpty(gamingServiceSettings->apiUrl, deployment.ApiUrl);
        FillEmpty(gamingServiceSettings->loginUrl, deployment.LoginUrl);
    }
    if (analyticSettings) {
        FillEmpty(analyticSettings->endpointUrl, deployment.EndpointUrl);
        // Unlike the addresses, this is overwritten even if it already holds something.
        analyticSettings->basicAuthHeader = deployment.BasicCredentials;
    }
    FillEmpty(ASSET_DELIVERY_ACCESS_TOKEN_BASE64, deployment.ContentAccessToken);
}

}  // namespace Varrow::Tindle::Settings
