#pragma once

#include "app/catalogue/Catalogues.h"

namespace Olm_Core::EnvCore::Activities::Catalogues {

// `ActivityInfoProvider`, `TagActivityCatalogueProvider` and `TagCatalogueProvider`, for the whole app.
class CatalogueInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    std::shared_ptr<TagActivityCatalogue> _allActivitiesCatalogue;
    std::vector<std::shared_ptr<TagActivityCatalogue>> _allCategoriesCatalogue;  // as the menu shows them
    std::vector<std::shared_ptr<TagCatalogue>> _allTagCatalogues;

    BOOST_DESCRIBE_CLASS(CatalogueInstaller, (Installer), (), (),
                         (_allActivitiesCatalogue, _allCategoriesCatalogue, _allTagCatalogues))
};

}  // namespace Olm_Core::EnvCore::Activities::Catalogues
