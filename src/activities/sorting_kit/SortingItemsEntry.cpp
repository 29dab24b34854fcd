#include "activities/sorting_kit/SortingItemsEntry.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::SortingItemsEntry)
