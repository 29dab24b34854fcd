#include "engines/sorting/UpdateParentCallback.h"

PLATFORM_REGISTER(Fenn::Sorting::UpdateParentCallback)
