#include "presentation/input/DragSampler.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Input::DragSampler)
PLATFORM_REGISTER(Olm_Core::EnvCore::Input::DragSampler)

namespace Fenn::Input {

void DragSampler::OnEnable() {
    HearWhileEnabled(inputReader->Pressed(), &DragSampler::HandlePressed);
    HearWhileEnabled(inputReader->Dragged(), &DragSampler::HandleDragged);
    HearWhileEnabled(inputReader->Released(), &DragSampler::HandleReleased);
}

}  // namespace Fenn::Input

namespace Olm_Core::EnvCore::Input {

void DragSampler::OnStart() {
    Hear(inputReader->Pressed(), &DragSampler::HandlePressed);
    Hear(inputReader->Dragged(), &DragSampler::HandleDragged);
    Hear(inputReader->Released(), &DragSampler::HandleReleased);
}

}  // namespace Olm_Core::EnvCore::Input
