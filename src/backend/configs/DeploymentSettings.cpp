#include "backend/configs/DeploymentSettings.h"

#include <cstdlib>

#include "backend/api/records/WireNames.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/description/Records.h"

PLATFORM_REGISTER(Varrow::Tindle::Configs::DeploymentSettings)

namespace Varrow::Tindle::Configs {

void Mark(platform::Marks<DeploymentSettings>& marks) { Fenn::GamingService::UseWireNames(marks); }

DeploymentSettings::DeploymentSettings() {
    const char* const path = std::getenv("TINDLE_DEPLOYMENT");
    if (!path || !*path) return;
    try {
        const std::optional<std::string> text = platform::ReadFile(path);
        if (!text) throw platform::Error("The file cannot be read.");
        const platform::ReadingRules rules = {.unknownMembers = platform::ReadingRules::Unknown::Reported,
                                              .citesText = false};
        platform::ReadJsonInto(this, platform::FormOf<DeploymentSettings>(), *text, rules);
    } catch (const std::exception& error) {
        platform::Log::Exception(error, std::string("The deployment settings in ") + path);
    }
}

}  // namespace Varrow::Tindle::Configs
