#include "activities/cookies/HolidaySortingAnimItemsIn.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::Holiday::HolidaySortingAnimItemsIn)
