/*
 * Hands the container three ready-made lookup providers, built from the catalogue lists in the
 * installer's described fields.
 */
#include "app/catalogue/CatalogueInstaller.h"

#include "app/catalogue/CatalogueProviders.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::Catalogues::CatalogueInstaller)

namespace Olm_Core::EnvCore::Activities::Catalogues {

// A vector of pointers to T does not convert to a vector of interface pointers, so the list is
// rebuilt from the range; the catalogues stay shared, while the list is the provider's own.
template <class Provider, class T>
static void BindOver(Container& container, const std::vector<std::shared_ptr<T>>& catalogues) {
    container.Bind<Provider>().Instance(std::make_shared<Provider>(
        std::vector<typename Provider::Item>(catalogues.begin(), catalogues.end())));
}

void CatalogueInstaller::InstallBindings(Container& container) {
    container.Bind<ActivityInfoProvider>().Instance(
        std::make_shared<ActivityInfoProvider>(_allActivitiesCatalogue));
    BindOver<TagActivityCatalogueProvider>(container, _allCategoriesCatalogue);
    BindOver<TagCatalogueProvider>(container, _allTagCatalogues);
}

}  // namespace Olm_Core::EnvCore::Activities::Catalogues
