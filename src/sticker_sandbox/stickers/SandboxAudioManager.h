/*
 * Gives a scene one place to ask for its music, voices and clips, with a separate player for each
 * occasion to speak. Initialise is to be awaited before the voices are wanted.
 */
#pragma once

#include "presentation/audio_manager/LocalisedVOPlayer.h"
#include "sticker_sandbox/stickers/LocalisedStickerVOPlayer.h"

namespace Fenn::Sandbox {

// The song, the voices and the sounds of a scene. What the data leaves out stays silent.
class SandboxAudioManager : public Behaviour {
public:
    using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

    Task<> Initialise(CancellationToken cancellation);
    void StartMusic();  // with a hello

    void PlayInactivityVO();
    void PlayStickerMovedVO();
    // The sticker must not be null: its own sounds are read from it when it has no voice.
    void PlayStickerInteract(std::shared_ptr<Stickers::StickerData> sticker,
                             Stickers::StickerMoved stickerMoved);
    SourceLease PlayClip(const std::shared_ptr<AudioClip>& clip, PlaybackType playbackType);

private:
    OptionalService<AudioEvents::MusicEventManager> musicEventManager;
    Ref<Fenn::AudioManager::LocalisedVOPlayer> introVO;
    Ref<Fenn::AudioManager::LocalisedVOPlayer> inactivityVO;
    Ref<Fenn::AudioManager::LocalisedVOPlayer> stickerMovedVO;
    // Until its clips are loaded, a sticker is heard with its own sounds.
    Ref<Stickers::LocalisedStickerVOPlayer> stickerInteractVO;
    // Used without a test, unlike the players above.
    Service<Fenn::AudioManager::AudioManager> audioManager;

    // Members are described under their names here, so renaming one changes what reflection sees.
    BOOST_DESCRIBE_CLASS(SandboxAudioManager, (Behaviour), (PlayInactivityVO, PlayStickerMovedVO), (),
                         (musicEventManager, introVO, inactivityVO, stickerMovedVO, stickerInteractVO,
                          audioManager))
};

}  // namespace Fenn::Sandbox
