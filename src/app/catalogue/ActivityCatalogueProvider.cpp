/*
 * Answers questions about tags in two steps: first the tag's own catalogue is looked up, then the
 * activity or the named catalogue within it. Either step may find nothing, and the result is then
 * an empty string or list, not an error.
 */
#include "app/catalogue/ActivityCatalogueProvider.h"

namespace Varrow::Tindle::Activities {

std::string ActivityCatalogueProvider::GetActivityCatalogueByTag(const std::string& activityId,
                                                                 const std::string& tag) const {
    const auto tags = _tagCatalogueProvider->GetTagCatalogue(tag);
    const auto catalogue = tags ? tags->GetActivityCatalogue(activityId) : nullptr;
    return catalogue ? catalogue->TagName() : "";
}

bool ActivityCatalogueProvider::TryGetActivityCatalogueByTag(const std::string& activityId,
                                                             const std::string& tag,
                                                             std::string& catalogueName) const {
    // The output is overwritten in either case, so after a false it is empty and the caller's
    // earlier value is gone.
    catalogueName = GetActivityCatalogueByTag(activityId, tag);
    return !catalogueName.empty();
}

std::vector<std::string> ActivityCatalogueProvider::GetActivityCataloguesByTag(const std::string& activityId,
                                                                               const std::string& tag) const {
    std::vector<std::string> names;
    // Collects all catalogues that hold the activity, where GetActivityCatalogueByTag gives a
    // single name.
    if (const auto tags = _tagCatalogueProvider->GetTagCatalogue(tag))
        for (const auto& catalogue : tags->GetActivityCatalogues(activityId))
            names.push_back(catalogue->TagName());
    return names;
}

Olm_Core::DataStructures::ReadOnlyList<ActivityCatalogueProvider::Activity>
ActivityCatalogueProvider::GetActivitiesByTags(const std::string& tag,
                                               const std::string& catalogueName) const {
    const auto tags = _tagCatalogueProvider->GetTagCatalogue(tag);
    // A catalogue that exists but has no items returns its empty list from here, without the log
    // entry.
    if (const auto catalogue = tags ? tags->GetItem(catalogueName) : nullptr) return catalogue->Items();
    Log::Info(fmt::format("[ActivityCatalogueProvider] No activities found for tag {} in catalogue {}",
                          catalogueName, tag));
    return {};
}

}  // namespace Varrow::Tindle::Activities
