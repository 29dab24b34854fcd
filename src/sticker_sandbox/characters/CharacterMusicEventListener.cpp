#include "sticker_sandbox/characters/CharacterMusicEventListener.h"

PLATFORM_REGISTER(Fenn::Sandbox::Characters::CharacterMusicEventListener)

namespace Fenn::Sandbox::Characters {

static constexpr AnimatorId InteractParam = "Interact";
static constexpr AnimatorId ActionParam = "Action";

void CharacterMusicEventListener::OnWake() {
    if (animator)
        animationController.emplace(*animator);
    else
        Log::Warning(Name() + " has no animator and will not move to the song.");
}

void CharacterMusicEventListener::OnAudioEventEventTriggered(int eventID) {
    for (const AudioEvents::MusicEventHandler& event : musicEvents) {
        if (!event.ContainsEventID(eventID)) continue;
        if (event.InteractTrigger())
            SetInteract(event.TriggerNumber());
        else if (event.AnimationClip())
            SetAction(event.AnimationClip());
        if (event.AudioClip())
            audioManager->Play(event.AudioClip(), Fenn::AudioManager::AudioManager::AudioType::SFX);
    }
}

void CharacterMusicEventListener::SetInteract(int triggerNumber) {
    if (!animationRoutines) animationRoutines = Object().Find<Utilities::AnimationRoutines>();
    if (animationRoutines) animationRoutines->TriggerAnimation(animator, InteractParam, triggerNumber);
}

void CharacterMusicEventListener::SetAction(std::shared_ptr<AnimationClip> clip) {
    if (!animator) return;
    DeactivateAll();
    animationController->UpdateAnimation("Action", std::move(clip));
    animator->SetBool(ActionParam, true);
}

void CharacterMusicEventListener::DeactivateAll() {
    if (!animator) return;
    for (const AnimatorParameter& parameter : animator->Parameters())
        if (parameter.kind == AnimatorParameter::Kind::Bool) animator->SetBool(parameter.name, false);
}

}  // namespace Fenn::Sandbox::Characters
