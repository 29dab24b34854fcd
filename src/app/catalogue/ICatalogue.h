#pragma once

#include "app/catalogue/IActivityInfo.h"
#include "core/results/ReadOnlyCollections.h"

namespace Olm_Core::EnvCore::Activities::Catalogues {

template <class T>
class ICatalogue {
public:
    using Item = std::shared_ptr<T>;

    virtual ~ICatalogue() = default;
    virtual DataStructures::ReadOnlyList<Item> Items() const = 0;  // a new list each time

    // The first of that name, or none.
    Item GetItem(const std::string& id) const {
        return Items().Find([&](const Item& item) { return item->Identificator() == id; });
    }
};

using IActivityCatalogue = ICatalogue<IActivityInfo>;

// The activities that share a tag: those of one theme, say.
class ITagActivityCatalogue : public virtual IActivityCatalogue, public IHaveIdentificator {
public:
    virtual const std::string& TagName() const = 0;
};

// All tags of one kind: "theme", "mechanics", "status".
class ITagCatalogue : public ICatalogue<ITagActivityCatalogue> {
public:
    virtual const std::string& CatalogueName() const = 0;

    // The first with the activity, or none; and all of them.
    virtual Item GetActivityCatalogue(const std::string& activityId) const = 0;
    virtual std::vector<Item> GetActivityCatalogues(const std::string& activityId) const = 0;
};

}  // namespace Olm_Core::EnvCore::Activities::Catalogues
