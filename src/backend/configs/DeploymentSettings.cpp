/*
 * Fills the deployment settings from the JSON file named by an environment variable, once per
 * constructed object. Errors are logged and do not leave the constructor.
 */
#include "backend/configs/DeploymentSettings.h"

#include <cstdlib>

#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Varrow::Tindle::Configs::DeploymentSettings)

namespace Varrow::Tindle::Configs {

DeploymentSettings::DeploymentSettings() {
    const char* const path = std::getenv("TINDLE_DEPLOYMENT");
    // An unset variable and an empty one count alike, and neither is logged.
    if (!path || !*path) return;
    try {
        const std::optional<std::string> text = ReadFile(path);
        if (!text) throw Error("The file cannot be read.");
        // The file holds credentials and errors go to the log, so they must not cite its text.
        const ReadingRules rules = {.unknownMembers = ReadingRules::Unknown::Reported, .citesText = false};
        ReadJsonInto(this, FormOf<DeploymentSettings>(), *text, rules);
    } catch (const std::exception& error) {
        Log::Exception(error, std::string("The deployment settings in ") + path);
    }
}

}  // namespace Varrow::Tindle::Configs
