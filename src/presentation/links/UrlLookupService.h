#pragma once

#include <map>
#include <optional>
#include <string>

#include "presentation/links/ExternalUrlsSettings.h"

namespace Fenn::UI {

using UrlTable = std::map<UrlKey, std::string>;

class IUrlLookupService {
public:
    virtual ~IUrlLookupService() = default;

    // A new table: the addresses of the system's language, English ones for those that it lacks, and in place
    // of both what `overrideTable` has.
    virtual void UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings,
                                      const std::string& systemLanguage, const UrlTable& overrideTable) = 0;

    // None for a key without an address.
    virtual std::optional<std::string> GetUrl(UrlKey key) const = 0;
};

class UrlLookupService : public IUrlLookupService {
public:
    void UpdateUrlLookupTable(const ExternalUrlsSettings& urlsSettings, const std::string& systemLanguage,
                              const UrlTable& overrideTable) override;
    std::optional<std::string> GetUrl(UrlKey key) const override;

private:
    UrlTable urlsLookupTable;
};

}  // namespace Fenn::UI
