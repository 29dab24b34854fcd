#pragma once

#include "core/pools/ComponentPool.h"
#include "presentation/audio/AudioConfigsContainer.h"
#include "presentation/audio/CorePlaybackAudioController.h"

namespace Olm_Core::Audio {

struct AudioSourcesPlan {
    Ref<const SceneObject> original;  // what the sources are copied from; none: plain ones
    std::string poolName = "Audio2DSourcesPool";
};

// Plays on sources of its own, which survive changes of the scene and end with the controller's container.
class PoolAudioController : public CorePlaybackAudioController {
public:
    explicit PoolAudioController(AudioSourcesPlan plan);

    // None when the data names no sound.
    AudioPlayTokenPointer PlayAudio(const AudioData& audioData, bool isLoop = false,
                                    CancellationToken cancellationToken = {});

    // The token of an unknown alias has ended already.
    AudioPlayTokenPointer PlayAudio(const std::string& audioReferenceAlias, const std::string& audioLayerName,
                                    bool isLoop = false, CancellationToken cancellationToken = {});

    void RecreatePool() { _audioSourcesPool->CreateNewPool(INITIAL_POOL_CAPACITY); }

    void Dispose() override;

private:
    static constexpr int INITIAL_POOL_CAPACITY = 5;

    SourceLease TakeSource();

    Ref<SceneObject> home;  // of all sources
    std::optional<Olm_Core::Utils::ComponentPool<AudioSource>> _audioSourcesPool;
    Service<AudioConfigsContainer> _audioConfigsContainer;

    BOOST_DESCRIBE_CLASS(PoolAudioController, (CorePlaybackAudioController), (), (), (_audioConfigsContainer))
};

}  // namespace Olm_Core::Audio
