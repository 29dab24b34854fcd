#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/physics/CollisionMatrix.h"

namespace platform {

// What all scenes of an app agree on. Its one asset, "world", is loaded before the first scene:
//
//     { "$type": "WorldRules", "layers": { "8": "Sticker" }, "sortingLayers": ["Default", "Main"],
//       "collisions": { "apart": [{ "layers": ["Shelf"], "from": ["Floor"] }] } }
class WorldRules : public DataAsset {
public:
    void OnLoad() override;

private:
    void SetLayers(const std::map<int, std::string>& names);

    std::vector<std::string> sortingLayers;  // from behind to front
    CollisionMatrix collisions;

    BOOST_DESCRIBE_CLASS(WorldRules, (DataAsset), (), (), (sortingLayers, collisions))
    friend void Mark(Marks<WorldRules>& marks);
};

}  // namespace platform
