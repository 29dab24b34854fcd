/*
 * Makes the labels of localised content by joining a key and a language code. The selected locale
 * is read anew on each call, so labels made before a language change keep the old language.
 */
#include "app/content/AssetLabels.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

std::vector<std::string> AssetLabels::GetLabelsWithLocales(const std::vector<std::string>& keys,
                                                           const std::vector<Ref<Locale>>& locales) {
    std::vector<std::string> labels;
    // Locales form the outer loop: keys Common, Window with de, fr give Common-de, Window-de,
    // Common-fr, Window-fr.
    for (const Ref<Locale>& locale : locales)
        for (const std::string& key : keys) labels.push_back(key + "-" + locale->Code());
    return labels;
}

std::vector<std::string> AssetLabels::GetLabelsWithCurrentLocale(const std::vector<std::string>& keys) {
    return GetLabelsWithLocales(keys, {The<Locales>().Selected()});
}

// Takes the first fallback alone; null when the selected locale has none.
static Ref<Locale> Fallback() {
    const std::vector<Ref<Locale>>& fallbacks = The<Locales>().Selected()->Fallbacks();
    return fallbacks.empty() ? nullptr : fallbacks.front();
}

bool AssetLabels::IsCurrentLocaleWithFallback() { return bool(Fallback()); }

std::optional<std::vector<std::string>> AssetLabels::GetLabelsWithFallbackLocale(
    const std::vector<std::string>& keys) {
    const Ref<Locale> fallback = Fallback();
    // Nullopt rather than an empty list lets the caller leave the whole group out.
    if (!fallback) return std::nullopt;
    return GetLabelsWithLocales(keys, {fallback});
}

std::string AssetLabels::GetCurrentLocaleLabel() { return "Locale-" + The<Locales>().Selected()->Code(); }

}  // namespace Varrow::Tindle::RemoteAssetDelivery
