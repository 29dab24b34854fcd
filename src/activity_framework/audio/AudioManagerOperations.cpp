#include "activity_framework/audio/ActivityVOAudioContainer.h"
#include "activity_framework/base/Operation.h"
#include "presentation/audio_manager/AudioManager.h"

// Sounds on the channels of the activity's audio manager.

namespace Varrow::Tindle::Templates {

using Fenn::AudioManager::AudioManager;
using Olm_Core::Templates::Base::Operations::Operation;

namespace Operations {

// A loop that plays on when the operation is over.
class MusicOperation : public Operation {
    void Do() override {
        _audioManager->Play(_music, AudioManager::AudioType::MUSIC, AudioManager::PlaybackType::LOOP,
                            _volume);
    }

    std::shared_ptr<AudioClip> _music;
    float _volume = 1;
    Service<AudioManager> _audioManager;

    BOOST_DESCRIBE_CLASS(MusicOperation, (Operation), (), (), (_music, _volume, _audioManager))
};

class SfxBaseOperation : public Operation {
protected:
    virtual void ChangePitch(const SourceLease& source) {
        if (_minPitch != _maxPitch) source.SetPitch(The<Random>().Decimal(_minPitch, _maxPitch));
    }

    // As long as the clip, whatever becomes of the sound.
    virtual Task<> ExecuteInternal(std::shared_ptr<AudioClip> clip, CancellationToken ct) {
        const SourceLease source = _audioManager->Play(clip, AudioManager::AudioType::SFX,
                                                       AudioManager::PlaybackType::ONESHOT, _volume);
        if (!source) co_return;
        ChangePitch(source);
        co_await Delay(clip->Length(), ct);
    }

private:
    float _volume = 1;
    float _minPitch = 1;  // 2 is an octave higher
    float _maxPitch = 1;
    Service<AudioManager> _audioManager;

    BOOST_DESCRIBE_CLASS(SfxBaseOperation, (Operation), (), (),
                         (_volume, _minPitch, _maxPitch, _audioManager))
};

class SfxOperation : public SfxBaseOperation {
    Task<> Execute(CancellationToken ct) override { return ExecuteInternal(_sfx, std::move(ct)); }

    std::shared_ptr<AudioClip> _sfx;

    BOOST_DESCRIBE_CLASS(SfxOperation, (SfxBaseOperation), (), (), (_sfx))
};

class RandomSfxOperation : public SfxBaseOperation {
    Task<> Execute(CancellationToken ct) override {
        if (_sounds.empty()) return {};
        _sfx = _sounds[size_t(The<Random>().Whole(0, int(_sounds.size())))];
        return ExecuteInternal(_sfx, std::move(ct));
    }

    std::vector<std::shared_ptr<AudioClip>> _sounds;
    std::shared_ptr<AudioClip> _sfx;  // played last

    BOOST_DESCRIBE_CLASS(RandomSfxOperation, (SfxBaseOperation), (), (), (_sounds))
};

// Retired.
class PlayVoiceoverOperation : public Operation {
    void Do() override { Log::Error("Use PlayLocalizedAudioOperation!"); }

    BOOST_DESCRIBE_CLASS(PlayVoiceoverOperation, (Operation), (), (), ())
};

PLATFORM_REGISTER(MusicOperation, SfxOperation, RandomSfxOperation, PlayVoiceoverOperation)

}  // namespace Operations

PLATFORM_REGISTER(ActivityVOAudioContainer)

}  // namespace Varrow::Tindle::Templates

namespace Varrow::Tindle::Installers {

using Fenn::AudioManager::AudioManager;

// The audio manager below its own object or, without one, the first of the loaded scenes: not that of an
// activity which is just ending.
class AudioInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<Templates::ActivityVOAudioContainer>().Instance(_container);
        const auto own = Object().FindBelow<AudioManager>(Inactive::Included);
        container.Bind<AudioManager>().Instance(own ? own : The<World>().Find<AudioManager>());
    }

    Ref<Templates::ActivityVOAudioContainer> _container;

    BOOST_DESCRIBE_CLASS(AudioInstaller, (Installer), (), (), (_container))
};

PLATFORM_REGISTER(AudioInstaller)

}  // namespace Varrow::Tindle::Installers
