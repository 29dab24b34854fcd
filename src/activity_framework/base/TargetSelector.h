#pragma once

namespace Olm_Core::Templates::Base::Selectors {

// Standing on an object that somebody names as his target, it gives him another one in its place.
class TargetSelector : public Behaviour {
public:
    virtual Ref<Transform> GetTarget() = 0;

    // What the target's selector gives, which may be none; a target without one is itself, and without a
    // target it is the caller. One that has gone is none: nobody else stands in for it.
    static Ref<Transform> SelectTarget(const Ref<Transform>& target, const Ref<Transform>& caller);

private:
    BOOST_DESCRIBE_CLASS(TargetSelector, (Behaviour), (), (), ())
};

// The target that a component names, else its own transform; none once that has gone.
Ref<Transform> TargetOf(const Component& component, const Ref<Transform>& target);

}  // namespace Olm_Core::Templates::Base::Selectors
