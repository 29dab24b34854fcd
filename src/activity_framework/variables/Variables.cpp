#include "activity_framework/variables/Variables.h"

namespace Olm_Core::Templates::Base::Variables {

static const Registered<BoolVariable, IntVariable, FloatVariable, Vector3Variable, StringVariable,
                        TransformVariable, OperationVariable, VariableSelector>
    registered;

}  // namespace Olm_Core::Templates::Base::Variables
