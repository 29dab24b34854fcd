#include "activities/suitcases/ClothesItemContainer.h"

PLATFORM_REGISTER(Varrow::Tindle::ClothesItemContainer)
