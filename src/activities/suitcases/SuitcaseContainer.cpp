#include "activities/suitcases/SuitcaseContainer.h"

PLATFORM_REGISTER(Varrow::Tindle::SuitcaseContainer)
