#pragma once

#include "activities/sled_hill/SlopeItem.h"

namespace Varrow::Tindle::Toboggan {

// Offers four pieces on fixed places, one of them flat.
class TobogganSlopeChoices : public Behaviour {
public:
    void UpdateChoices(int slopeSpotIndex);
    const std::vector<Ref<SlopeItem>>& GetChoices() const { return choicesColliders; }

private:
    static constexpr size_t NumberOfChoices = 4;

    Ref<SceneObject> flatSlopeChoice;
    std::vector<Ref<Transform>> choicePlacements;
    std::vector<Ref<SceneObject>> otherChoices;
    std::vector<Ref<SceneObject>> nonRampChoices;  // for the first spot
    std::vector<Ref<SlopeItem>> choicesColliders;

    BOOST_DESCRIBE_CLASS(TobogganSlopeChoices, (Behaviour), (UpdateChoices), (),
                         (flatSlopeChoice, choicePlacements, otherChoices, nonRampChoices, choicesColliders))
};

}  // namespace Varrow::Tindle::Toboggan
