#pragma once

#include <algorithm>

#include "platform/base/Maths.h"
#include "platform/runtime/Random.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Utils {

namespace ListUtils {

// In place, with a generator of its own.
template <class List>
List& Shuffle(List& items) {
    Random().Shuffle(items);
    return items;
}

// The place of any one of them, but not the last one again where there is a choice. -1: none was the last.
inline int AnotherPlace(int count, int last) {
    if (last < 0 || last >= count || count < 2) return The<Random>().Whole(0, count);
    return (last + The<Random>().Whole(1, count)) % count;
}

}  // namespace ListUtils

namespace CollectionUtils {

// action(element, index)
template <class Collection, class Action>
void IterateWithIndex(Collection&& collection, Action action) {
    int index = 0;
    for (auto&& element : collection) action(element, index++);
}

}  // namespace CollectionUtils

namespace MathUtils {

using platform::Remap;

}  // namespace MathUtils

}  // namespace Fenn::Utils

namespace Olm_Core::Utils::ComparisionUtils {

// The same elements in the same order; two missing ones are the same.
template <class List>
bool ListPerRefEqual(const List& first, const List& second) {
    return std::ranges::equal(first, second);
}

}  // namespace Olm_Core::Utils::ComparisionUtils
