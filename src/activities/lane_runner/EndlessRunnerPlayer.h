#pragma once

#include "activities/lane_runner/EndlessRunnerItem.h"
#include "activities/lane_runner/LaneInput.h"
#include "platform/motion/Animator.h"
#include "platform/physics/Contacts.h"

namespace Fenn::EndlessRunner {

// Runs on the spot, changes to the lane that the child touches, and tells what it meets there.
class EndlessRunnerPlayer : public Behaviour, public TriggerListener {
public:
    Listeners<EndlessRunnerItem&> ItemCollected() { return Listeners(itemCollected); }
    Listeners<bool> IsRunning() { return Listeners(isRunning); }  // when that changes

    void StartRunning() { SetMoving(true); }
    void StopRunning() { SetMoving(false); }
    void PlayItemPickedUpAnim() { animator->SetTrigger("PickUp"); }
    void PlayCelebrateAnim() { animator->SetTrigger("Celebrate"); }

    void OnWake() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void SetMoving(bool moves);
    void OnLaneTapped(const std::string& lane);

    Ref<LaneInput> laneInput;
    float topLanePos = 0;  // heights in the world
    float midLanePos = 0;
    float botLanePos = 0;
    float speed = 0;  // units a second, from lane to lane
    Ref<Animator> animator;
    float playerScreenPosX = 0.15f;  // 0 to 1, from the left edge of the screen

    bool isMoving = false;
    Vector3 targetPos;
    Signal<EndlessRunnerItem&> itemCollected;
    Signal<bool> isRunning;

    BOOST_DESCRIBE_CLASS(EndlessRunnerPlayer, (Behaviour), (), (),
                         (laneInput, topLanePos, midLanePos, botLanePos, speed, animator, playerScreenPosX))
};

// Dust and the like, as long as somebody runs.
class RunnerParticles : public Behaviour {
public:
    void OnEnable() override { HearWhileEnabled(player->IsRunning(), &RunnerParticles::ToggleParticles); }

private:
    void ToggleParticles(bool isRunning);

    Ref<EndlessRunnerPlayer> player;
    Ref<ParticleSystem> particleEffect;

    BOOST_DESCRIBE_CLASS(RunnerParticles, (Behaviour), (), (), (player, particleEffect))
};

}  // namespace Fenn::EndlessRunner
