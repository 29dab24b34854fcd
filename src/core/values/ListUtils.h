#pragma once

#include <algorithm>

#include "platform/base/Maths.h"
#include "platform/runtime/Random.h"

namespace Fenn::Utils {

namespace ListUtils {

// In place, with a generator of its own.
template <class List>
List& Shuffle(List& items) {
    Random().Shuffle(items);
    return items;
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
