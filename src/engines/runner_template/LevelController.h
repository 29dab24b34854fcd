/*
 * Holds what a run shares between its parts: the selected character, the number of levels played
 * and the scroll that moves the level. Speed is not stored here but passed on to the scroll, which
 * therefore must be assigned before SetSpeed is called.
 */
#pragma once

#include "engines/runner_template/LevelScroll.h"

namespace Olm_Core::Templates::Runner {

// Who runs, how fast, and how often somebody has run already.
class LevelController : public Behaviour {
public:
    Listeners<int32_t> OnCharacterSelected() { return Listeners(characterSelected); }

    int32_t SelectedCharacterIndex() const { return _selectedCharacterIndex; }
    void SetCharacterIndex(int32_t characterIndex) {
        _selectedCharacterIndex = characterIndex;
        // Raised after the index is stored, so listeners that ask for it get the new one.
        // Selecting the same character again raises it too.
        characterSelected.Raise(characterIndex);
    }

    int32_t TotalLevel() const { return _totalLevel; }  // levels played so far
    void NextLevel() { ++_totalLevel; }

    const Ref<LevelScroll>& GetLevelScroll() const { return _levelScroll; }
    void SetSpeed(float levelSpeed) { _levelScroll->SetScrollSpeed(levelSpeed); }

private:
    Ref<LevelScroll> _levelScroll;
    int32_t _selectedCharacterIndex = 0;
    int32_t _totalLevel = 0;
    Signal<int32_t> characterSelected;

    BOOST_DESCRIBE_CLASS(LevelController, (Behaviour), (SetCharacterIndex, NextLevel, SetSpeed), (),
                         (_levelScroll))
};

}  // namespace Olm_Core::Templates::Runner
