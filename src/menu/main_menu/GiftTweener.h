#pragma once

#include <functional>

#include "platform/motion/Animator.h"
#include "platform/ui/CanvasGroup.h"

namespace Varrow::Tindle::UI::MainMenu::Category {

// Moves a gift box: it fidgets until it is unlocked, and then bursts open.
class GiftTweener : public Behaviour {
public:
    using Finished = std::function<void(bool)>;

    // It begins to fidget. Once it has burst open, it says so.
    void Init(Ref<CanvasGroup> contentGroup, Finished onFinished);
    void StartIdleAnimation();
    void StartUnlockAnimation();  // once

    void OnDisable() override { _cancellationTokenSource.Cancel(); }

private:
    Task<> PlayAnimationAsync(std::string stateName, CancellationToken cancellationToken);
    Task<> WaitForUnlockAnimationEndAsync(CancellationToken cancellationToken);

    Ref<Animator> _animator;
    std::string _idleStateName;
    std::string _unlockBoxStateName;
    bool _inited = false;
    Finished _onFinished;
    bool _idlePlaying = false;
    bool _unlockAnimationPlaying = false;
    CancellationSource _cancellationTokenSource;

    BOOST_DESCRIBE_CLASS(GiftTweener, (Behaviour), (), (), (_animator, _idleStateName, _unlockBoxStateName))
};

}  // namespace Varrow::Tindle::UI::MainMenu::Category
