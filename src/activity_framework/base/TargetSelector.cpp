/*
 * Finds the transform that a component really acts on. A target never named falls back on the
 * caller, one that has gone gives none, and one whose object has a selector lets that choose.
 */
#include "activity_framework/base/TargetSelector.h"

namespace Olm_Core::Templates::Base::Selectors {

// Unlike one that was never named.
static bool HasGone(const Ref<Transform>& target) {
    // Both kinds test as false, but a reference to something gone still has an owner, while one
    // never set has none, like the empty weak_ptr.
    return !target && std::weak_ptr<const void>().owner_before(target.Life());
}

Ref<Transform> TargetSelector::SelectTarget(const Ref<Transform>& target, const Ref<Transform>& caller) {
    // Must come first: one that has gone would also pass the next test and give the caller.
    if (HasGone(target)) return {};
    if (!target) return caller;
    const auto selector = target->Object().Find<TargetSelector>();
    return selector ? selector->GetTarget() : target;
}

Ref<Transform> TargetOf(const Component& component, const Ref<Transform>& target) {
    return TargetSelector::SelectTarget(target, component.IsAlive() ? &component.Place() : nullptr);
}

}  // namespace Olm_Core::Templates::Base::Selectors
