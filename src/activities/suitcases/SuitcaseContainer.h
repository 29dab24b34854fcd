#pragma once

namespace Varrow::Tindle {

// Where a journey goes. Show is the one into the snow.
enum class ClothesSuits { Beach, Sleepover, Rain, Show };
BOOST_DESCRIBE_ENUM(ClothesSuits, Beach, Sleepover, Rain, Show)

// Says for which journey the things of a game are packed.
class SuitcaseContainer : public Component {
public:
    Tindle::ClothesSuits ClothesSuits() const { return clothesSuits; }

private:
    Tindle::ClothesSuits clothesSuits = Tindle::ClothesSuits::Beach;

    BOOST_DESCRIBE_CLASS(SuitcaseContainer, (Component), (), (), (clothesSuits))
};

}  // namespace Varrow::Tindle
