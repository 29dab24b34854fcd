#include "activity_framework/base/TargetSelector.h"

namespace Olm_Core::Templates::Base::Selectors {

Ref<Transform> TargetSelector::SelectTarget(const Ref<Transform>& target, const Ref<Transform>& caller) {
    if (!target) return caller;
    const auto selector = target->Object().Find<TargetSelector>();
    return selector ? selector->GetTarget() : target;
}

Ref<Transform> TargetOf(const Component& component, const Ref<Transform>& target) {
    return TargetSelector::SelectTarget(target, component.IsAlive() ? &component.Place() : nullptr);
}

}  // namespace Olm_Core::Templates::Base::Selectors
