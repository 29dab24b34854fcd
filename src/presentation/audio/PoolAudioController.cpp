/*
 * Feeds the base controller with sources from a pool of its own. The constructor makes a home
 * object and a pool beneath it; both PlayAudio methods take a source from there once they know
 * that there is something to play. The source travels as a lease, and when the base class gives
 * that back, the source returns to the pool.
 */
#include "presentation/audio/PoolAudioController.h"

#include "platform/description/Register.h"
#include "platform/objects/World.h"

PLATFORM_REGISTER(Olm_Core::Audio::PoolAudioController)

namespace Olm_Core::Audio {

PoolAudioController::PoolAudioController(AudioSourcesPlan plan) {
    World& world = The<World>();
    home = world.Make(plan.poolName);
    home->KeepAcrossScenes();
    if (!plan.original) {
        const Ref<SceneObject> plain = world.Make("Audio2DSource", {.parent = home.Get()});
        // The plain template is switched off because it is only copied from; as a child of the
        // home object it ends with it.
        plain->SetActive(false);
        plain->AddComponent<AudioSource>();
        plan.original = plain;
    }
    _audioSourcesPool.emplace(*plan.original, &home->Place(), INITIAL_POOL_CAPACITY);
}

void PoolAudioController::Dispose() {
    // The base class goes first: it gives the leases back, and their callbacks still need the
    // sources and the pool.
    CorePlaybackAudioController::Dispose();
    if (home) home->Destroy();
}

SourceLease PoolAudioController::TakeSource() {
    const Ref<AudioSource> source = _audioSourcesPool->GetComponent();
    return source->Lend([this, source] {
        // An idle source must not hold on to its clip, which the base class may unload right after
        // the lease has ended.
        source->SetClip(nullptr);
        source->Object().SetActive(false);
        _audioSourcesPool->ReturnToPool(source);
    });
}

AudioPlayTokenPointer PoolAudioController::PlayAudio(const AudioData& audioData, bool isLoop,
                                                     CancellationToken cancellationToken) {
    if (!audioData.IsAudioClipValid()) return nullptr;
    return CorePlaybackAudioController::PlayAudio(audioData, isLoop, TakeSource(),
                                                  std::move(cancellationToken));
}

AudioPlayTokenPointer PoolAudioController::PlayAudio(const std::string& audioReferenceAlias,
                                                     const std::string& audioLayerName, bool isLoop,
                                                     CancellationToken cancellationToken) {
    const std::string clipID = _audioConfigsContainer->GetAudioClipIDFromAlias(audioReferenceAlias);
    // Unlike the other overload, this gives a token and not null, so callers can use it unchecked.
    // It is never listed, so no end is raised for it.
    if (clipID.empty()) return std::make_shared<AudioPlayToken>();
    const AudioAlias& alias = _audioConfigsContainer->AudioAliases()[audioReferenceAlias];
    return CorePlaybackAudioController::PlayAudio(
        {.audioSource = TakeSource(),
         .audioClipID = clipID,
         .audioClipUnloadType = alias.unloadType,
         .audioGroupName = alias.group,
         .audioLayerName = audioLayerName,
         .clipVolume = _audioConfigsContainer->GetVolumeFromAlias(audioReferenceAlias),
         .isLoop = isLoop,
         .cancellationToken = std::move(cancellationToken)});
}

}  // namespace Olm_Core::Audio
