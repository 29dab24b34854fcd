/*
 * Data assets that hold the activities in two levels: a tag catalogue lists tags, and each tag
 * lists activities. The described private fields carry the data, and others read it through the
 * catalogue interfaces.
 */
#pragma once

#include "app/catalogue/ActivityData.h"

namespace Olm_Core::EnvCore::Activities::Catalogues {

// The base is virtual because TagActivityCatalogue also reaches IActivityCatalogue through its tag
// interface; sharing one base lets this Items() serve both paths.
class ActivityCatalogue : public DataAsset, public virtual IActivityCatalogue {
public:
    DataStructures::ReadOnlyList<Item> Items() const override;

private:
    std::vector<std::shared_ptr<ActivityData>> _items;

    BOOST_DESCRIBE_CLASS(ActivityCatalogue, (DataAsset), (), (), (_items))
};

class TagActivityCatalogue : public ActivityCatalogue, public ITagActivityCatalogue {
public:
    const std::string& TagName() const override { return _tagName; }
    // The tag name doubles as the identifier, so GetItem("free") on a tag catalogue finds the
    // "free" tag.
    const std::string& Identificator() const override { return _tagName; }

private:
    std::string _tagName;

    BOOST_DESCRIBE_CLASS(TagActivityCatalogue, (ActivityCatalogue), (), (), (_tagName))
};

class TagCatalogue : public DataAsset, public ITagCatalogue {
public:
    DataStructures::ReadOnlyList<Item> Items() const override;
    const std::string& CatalogueName() const override { return _catalogueName; }
    Item GetActivityCatalogue(const std::string& activityId) const override;
    std::vector<Item> GetActivityCatalogues(const std::string& activityId) const override;

private:
    std::string _catalogueName;
    std::vector<std::shared_ptr<TagActivityCatalogue>> _items;

    BOOST_DESCRIBE_CLASS(TagCatalogue, (DataAsset), (), (), (_catalogueName, _items))
};

}  // namespace Olm_Core::EnvCore::Activities::Catalogues
