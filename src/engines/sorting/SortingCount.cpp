#include "engines/sorting/SortingCount.h"

PLATFORM_REGISTER(Fenn::Sorting::SortingCount)

namespace Fenn::Sorting {

void SortingCount::SetNr(int value) {
    if (value >= int(numbers.size())) return Log::Warning("Sorting count value outside of array range.");
    for (int i = 0; i < int(numbers.size()); ++i)
        if (numbers[size_t(i)]) numbers[size_t(i)]->SetActive(i == value);
}

}  // namespace Fenn::Sorting
