#pragma once

#include "presentation/audio_manager/LocalisedVOLoader.h"
#include "sticker_sandbox/stickers/StickerData.h"

namespace Fenn::Sandbox::Stickers {

// Whether a sticker was put somewhere, or only touched.
enum class StickerMoved { No, Yes };

// What is said of a kind of sticker.
struct LocalisedStickerVO {
    std::shared_ptr<StickerData> Sticker;
    LocalisedReference LocalisedAudio;

    BOOST_DESCRIBE_CLASS(LocalisedStickerVO, (), (Sticker, LocalisedAudio), (), ())
};

// Plays the sound of a sticker: what is said of it in the selected language, else its own.
class LocalisedStickerVOPlayer : public Behaviour {
public:
    Task<> LoadAudioFiles(CancellationToken cancellation);
    void PlayClip(std::shared_ptr<StickerData> sticker, StickerMoved stickerMoved);

private:
    std::vector<LocalisedStickerVO> localisedAudioClips;
    Service<Fenn::AudioManager::AudioManager> audioManager;
    std::unordered_map<const StickerData*, std::shared_ptr<AudioClip>> loadedAudioClips;

    BOOST_DESCRIBE_CLASS(LocalisedStickerVOPlayer, (Behaviour), (), (), (localisedAudioClips, audioManager))
};

}  // namespace Fenn::Sandbox::Stickers
