#pragma once

#include "platform/motion/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::UI {

// Takes every touch while it is open. What can be seen of it comes later, if at all.
class UIBlockerWindow : public Window {
public:
    void PlayVisualPart();

    // Ends when it can be seen. A cancellation shows it at once.
    Task<> PlayVisualPart(float appearanceDelay, float visualAppearDuration, CancellationToken token);
    void StopVisualPart();

private:
    void FadeIn(float delay, float seconds);

    Ref<CanvasGroup> _canvasGroup;
    float _visualAppearDelay = 1;     // seconds
    float _visualAppearDuration = 1;  // seconds
    Tween _blockerTween;

    BOOST_DESCRIBE_CLASS(UIBlockerWindow, (Window), (), (),
                         (_canvasGroup, _visualAppearDelay, _visualAppearDuration))
};

}  // namespace Olm_Core::UI
