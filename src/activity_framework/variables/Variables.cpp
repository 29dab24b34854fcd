/*
 * Registers the concrete variable types and the selector, whose code is all in the header.
 */
#include "activity_framework/variables/Variables.h"

namespace Olm_Core::Templates::Base::Variables {

PLATFORM_REGISTER(BoolVariable, IntVariable, FloatVariable, Vector3Variable, StringVariable,
                  TransformVariable, OperationVariable, VariableSelector)

}  // namespace Olm_Core::Templates::Base::Variables
