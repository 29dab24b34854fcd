#include "activities/sled_hill/TobogganSlopeChoices.h"

#include "core/values/ListUtils.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::TobogganSlopeChoices)

namespace Varrow::Tindle::Toboggan {

using Fenn::Utils::ListUtils::Shuffle;

void TobogganSlopeChoices::UpdateChoices(int slopeSpotIndex) {
    for (const auto& choice : otherChoices) choice->SetActive(false);
    auto choices = slopeSpotIndex == 0 ? nonRampChoices : otherChoices;
    Shuffle(choices);
    choices.resize(std::min(choices.size(), NumberOfChoices - 1));
    choices.push_back(flatSlopeChoice);
    Shuffle(choices);

    choicesColliders.clear();
    for (size_t i = 0; i < choices.size(); ++i) {
        const Ref<SlopeItem> item = choices[i]->Find<SlopeItem>();
        item->prevPosition = choicePlacements.at(i)->Position();
        choices[i]->Place().SetPosition(item->prevPosition);
        choices[i]->SetActive(true);
        choicesColliders.push_back(item);
    }
}

}  // namespace Varrow::Tindle::Toboggan
