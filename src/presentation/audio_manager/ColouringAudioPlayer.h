#pragma once

#include "presentation/audio_manager/InactivityAudioPlayer.h"

namespace Fenn::AudioManager {

// Speaks along with a colouring page: prompts for the next step, praise now and then, and the sound of the
// brush.
class ColouringAudioPlayer : public InactivityPrompter {
public:
    void Reset();  // for a new page
    void OnColourSelected();
    void OnColourFilled();
    void IncreaseColourFillCount();  // over all pages

    void PlayAudioClip();  // the prompt that fits
    void PlayStrokeDraw();
    void StopStrokeDraw() { strokeVfx.GiveBack(); }

    void OnDestroy() override { StopStrokeDraw(); }

protected:
    void OnInactivity() override { PlayAudioClip(); }

    AudioClips inactivityAudioClips;  // the first prompt for a page
    AudioClips colourSelectionRequiredAudioClips;
    AudioClips colourFillRequiredAudioClips;
    AudioClips repeatedColourFillsAudioClips;

private:
    int requiredNumberOfColourFills = 3;  // from one praise to the next
    std::shared_ptr<AudioClip> strokeDrawAudioClip;

    int colourFillsCount = 0;
    bool colourSelected = false;
    bool playedInactivityVO = false;
    SourceLease strokeVfx;

    BOOST_DESCRIBE_CLASS(ColouringAudioPlayer, (InactivityPrompter),
                         (Reset, OnColourSelected, OnColourFilled, IncreaseColourFillCount, PlayAudioClip,
                          PlayStrokeDraw, StopStrokeDraw),
                         (inactivityAudioClips, colourSelectionRequiredAudioClips,
                          colourFillRequiredAudioClips, repeatedColourFillsAudioClips),
                         (requiredNumberOfColourFills, strokeDrawAudioClip))
};

}  // namespace Fenn::AudioManager
