#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/locales/Locales.h"

// What content is asked for by: "Common" and "Window" for everybody, an activity by its id, and the parts of
// each that are in one language by the same word, "-" and the language: "Common-de".
namespace Varrow::Tindle::RemoteAssetDelivery::AssetLabels {

constexpr const char* Common = "Common";
constexpr const char* Window = "Window";

std::vector<std::string> GetLabelsWithLocales(const std::vector<std::string>& keys,
                                              const std::vector<Ref<Locale>>& locales);

// For the selected locale, and for the one that it falls back to, if any.
bool IsCurrentLocaleWithFallback();
std::vector<std::string> GetLabelsWithCurrentLocale(const std::vector<std::string>& keys);
std::optional<std::vector<std::string>> GetLabelsWithFallbackLocale(const std::vector<std::string>& keys);

std::string GetCurrentLocaleLabel();  // "Locale-de"

}  // namespace Varrow::Tindle::RemoteAssetDelivery::AssetLabels
