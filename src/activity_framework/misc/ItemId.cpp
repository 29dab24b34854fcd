#include "activity_framework/misc/ItemId.h"

#include "activity_framework/base/Registered.h"

namespace Olm_Core::Templates::Base::Misc {

static const Registered<ItemId, ItemName> registered;

}  // namespace Olm_Core::Templates::Base::Misc
