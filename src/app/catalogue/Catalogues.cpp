/*
 * Registers the catalogue asset types and turns their stored lists into lists of interface
 * pointers. The searches for an activity in a tag catalogue work on such a list, asking the
 * catalogue of one tag after another through GetItem.
 */
#include "app/catalogue/Catalogues.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::Catalogues::ActivityCatalogue)
PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::Catalogues::TagActivityCatalogue)
PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::Catalogues::TagCatalogue)

namespace Olm_Core::EnvCore::Activities::Catalogues {

DataStructures::ReadOnlyList<ActivityCatalogue::Item> ActivityCatalogue::Items() const {
    return std::vector<Item>(_items.begin(), _items.end());
}

DataStructures::ReadOnlyList<TagCatalogue::Item> TagCatalogue::Items() const {
    return std::vector<Item>(_items.begin(), _items.end());
}

TagCatalogue::Item TagCatalogue::GetActivityCatalogue(const std::string& activityId) const {
    return Items().Find([&](const Item& item) { return item->GetItem(activityId) != nullptr; });
}

// Unlike the single search, this goes through to the end, so an activity under two tags yields
// both catalogues, in list order. The result is empty if none has it.
std::vector<TagCatalogue::Item> TagCatalogue::GetActivityCatalogues(const std::string& activityId) const {
    std::vector<Item> holders;
    for (const Item& item : Items())
        if (item->GetItem(activityId)) holders.push_back(item);
    return holders;
}

}  // namespace Olm_Core::EnvCore::Activities::Catalogues
