#pragma once

#include <ranges>

namespace Olm_Core::EnvCore::Utils::Extensions::CollectionExtensions {

// The first element that is a T, or none. The elements are pointers or references to a common base.
template <class T, class Source>
const T* FirstOfType(const Source& source) {
    for (const auto& element : source)
        if (element)
            if (const T* found = dynamic_cast<const T*>(&*element)) return found;
    return nullptr;
}

// Whether some element is one of these.
template <class... T, class Source>
bool AnyOfType(const Source& source) {
    return (FirstOfType<T>(source) || ...);
}

}  // namespace Olm_Core::EnvCore::Utils::Extensions::CollectionExtensions

namespace PointListExtensions {

template <class List>
bool IsEmpty(const List& points) {
    return std::ranges::empty(points);
}

// The default point of an empty list.
template <class List>
std::ranges::range_value_t<List> LastPoint(const List& points) {
    return IsEmpty(points) ? std::ranges::range_value_t<List>{} : *std::ranges::rbegin(points);
}

template <class List, class Action>
void ForEachPoint(const List& points, Action action) {
    for (const auto& point : points) action(point);
}

}  // namespace PointListExtensions
