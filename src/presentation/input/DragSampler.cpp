#include "presentation/input/DragSampler.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Input::DragSampler)
PLATFORM_REGISTER(Olm_Core::EnvCore::Input::DragSampler)

namespace Fenn::Input {

void Mark(Marks<DragSampler>& marks) { marks(&DragSampler::Construct).InjectionMethod(); }

void DragSampler::OnDisable() {
    Unsubscribe();
    isDragging = false;
}

}  // namespace Fenn::Input

namespace Olm_Core::EnvCore::Input {

void Mark(Marks<DragSampler>& marks) { marks(&DragSampler::inputReader).Injected(); }

}  // namespace Olm_Core::EnvCore::Input
