/*
 * Each action hooks one listener onto its button or trigger in Init and passes what it hears on
 * through `actionStarted`.
 */
#include "presentation/audio/EventActions.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::ButtonClickedEventAction)
PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::EventTriggerAction)

namespace Olm_Core::Audio::AudioPlayers {

void ButtonClickedEventAction::Init() {
    // Without a button nothing is hooked up, and the action stays silent after the error.
    if (!_targetButton)
        return Log::Error("ButtonClickedEventAction cannot be created without '_targetButton'");
    _targetButton->Clicked().Add(this, [this] { actionStarted.Raise(); });
}

void EventTriggerAction::Init() {
    if (!_targetTrigger) return Log::Error("EventTriggerAction cannot be created without '_targetButton'");
    // The pointer's data is dropped; listeners learn only that it happened.
    _targetTrigger->On(_eventTriggerType).Add(this, [this](PointerEvent&) { actionStarted.Raise(); });
}

}  // namespace Olm_Core::Audio::AudioPlayers
