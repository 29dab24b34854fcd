/*
 * Three read-only lookups, which the installer fills once for everybody to share. Each takes its
 * catalogues in the constructor and has no way to exchange them later. They are held through
 * interfaces, so callers do not depend on the concrete asset classes.
 */
#pragma once

#include "app/catalogue/ICatalogue.h"

// Each finds by name, and tells the log what it has not found.

namespace Olm_Core::EnvCore::Activities {

class ActivityInfoProvider {
public:
    explicit ActivityInfoProvider(std::shared_ptr<Catalogues::IActivityCatalogue> activityCatalogue)
        : _activityCatalogue(std::move(activityCatalogue)) {}
    std::shared_ptr<IActivityInfo> GetActivity(const std::string& identifier) const;

private:
    std::shared_ptr<Catalogues::IActivityCatalogue> _activityCatalogue;
};

namespace Catalogues {

class TagActivityCatalogueProvider {
public:
    using Item = std::shared_ptr<ITagActivityCatalogue>;
    explicit TagActivityCatalogueProvider(std::vector<Item> catalogues)
        : _catalogues(std::move(catalogues)) {}
    Item GetCatalogue(const std::string& tagName) const;

private:
    // Order matters, since the first match is returned.
    std::vector<Item> _catalogues;
};

class TagCatalogueProvider {
public:
    using Item = std::shared_ptr<ITagCatalogue>;
    explicit TagCatalogueProvider(std::vector<Item> catalogues) : _catalogues(std::move(catalogues)) {}
    Item GetTagCatalogue(const std::string& catalogueName) const;

private:
    std::vector<Item> _catalogues;
};

}  // namespace Catalogues

}  // namespace Olm_Core::EnvCore::Activities
