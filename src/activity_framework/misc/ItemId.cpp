/*
 * Makes the labels by number and by name known to the platform.
 */
#include "activity_framework/misc/ItemId.h"

namespace Olm_Core::Templates::Base::Misc {

PLATFORM_REGISTER(ItemId, ItemName)

}  // namespace Olm_Core::Templates::Base::Misc
