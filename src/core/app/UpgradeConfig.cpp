/*
 * Parses dotted version texts and loads the upgrade settings of both platforms from JSON. The
 * settings keep their versions as plain text, and only GetMinVersion and GetRecommendedVersion
 * parse them, on each call. A malformed version therefore shows up there, as the fallback, and not
 * in PopulateFrom.
 */
#include "core/app/UpgradeConfig.h"

#include <charconv>

#include <fmt/ranges.h>

#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Snake, Fenn::Foundation::AppVersion::UpgradeConfig)
PLATFORM_REGISTER(Fenn::Foundation::AppVersion::UpgradeConfigs)

namespace Fenn::Foundation::AppVersion {

std::optional<Version> Version::Parse(std::string_view text) {
    Version version;
    for (const std::string_view part : Split(text, '.')) {
        int number = -1;
        const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
        // The whole part must be digits: "2b" stops early, "-2" is negative, and an empty part or
        // one too large for an int sets the error.
        if (error != std::errc() || end != part.data() + part.size() || number < 0) return std::nullopt;
        version.parts.push_back(number);
    }
    if (version.parts.size() < 2 || version.parts.size() > 4) return std::nullopt;
    return version;
}

std::string Version::ToString() const { return fmt::format("{}", fmt::join(parts, ".")); }

static Version ParseOr(std::string_view text, std::string_view defaultVersion) {
    // The default is parsed only when the text fails, so a bad default goes unnoticed until then,
    // and throws.
    if (const std::optional<Version> version = Version::Parse(text)) return *version;
    if (const std::optional<Version> version = Version::Parse(defaultVersion)) return *version;
    throw ArgumentError(fmt::format("'{}' is no version.", defaultVersion));
}

Version UpgradeConfig::GetMinVersion(std::string_view defaultVersion) const {
    return ParseOr(MinVersion, defaultVersion);
}
Version UpgradeConfig::GetRecommendedVersion(std::string_view defaultVersion) const {
    return ParseOr(RecommendedVersion, defaultVersion);
}

void Mark(Marks<UpgradeConfigs>& marks) {
    marks(&UpgradeConfigs::iOSConfig).JsonName("ios");
    marks(&UpgradeConfigs::androidConfig).JsonName("android");
}

UpgradeConfigs UpgradeConfigs::PopulateFrom(const Json* token) {
    // A missing token and a JSON null count alike.
    return token && !token->is_null() ? FromJson<UpgradeConfigs>(*token, {.citesText = false})
                                      : UpgradeConfigs();
}

}  // namespace Fenn::Foundation::AppVersion
