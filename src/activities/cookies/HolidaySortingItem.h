#pragma once

#include "engines/sorting/SortingItem.h"

namespace Varrow::Tindle::Sorting::Holiday {

// A cookie. Its tin goes by its ID alone; levels choose it by colour and shape.
class HolidaySortingItem : public Fenn::Sorting::SortingItem {
public:
    enum class CookieType { Mitten, Present, Snowflake, Snowman, Star };
    BOOST_DESCRIBE_NESTED_ENUM(CookieType, Mitten, Present, Snowflake, Snowman, Star)
    enum class CookieColor { Blue, Green, Pink, Red, White, Yellow };
    BOOST_DESCRIBE_NESTED_ENUM(CookieColor, Blue, Green, Pink, Red, White, Yellow)

    CookieType Type = CookieType::Mitten;
    CookieColor Color = CookieColor::Blue;

private:
    BOOST_DESCRIBE_CLASS(HolidaySortingItem, (SortingItem), (Type, Color), (), ())
};

}  // namespace Varrow::Tindle::Sorting::Holiday
