#pragma once

namespace Varrow::Tindle {

enum class ClothesItems {
    Pajamas,
    Books,
    Toy,
    Toothbrush,
    Toothpaste,
    Sunglasses,
    Sunscreen,
    Bathingsuit,
    Towel,
    Shorts,
    Mittens,
    Boots,
    Sweater,
    Hat,
    Scarf,
    Umbrella,
    Raincoat,
    Rainboots,
    Rainhat,
    PaperShip,
};
BOOST_DESCRIBE_ENUM(ClothesItems, Pajamas, Books, Toy, Toothbrush, Toothpaste, Sunglasses, Sunscreen,
                    Bathingsuit, Towel, Shorts, Mittens, Boots, Sweater, Hat, Scarf, Umbrella, Raincoat,
                    Rainboots, Rainhat, PaperShip)

// Says what a thing to be packed is.
class ClothesItemContainer : public Component {
public:
    ClothesItems ClothesItem() const { return clothesItem; }

private:
    ClothesItems clothesItem = ClothesItems::Pajamas;

    BOOST_DESCRIBE_CLASS(ClothesItemContainer, (Component), (), (), (clothesItem))
};

}  // namespace Varrow::Tindle
