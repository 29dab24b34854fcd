#include "presentation/links/UrlLookupService.h"

#include <algorithm>

namespace Fenn::UI {

void UrlLookupService::UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings,
                                            const std::string& systemLanguage,
                                            const UrlTable& overrideTable) {
    urlsLookupTable = overrideTable;
    // What is in the table already stays: the first one of a kind wins.
    const auto addLanguage = [&](const std::string& language) {
        const auto localised = std::ranges::find(urlsSettings.UrlsList, language, &LocalisedUrls::language);
        if (localised == urlsSettings.UrlsList.end()) return;
        for (const KeyedUrl& entry : localised->Urls) urlsLookupTable.emplace(entry.key, entry.url);
    };
    addLanguage(systemLanguage);
    addLanguage("English");
}

std::optional<std::string> UrlLookupService::GetUrl(UrlKey key) const {
    const auto found = urlsLookupTable.find(key);
    return found == urlsLookupTable.end() || found->second.empty() ? std::nullopt
                                                                   : std::optional(found->second);
}

}  // namespace Fenn::UI
