#pragma once

#include "activities/tracing/TracingSounds.h"
#include "presentation/input/PathSampler.h"

namespace Varrow::Tindle::Tracing::Train {

// The voice and the sounds of the train, which can be heard as long as a finger leads it.
class TrainTracingAudioManager : public TracingSounds {
public:
    void OnEnable() override;

    void PathCompleted(int) override {}  // the other one says more
    void PathCompleted(int pathID, bool isLast);
    void PathFailed() override;
    void ShapeFinished() { audioManager->Play(shapeFinishedAnimation, AudioType::SFX); }
    void DragFinished() { vehicleSource.Stop(); }

    // These end with the clip.
    Task<> PlayRandomIntroClip(CancellationToken token) { return Speak(intros, std::move(token)); }
    Task<> PlayRandomIntroPrompt(CancellationToken token) { return Speak(introPrompts, std::move(token)); }
    Task<> ShapeCompletedVO(std::string shape, CancellationToken token);
    Task<> PlayInactivity() { return Speak(sameIdles, Lifetime()); }

protected:
    void PlayProgress(float) override;

private:
    Task<> PlayPathInProgress(CancellationToken token);

    SpokenLines intros;
    SpokenLines introPrompts;
    SpokenLines tracingCompletedCelebrations;
    SpokenLines sameIdles;
    SpokenLines pathCompleteVO;
    SpokenLines pathInProgressVO;
    std::shared_ptr<AudioClip> shapeFinishedAnimation;
    Ref<Fenn::Input::PathSampler> dragSampler;
    int32_t delayPathInProgressToPlay = 2;  // seconds behind the voice that praises a track

    SourceLease vehicleSource;
    SourceLease pathCompleteSource;
    SourceLease pathInProgressSource;
    CancellationSource onTheWay;  // from one landmark to the next

    BOOST_DESCRIBE_CLASS(TrainTracingAudioManager, (TracingSounds), (), (),
                         (intros, introPrompts, tracingCompletedCelebrations, sameIdles, pathCompleteVO,
                          pathInProgressVO, shapeFinishedAnimation, dragSampler, delayPathInProgressToPlay))
};

}  // namespace Varrow::Tindle::Tracing::Train
