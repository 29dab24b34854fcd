#include "activity_framework/base/Operation.h"
#include "platform/motion/Animator.h"
#include "platform/motion/AnimatorWord.h"

namespace Olm_Core::Templates::Base::Operations {

// Until the state that its trigger leads to has played one round, or is left. Runs at the same time end
// together.
class PlayAnimationOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        if (!_animator || _triggerName.empty()) {
            Log::Warning("Animator or Trigger Name is not set.");
            co_return;
        }
        _lastState = _animator->CurrentState();
        _isPlaying = true;
        _started = false;
        _animator->SetTrigger(_triggerName);
        _animator->Update(0);
        while (_isPlaying && !ct.IsCancelled()) {
            co_await NextFrame(ct);
            Look();
        }
    }

    void Look() {
        if (!_animator) _isPlaying = false;
        if (!_isPlaying) return;
        const AnimatorStateInfo state = _animator->CurrentState();
        // The same state may begin anew: its time then falls back.
        const bool isNew = state.fullPath != _lastState.fullPath || state.time < _lastState.time;
        const bool wasLeft = _started && isNew;
        _lastState = state;
        _started |= isNew;
        if (wasLeft || (_started && state.time >= _finishTime)) _isPlaying = false;
    }

    static constexpr float _finishTime = 1;  // rounds

    Ref<platform::Animator> _animator;
    AnimatorWord _triggerName;
    bool _isPlaying = false;
    bool _started = false;  // the state was entered
    AnimatorStateInfo _lastState;

    BOOST_DESCRIBE_CLASS(PlayAnimationOperation, (Operation), (), (), (_animator, _triggerName))
};

// Until another state plays than the present one, or than the one that is just coming.
class WaitForStateChangeOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        if (!_animator) {
            Log::Error("Animator is null " + Name());
            co_return;
        }
        const bool isChanging = _animator->IsInTransition(_animationLayer);
        const AnimatorId reference =
            (isChanging ? _animator->NextState(_animationLayer) : _animator->CurrentState(_animationLayer))
                .name;
        do co_await NextFrame();
        while (!ct.IsCancelled() && _animator && _animator->CurrentState(_animationLayer).name == reference);
    }

    Ref<platform::Animator> _animator;
    int32_t _animationLayer = 0;

    BOOST_DESCRIBE_CLASS(WaitForStateChangeOperation, (Operation), (), (), (_animator, _animationLayer))
};

PLATFORM_REGISTER(PlayAnimationOperation, WaitForStateChangeOperation)

}  // namespace Olm_Core::Templates::Base::Operations
