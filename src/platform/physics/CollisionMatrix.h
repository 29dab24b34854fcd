#pragma once

#include <array>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/objects/Layers.h"

namespace platform {

// Which layers meet, in collisions and in triggers: all of them, less those that the app's content keeps
// apart. To be set before the first scene. In data:
//
//     {"apart": [{"layers": ["Shelf"], "from": ["Shelf", "Floor"]}]}
class CollisionMatrix {
public:
    struct Apart {
        LayerMask layers;
        LayerMask from;

        BOOST_DESCRIBE_CLASS(Apart, (), (layers, from), (), ())
    };

    CollisionMatrix() { SetApart({}); }

    bool Meet(int a, int b) const { return rows[size_t(a)].Has(b); }

    const std::vector<Apart>& GetApart() const { return apart; }
    void SetApart(std::vector<Apart> newApart);

private:
    std::vector<Apart> apart;
    std::array<LayerMask, Layers::count> rows;

    BOOST_DESCRIBE_CLASS(CollisionMatrix, (), (), (), ())
    friend void Mark(Marks<CollisionMatrix>& marks);
};

}  // namespace platform
