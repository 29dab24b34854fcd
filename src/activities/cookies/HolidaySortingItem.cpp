#include "activities/cookies/HolidaySortingItem.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::Holiday::HolidaySortingItem)
