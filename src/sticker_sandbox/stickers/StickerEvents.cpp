/*
 * Turns the song's events into a sticker's animations and sounds. Initialize and OnEnable both
 * subscribe through Listen and then apply the last event, so a sticker that joins late catches up.
 * Each event goes through FindHandler, and Apply passes a match on to the animations and the audio
 * found in OnWake.
 */
#include "sticker_sandbox/stickers/StickerEvents.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Components::StickerEvents)

namespace Fenn::Sandbox::Stickers::Components {

void StickerEvents::OnWake() {
    stickerAnimations = Object().Find<StickerAnimations>();
    stickerAudio = Object().Find<StickerAudio>();
}

void StickerEvents::Initialize(std::shared_ptr<StickerData> data) {
    sticker = std::move(data);
    Listen();
    if (const MusicEventHandler* const event = FindCurrentEvent()) Apply(*event);
}

void StickerEvents::OnEnable() {
    if (!musicEventManager || !sticker) return;
    Listen();
    OnMusicEventEventTriggered(musicEventManager->LastEvent());
}

void StickerEvents::Listen() {
    // The flag is exchanged last, so a call refused for want of a manager or service does not mark
    // the sticker as listening. A second call finds it set and does not subscribe twice.
    if (!musicEventManager || !IsInService() || std::exchange(isListening, true)) return;
    HearWhileEnabled(musicEventManager->EventTriggered(), &StickerEvents::OnMusicEventEventTriggered);
}

void StickerEvents::OnMusicEventEventTriggered(int eventID) {
    if (const MusicEventHandler* const handler = FindHandler(eventID)) Apply(*handler);
}

const StickerEvents::MusicEventHandler* StickerEvents::FindCurrentEvent() const {
    return musicEventManager ? FindHandler(musicEventManager->LastEvent()) : nullptr;
}

// The first handler that knows the event wins. The pointer leads into the sticker's own data, so
// it must not outlive that.
const StickerEvents::MusicEventHandler* StickerEvents::FindHandler(int eventID) const {
    if (!sticker) return nullptr;
    for (const MusicEventHandler& handler : sticker->MusicEvents())
        if (handler.ContainsEventID(eventID)) return &handler;
    return nullptr;
}

void StickerEvents::Apply(const MusicEventHandler& handler) {
    if (handler.InteractTrigger())
        stickerAnimations->SetInteract(handler.TriggerNumber());
    else
        stickerAnimations->SetAction(handler.AnimationClip());
    // Sounds even when the animation was refused, as during a drag.
    stickerAudio->PlayEventAudio(handler.AudioClip());
}

}  // namespace Fenn::Sandbox::Stickers::Components
