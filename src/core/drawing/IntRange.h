#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "platform/base/Describe.h"

namespace Fenn::Foundation {

// Whole numbers from one to another, both included.
struct IntRange {
    int From = 0;
    int To = 0;

    IntRange() = default;
    explicit IntRange(int from) : IntRange(from, from) {}
    IntRange(int from, int to) : From(from), To(to) {}

    bool Contains(int index) const { return From <= index && index <= To; }

    // Widens this one over another that overlaps with it; merely touching is not enough.
    bool Merge(const IntRange& other);

    // What lies to the left and to the right of the other one, whose end points stay in both: 0..10 without
    // 3..5 is 0..3 and 5..10.
    std::pair<std::optional<IntRange>, std::optional<IntRange>> Subtract(const IntRange& other) const;

    friend bool operator==(const IntRange&, const IntRange&) = default;

    BOOST_DESCRIBE_CLASS(IntRange, (), (From, To), (), ())
};

// Ranges in ascending order, such as the pixels of a region.
namespace IntRangeList {

void Add(std::vector<IntRange>& ranges, IntRange newRange);
void AddList(std::vector<IntRange>& ranges, const std::vector<IntRange>& toAdd);
void AddList(std::vector<IntRange>& ranges, std::vector<int>& indexes);  // sorts the indexes
bool Contains(const std::vector<IntRange>& ranges, int index);

}  // namespace IntRangeList

}  // namespace Fenn::Foundation
