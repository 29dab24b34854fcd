#pragma once

#include "activities/puzzle/PuzzleAudioManager.h"

// What a puzzle needs to count aloud.

namespace Varrow::Tindle::Puzzles {

struct NumberVO {
    int Number = 0;
    Fenn::AudioManager::SpokenLines VO;

    BOOST_DESCRIBE_CLASS(NumberVO, (), (Number, VO), (), ())
};

class NumberPuzzleAudioManager : public Fenn::PuzzleManager::PuzzleAudioManager {
public:
    void PlayNumberVO(int number);  // silent for a number that it does not know

protected:
    std::vector<Fenn::AudioManager::SpokenLines*> LinesOfPieces() override;

private:
    std::vector<NumberVO> numbersVO;

    BOOST_DESCRIBE_CLASS(NumberPuzzleAudioManager, (Fenn::PuzzleManager::PuzzleAudioManager), (PlayNumberVO),
                         (), (numbersVO))
};

// Speaks its number when an animation or a control tells it to.
class NumberVOTrigger : public Behaviour {
public:
    void PlayNumberVO() { audioManager->PlayNumberVO(number); }

private:
    int number = 0;
    Service<NumberPuzzleAudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(NumberVOTrigger, (Behaviour), (PlayNumberVO), (), (number, audioManager))
};

class PuzzleInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        container.Bind<NumberPuzzleAudioManager>().Instance(audioManager);
    }

private:
    Ref<NumberPuzzleAudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(PuzzleInstaller, (Installer), (), (), (audioManager))
};

}  // namespace Varrow::Tindle::Puzzles
