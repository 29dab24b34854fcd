#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "presentation/audio/AudioService.h"

namespace Varrow::Tindle::UI::MainMenu {

// Plays a row of pictures with a sound when the logo is tapped.
class MainMenuLogoAnimator : public Behaviour {
public:
    void PlayAnimation();

    void OnWake() override;
    void OnDisable() override;

private:
    Routine PlayAnimationSequence();

    Ref<Image> _targetImage;
    Ref<Button> _button;
    std::vector<std::shared_ptr<Sprite>> _sprites;
    float _frameRate = 30;  // pictures a second
    Olm_Core::Audio::AudioData _audioData;
    Service<Olm_Core::Audio::AudioService> _audioService;
    std::shared_ptr<RoutineRun> _currentAnimation;
    std::shared_ptr<Sprite> _defaultSprite;

    BOOST_DESCRIBE_CLASS(MainMenuLogoAnimator, (Behaviour), (PlayAnimation), (),
                         (_targetImage, _button, _sprites, _frameRate, _audioData, _audioService))
};

}  // namespace Varrow::Tindle::UI::MainMenu
