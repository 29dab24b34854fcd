#include "activity_framework/conditions/CompareIdCondition.h"

#include "activity_framework/base/Registered.h"

namespace Olm_Core::Templates::Base::Id {

static const Registered<CompareIdCondition> registered;

}  // namespace Olm_Core::Templates::Base::Id
