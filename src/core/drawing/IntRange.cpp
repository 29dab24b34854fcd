/*
 * Joins, cuts and collects ranges of whole numbers. Add finds a new range's place by binary
 * search, so the list must already be sorted by From, and uses Merge to join it with its direct
 * neighbours. Both AddList forms feed Add.
 */
#include "core/drawing/IntRange.h"

#include <algorithm>

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Foundation::IntRange)

namespace Fenn::Foundation {

bool IntRange::Merge(const IntRange& other) {
    // A shared end point counts as overlap: 0..3 takes in 3..5 but not 4..5.
    if (other.To < From || other.From > To) return false;
    From = std::min(From, other.From);
    To = std::max(To, other.To);
    return true;
}

std::pair<std::optional<IntRange>, std::optional<IntRange>> IntRange::Subtract(const IntRange& other) const {
    // An untouched range comes back in first place, even if it lies to the right of the other.
    if (From >= other.To || To <= other.From) return {*this, std::nullopt};
    std::pair<std::optional<IntRange>, std::optional<IntRange>> parts;
    if (From < other.From) parts.first = IntRange(From, other.From);
    if (other.To < To) parts.second = IntRange(other.To, To);
    return parts;
}

void IntRangeList::Add(std::vector<IntRange>& ranges, IntRange newRange) {
    const auto right = std::ranges::lower_bound(ranges, newRange.From, {}, &IntRange::From);
    // Here end() stands for no left neighbour.
    const auto left = right == ranges.begin() ? ranges.end() : right - 1;
    const bool hasLeft = left != ranges.end(), hasRight = right != ranges.end();

    const bool isMerged = (hasLeft && left->Merge(newRange)) || (hasRight && right->Merge(newRange));
    // Once widened, the left one may reach the right one: adding 2..5 to 0..2 and 5..8 leaves 0..8
    // alone.
    if (hasLeft && hasRight && left->Merge(*right))
        ranges.erase(right);
    else if (!isMerged)
        ranges.insert(right, newRange);
}

void IntRangeList::AddList(std::vector<IntRange>& ranges, const std::vector<IntRange>& toAdd) {
    for (const IntRange& range : toAdd) Add(ranges, range);
}

void IntRangeList::AddList(std::vector<IntRange>& ranges, std::vector<int>& indexes) {
    if (indexes.empty()) return;
    std::ranges::sort(indexes);
    IntRange run(indexes.front());
    for (size_t i = 1; i < indexes.size(); ++i) {
        // Neighbouring numbers are joined here because Merge would keep 1 and 2 apart. A duplicate
        // starts a new run, which Add merges again.
        if (indexes[i] == run.To + 1) {
            run.To = indexes[i];
            continue;
        }
        Add(ranges, run);
        run = IntRange(indexes[i]);
    }
    Add(ranges, run);
}

bool IntRangeList::Contains(const std::vector<IntRange>& ranges, int index) {
    return std::ranges::any_of(ranges, [&](const IntRange& range) { return range.Contains(index); });
}

}  // namespace Fenn::Foundation
