/*
 * Looks up activities by tag and tags by activity, on top of the tag catalogues. It holds no data
 * of its own, so each call asks the TagCatalogueProvider anew.
 */
#pragma once

#include "app/catalogue/CatalogueProviders.h"
#include "app/catalogue/CatalogueTags.h"

namespace Varrow::Tindle::Activities {

// Which activities bear a tag, and which tags an activity bears.
class ActivityCatalogueProvider {
public:
    using TagCatalogueProvider = Olm_Core::EnvCore::Activities::Catalogues::TagCatalogueProvider;
    using Activity = std::shared_ptr<Olm_Core::EnvCore::Activities::IActivityInfo>;

    explicit ActivityCatalogueProvider(Ref<TagCatalogueProvider> tagCatalogueProvider)
        : _tagCatalogueProvider(std::move(tagCatalogueProvider)) {}

    // The activity's theme for "theme"; empty when it has none.
    std::string GetActivityCatalogueByTag(const std::string& activityId, const std::string& tag) const;
    // Returns false when the name found is empty, and catalogueName is then empty too.
    bool TryGetActivityCatalogueByTag(const std::string& activityId, const std::string& tag,
                                      std::string& catalogueName) const;
    // For tags that an activity may bear more than once; empty when it bears none.
    std::vector<std::string> GetActivityCataloguesByTag(const std::string& activityId,
                                                        const std::string& tag) const;

    // Takes the tag first and then the catalogue's name within it, for instance "theme" and the
    // name of one theme.
    Olm_Core::DataStructures::ReadOnlyList<Activity> GetActivitiesByTags(
        const std::string& tag, const std::string& catalogueName) const;

private:
    Ref<TagCatalogueProvider> _tagCatalogueProvider;
};

}  // namespace Varrow::Tindle::Activities
