#include "activity_framework/base/Condition.h"
#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "platform/drawing/Screen.h"
#include "platform/physics/Contacts.h"
#include "platform/pointer/Keys.h"
#include "presentation/utils/Patience.h"

namespace Olm_Core::Templates::Base::Conditions {

// Something has touched its object. Hits that follow too soon do not count.
class CollisionCondition : public Condition, public TriggerListener, public CollisionListener {
    bool IsMet() override { return _isMet; }
    void Reset() override { _isMet = false; }

    void OnTriggerEnter(Collider& other) override {
        if (_useTrigger) Take(other.Object());
    }
    void OnCollisionEnter(const Collision& collision) override {
        if (!_useTrigger) Take(collision.other.Object());
    }

    void Take(SceneObject& object) {
        const double now = The<Clock>().Now();
        if (now < _cooldownEnd || !_layerMask.Has(object.Layer()) || !IsWanted(object)) return;
        _isMet = true;
        _cooldownEnd = now + _cooldown;
    }
    bool IsWanted(const SceneObject& object) const {
        return !_targetSelector || _targetSelector->GetTarget() == &object.Place();
    }

    bool _useTrigger = false;  // else what is solid
    float _cooldown = 0.25f;   // seconds
    LayerMask _layerMask;
    Ref<Selectors::TargetSelector> _targetSelector;  // none: whatever comes
    bool _isMet = false;
    double _cooldownEnd = 0;

    BOOST_DESCRIBE_CLASS(CollisionCondition, (Condition), (), (),
                         (_useTrigger, _cooldown, _layerMask, _targetSelector))
};

// Nobody has touched anything for a while. As long as nobody does, it is met after longer and longer pauses.
class InactivityCondition : public Condition {
    bool IsMet() override { return _timeOut; }
    void Reset() override {
        _timeOut = false;
        _lastActivityTime = The<Clock>().Now();
    }

    void OnEnable() override { Reset(); }
    void OnUpdate() override {
        const double now = The<Clock>().Now();
        if (The<Keys>().Any().IsHeld()) {
            _lastActivityTime = now;
            _patience.BeginAnew();
        }
        if (_timeOut || now - _lastActivityTime < _patience.Stretch(_inactivityTimeout)) return;
        _patience.HasReminded();
        _timeOut = true;
        _lastActivityTime = now;
    }

    float _inactivityTimeout = 5;  // seconds
    double _lastActivityTime = 0;
    Fenn::Utils::Inactivity::Patience _patience;
    bool _timeOut = false;

    BOOST_DESCRIBE_CLASS(InactivityCondition, (Condition), (), (), (_inactivityTimeout))
};

// It has been on for so long since it was last met or reset.
class TimeCondition : public Condition {
    bool IsMet() override { return _timeOut; }
    void Reset() override {
        _timeOut = false;
        _currentTime = 0;
    }

    void OnUpdate() override {
        if (!_timeOut) _currentTime += The<Clock>().Delta();
        if (_currentTime < _time) return;
        _timeOut = true;
        _currentTime = 0;
    }

    float _time = 1;  // seconds
    float _currentTime = 0;
    bool _timeOut = false;

    BOOST_DESCRIBE_CLASS(TimeCondition, (Condition), (), (), (_time))
};

class IsDraggingCondition : public Condition {
    bool IsMet() override { return _dragNDropController && _dragNDropController->IsDragging(); }

    OptionalService<DragNDrop::DragNDropController> _dragNDropController;

    BOOST_DESCRIBE_CLASS(IsDraggingCondition, (Condition), (), (), (_dragNDropController))
};

// The screen is at most so wide for its height: up to 1.65 it is a tablet's, up to 1.8 full HD.
class AspectRatioCondition : public Condition {
    bool IsMet() override { return _aspectRatio >= The<Screen>().Aspect(); }

    float _aspectRatio = 1.65f;
    float _currentRatio = 0;  // shown to authors

    BOOST_DESCRIBE_CLASS(AspectRatioCondition, (Condition), (), (), (_aspectRatio, _currentRatio))
};

// The target has gone past a line that moves with this object.
class OutOfBoundaryCondition : public ConditionWithTarget {
    bool IsMet() override {
        if (!_cachedTarget) _cachedTarget = GetTarget();
        if (!_cachedTarget) return false;
        const float boundary = Place().Position().x + _boundary;
        const float x = _cachedTarget->Position().x;
        return _isGreater ? x >= boundary : x <= boundary;
    }

    float _boundary = 0;  // units to the right
    bool _isGreater = true;
    bool _drawInEditor = true;
    Ref<Transform> _cachedTarget;

    BOOST_DESCRIBE_CLASS(OutOfBoundaryCondition, (ConditionWithTarget), (), (),
                         (_boundary, _isGreater, _drawInEditor))
};

PLATFORM_REGISTER(CollisionCondition, InactivityCondition, TimeCondition, IsDraggingCondition,
                  AspectRatioCondition, OutOfBoundaryCondition)

}  // namespace Olm_Core::Templates::Base::Conditions
