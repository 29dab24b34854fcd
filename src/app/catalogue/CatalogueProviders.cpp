/*
 * Looks up activities by identifier and catalogues by name. A miss is logged as an error and comes
 * back as a null pointer rather than an exception, so callers have to test the result.
 */
#include "app/catalogue/CatalogueProviders.h"

namespace Olm_Core::EnvCore::Activities {

std::shared_ptr<IActivityInfo> ActivityInfoProvider::GetActivity(const std::string& identifier) const {
    auto activity = _activityCatalogue->GetItem(identifier);
    if (!activity) Log::Error("[ActivityInfoProvide] No Activity found for identifier " + identifier);
    return activity;
}

namespace Catalogues {

TagActivityCatalogueProvider::Item TagActivityCatalogueProvider::GetCatalogue(
    const std::string& tagName) const {
    // A linear search in list order: of two catalogues with the same tag name, the first wins.
    for (const Item& catalogue : _catalogues)
        if (catalogue->TagName() == tagName) return catalogue;
    Log::Error("[TagActivityCatalogueProvider] No Tag found for tagName " + tagName);
    return nullptr;
}

TagCatalogueProvider::Item TagCatalogueProvider::GetTagCatalogue(const std::string& catalogueName) const {
    for (const Item& catalogue : _catalogues)
        if (catalogue->CatalogueName() == catalogueName) return catalogue;
    Log::Error("[TagCatalogueProvider] No Tag found for tagName " + catalogueName);
    return nullptr;
}

}  // namespace Catalogues

}  // namespace Olm_Core::EnvCore::Activities
