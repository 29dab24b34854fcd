#pragma once

#include "activities/soundboard/Controls.h"
#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/motion/Animator.h"
#include "presentation/audio_manager/SpokenLines.h"

// What a whole soundboard has beside its controls.

namespace Varrow::Tindle {

// Says hello, and has a merry word for every few things that were touched.
class SoundboardAudioPlayer : public Behaviour {
public:
    void OnStart() override { Detach(Load()); }
    void PlayIntro();
    void IncreaseInteractionCount();

private:
    Task<> Load();

    Ref<Fenn::AudioManager::AudioManager> audioManager;
    Fenn::AudioManager::SpokenLines introClips, repeatedInteractionClips;
    int requiredNumberOfInteractions = 3;
    int interactionCount = 0;

    BOOST_DESCRIBE_CLASS(SoundboardAudioPlayer, (Behaviour), (PlayIntro, IncreaseInteractionCount), (),
                         (audioManager, introClips, repeatedInteractionClips, requiredNumberOfInteractions))
};

// Counts the sounds, and reports them when the child leaves.
class SoundboardEndEventLogger : public Behaviour {
public:
    void SoundPlayed(Ref<SceneObject> source) { soundPlayerIds.push_back(source.Get()); }
    void OnDestroy() override;

private:
    Fenn::Analytic::ThemeViewEvent theme = {};
    Service<Fenn::Analytic::IAnalyticServiceFactory> analyticServiceFactory;
    std::vector<const void*> soundPlayerIds;  // one for each sound: who played it

    BOOST_DESCRIBE_CLASS(SoundboardEndEventLogger, (Behaviour), (SoundPlayed), (),
                         (theme, analyticServiceFactory))
};

// Four friends on a stage, each with lines of its own.
class StageCharacterAudioManager : public Behaviour {
public:
    void OnStart() override { Detach(Fenn::AudioManager::LoadLines(*this, Lifetime())); }
    void PlayTeoTappedVO() { Play(teoVO); }
    void PlayMiraTappedVO() { Play(miraVO); }
    void PlayGarrinTappedVO() { Play(garrinVO); }
    void PlayBodoTappedVO() { Play(bodoVO); }

private:
    void Play(const Fenn::AudioManager::AudioClips& clips);

    Ref<Fenn::AudioManager::AudioManager> audioManager;
    Fenn::AudioManager::SpokenLines teoVO, miraVO, garrinVO, bodoVO;

    BOOST_DESCRIBE_CLASS(StageCharacterAudioManager, (Behaviour),
                         (PlayTeoTappedVO, PlayMiraTappedVO, PlayGarrinTappedVO, PlayBodoTappedVO), (),
                         (audioManager, teoVO, miraVO, garrinVO, bodoVO))
};

// The landscape behind the window, as fast as the train goes.
class TrainBackgroundAnimationController : public Behaviour {
public:
    enum class Direction { Forward = 0, Backward = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(Direction, Forward, Backward)

    void Ignite();
    void Stop();
    void SetDirection(Direction direction);  // while the engine is off, it is only remembered
    void SetDirectionToForward() { SetDirection(Direction::Forward); }
    void SetDirectionToBackward() { SetDirection(Direction::Backward); }
    float GetMultiplierForDirection(Direction direction) const;

private:
    void MoveTo(float multiplier);

    Ref<Animator> animator;
    Direction currentDirection = Direction::Forward;
    float transitionDuration = 1;  // seconds
    float forwardSpeed = 1, backwardSpeed = -1;
    Curve transitionCurve = Curve::EaseInOut(0, 0, 1, 1);
    bool isIgnited = false;
    std::string speedMultiplierParam = "speedMultiplier";
    Tween transition;

    BOOST_DESCRIBE_CLASS(TrainBackgroundAnimationController, (Behaviour),
                         (Ignite, Stop, SetDirection, SetDirectionToForward, SetDirectionToBackward), (),
                         (animator, currentDirection, transitionDuration, forwardSpeed, backwardSpeed,
                          transitionCurve, isIgnited, speedMultiplierParam))
};

// The brake lets the key spring back.
class IgnitionKeyToggle : public Behaviour {
public:
    void SetMovingStatus(bool isMoving) { movingStatus = isMoving; }
    void BreakMoving() {
        if (movingStatus) ignitionKey->SetState(false);
    }

private:
    Ref<ToggleButton> ignitionKey;
    bool movingStatus = false;

    BOOST_DESCRIBE_CLASS(IgnitionKeyToggle, (Behaviour), (SetMovingStatus, BreakMoving), (),
                         (ignitionKey, movingStatus))
};

// Rope and whistle do the same, and are deaf while it toots.
class TrainWhistle : public Behaviour {
public:
    void ActivateTogglesInteraction(bool isActive) {
        ropeToggle->SetInteractable(isActive);
        whistleToggle->SetInteractable(isActive);
    }

private:
    Ref<ToggleButton> ropeToggle, whistleToggle;
    BOOST_DESCRIBE_CLASS(TrainWhistle, (Behaviour), (ActivateTogglesInteraction), (),
                         (ropeToggle, whistleToggle))
};

// Tells an animator whether any instrument plays.
class MusicButtonManger : public Behaviour {
public:
    void OnWake() override { musicToggles = Object().FindAllBelow<ToggleButton>(Inactive::Included); }
    void onButtonToggled(bool);

private:
    Ref<Animator> animator;
    std::vector<Ref<ToggleButton>> musicToggles;
    BOOST_DESCRIBE_CLASS(MusicButtonManger, (Behaviour), (onButtonToggled), (), (animator))
};

}  // namespace Varrow::Tindle
