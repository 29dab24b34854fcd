#include "activities/tidying/BTSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::BathTime::BTSortingAudioManager)
