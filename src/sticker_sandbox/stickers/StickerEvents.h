#pragma once

#include "presentation/audio_manager/MusicEventManager.h"
#include "sticker_sandbox/stickers/StickerAnimations.h"
#include "sticker_sandbox/stickers/StickerAudio.h"

namespace Fenn::Sandbox::Stickers::Components {

// Lets a sticker move and sound along with the song. Switched off, it is deaf.
class StickerEvents : public Behaviour {
public:
    using MusicEventHandler = AudioEvents::MusicEventHandler;

    void SetManager(Ref<AudioEvents::MusicEventManager> eventManager) { musicEventManager = eventManager; }
    void Initialize(std::shared_ptr<StickerData> data);
    void Forget() { sticker = nullptr; }  // until it is another sticker's

    void OnMusicEventEventTriggered(int eventID);
    const MusicEventHandler* FindCurrentEvent() const;  // none when the sticker does nothing at it

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { isListening = false; }

private:
    const MusicEventHandler* FindHandler(int eventID) const;
    void Listen();
    void Apply(const MusicEventHandler& handler);

    Ref<AudioEvents::MusicEventManager> musicEventManager;
    Ref<StickerAnimations> stickerAnimations;
    Ref<StickerAudio> stickerAudio;
    std::shared_ptr<StickerData> sticker;
    bool isListening = false;

    BOOST_DESCRIBE_CLASS(StickerEvents, (Behaviour), (), (), (musicEventManager))
};

}  // namespace Fenn::Sandbox::Stickers::Components
