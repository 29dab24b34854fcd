#include "activities/cookies/HolidaySortingGameGenerator.h"

#include <boost/describe/enum_to_string.hpp>

#include "core/values/ListUtils.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::Holiday::HolidaySortingGameGenerator)

namespace Varrow::Tindle::Sorting::Holiday {

using Fenn::Sorting::SortingItems;

void HolidaySortingGameGenerator::OnWake() {
    std::erase_if(itemPool, [this](const auto& cookie) { return !FindContainerTemplate(cookie->ID); });
    std::erase_if(levels, [this](const Level& level) {
        const std::string fault = FindFault(level);
        if (!fault.empty()) Log::Error("A level of cookies is left out: " + fault);
        return !fault.empty();
    });
}

std::string HolidaySortingGameGenerator::FindFault(const Level& level) const {
    if (level.numberOfItems < 1) return "It has nothing to sort.";
    if (level.numberOfColors < 1 || level.numberOfColors > int(level.colorsPool.size()))
        return fmt::format("It wants {} of {} colours.", level.numberOfColors, level.colorsPool.size());
    if (level.numberOfTypes < 1 || level.numberOfTypes > int(level.typesPool.size()))
        return fmt::format("It wants {} of {} shapes.", level.numberOfTypes, level.typesPool.size());
    for (const auto color : level.colorsPool)
        for (const auto type : level.typesPool)
            if (!FindCookie(color, type))
                return fmt::format("There is no {} {} that has a container.",
                                   boost::describe::enum_to_string(color, "?"),
                                   boost::describe::enum_to_string(type, "?"));
    const int kinds = CountKinds(level);
    if (level.numberOfItems > kinds && level.numberOfTypes > kinds)
        return fmt::format("It repeats {} kinds, but has only {}.", level.numberOfTypes, kinds);
    return {};
}

int HolidaySortingGameGenerator::CountKinds(const Level& level) const {
    return std::min({std::max(level.numberOfColors, level.numberOfTypes), int(itemPool.size()),
                     level.cantRepeatColor ? level.numberOfColors : INT_MAX,
                     level.cantRepeatType ? level.numberOfTypes : INT_MAX});
}

Ref<HolidaySortingItem> HolidaySortingGameGenerator::FindCookie(HolidaySortingItem::CookieColor color,
                                                                HolidaySortingItem::CookieType type) const {
    const auto found = std::ranges::find_if(
        itemPool, [&](const auto& cookie) { return cookie->Color == color && cookie->Type == type; });
    return found == itemPool.end() ? nullptr : *found;
}

int HolidaySortingGameGenerator::GetNumberOfItemsToSort() const {
    return levels.empty() ? 0 : levels[currentLevelIndex].numberOfItems;
}

template <class T>
static std::vector<T> Choose(std::vector<T> pool, int count) {
    Fenn::Utils::ListUtils::Shuffle(pool);
    pool.resize(size_t(count));
    return pool;
}

static size_t AnyOf(const auto& list) { return size_t(The<Random>().Whole(0, int(list.size()))); }

SortingItems HolidaySortingGameGenerator::GetRandomItems() const {
    const Level& level = levels[currentLevelIndex];
    auto colors = Choose(level.colorsPool, level.numberOfColors);
    auto types = Choose(level.typesPool, level.numberOfTypes);
    SortingItems kinds;
    for (int i = CountKinds(level); i > 0; --i) {
        const size_t color = AnyOf(colors), type = AnyOf(types);
        kinds.push_back(FindCookie(colors[color], types[type]));
        if (level.cantRepeatColor) colors.erase(colors.begin() + ptrdiff_t(color));
        if (level.cantRepeatType) types.erase(types.begin() + ptrdiff_t(type));
    }
    return kinds;
}

// Whatever is there beyond one of each kind repeats the first kinds.
SortingItems HolidaySortingGameGenerator::DrawThings(const SortingItems& kinds) const {
    const Level& level = levels[currentLevelIndex];
    SortingItems things = kinds;
    while (int(things.size()) < level.numberOfItems)
        things.push_back(kinds[size_t(The<Random>().Whole(0, level.numberOfTypes))]);
    return things;
}

}  // namespace Varrow::Tindle::Sorting::Holiday
