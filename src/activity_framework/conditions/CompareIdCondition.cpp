/*
 * Registers CompareIdCondition, whose code is all in its header.
 */
#include "activity_framework/conditions/CompareIdCondition.h"

namespace Olm_Core::Templates::Base::Id {

PLATFORM_REGISTER(CompareIdCondition)

}  // namespace Olm_Core::Templates::Base::Id
