/*
 * Implements the choice of an activity's preloader.
 */
#include "app/catalogue/ActivityData.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::ActivityData)

namespace Olm_Core::EnvCore::Activities {

std::shared_ptr<Utils::Preload::IPreloader> ActivityData::GetPreloader() {
    if (!_preloader) return Utils::Preload::NoPreload::Instance();
    // The field may hold any DataAsset; one that is not an IPreload makes this cast throw
    // std::bad_cast.
    return dynamic_cast<Utils::Preload::IPreload&>(*_preloader).GetPreloader();
}

}  // namespace Olm_Core::EnvCore::Activities
