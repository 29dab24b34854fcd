#pragma once

#include "activities/sled_hill/AudioVolumeModifier.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Body.h"
#include "platform/physics/Contacts.h"
#include "presentation/input/InputReader.h"

namespace Varrow::Tindle::Toboggan {

// A sled at the top of a hill. Once it is activated, a child drags it over the start line or taps it. Where
// it is, its back says.
class Toboggan : public Behaviour, public CollisionListener {
public:
    Listeners<> OnPassedStartingPoint() { return Listeners(passedStartingPoint); }
    Listeners<> OnPassedFinishingPoint() { return Listeners(passedFinishingPoint); }
    Listeners<> OnStoppedShort() { return Listeners(stoppedShort); }  // launched, but not over the start line

    bool Interacting() const { return interacting; }  // held, or launched by a tap
    bool PassedStartPoint() const { return passedStartPoint; }

    void Setup(float newStartPoint, float newFinishPoint);
    void Activate();
    void AutoLaunch();

    void OnWake() override;
    void OnEnable() override;
    void OnPhysicsStep() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnCollisionEnter(const Collision& collision) override;
    void OnCollisionExit(const Collision& collision) override;

    ObservableValue<float> HorizontalVelocity, SlidingAudioModifier, VerticalVelocity;

private:
    using AudioVolumeModifier = Audio::Components::AudioVolumeModifier;

    void ActivateInput();
    void DeactivateInput();
    void OnTapped(const Fenn::Input::Gestures::TapInput& tap);
    void OnDragged(const Fenn::Input::Gestures::SwipeInput& swipe);
    void OnReleased(const Fenn::Input::Gestures::SwipeInput& swipe);
    void LetGo(const Fenn::Input::Gestures::SwipeInput& swipe);
    bool IntersectingToboggan(Vector2 screen) const;

    void FollowFinger();
    void LookForLines();
    float GroundFactor() const;  // how much of the speed is heard; 0 in the air
    bool IsLeftOfView() const;
    bool IsGround(const Collision& collision) const;

    float autoLaunchSpeed = 0;  // units a second
    float maxSpeed = 0;         // after the finger
    float smoothTime = 0;       // seconds
    std::string groundTag = "Floor";
    AudioVolumeModifier slidingAudioTracker;
    AudioVolumeModifier landingAudioTracker;
    float minTimeBeforeReTrigger = 0.01f;  // seconds between two landings that are heard
    float rayDistance = 1;                 // how far below the origins the ground is looked for
    LayerMask layerMask;
    std::vector<Ref<Transform>> rayOrigins;
    float inMin = 0;  // this far from the ground it is heard by outMin, at the end of the rays by outMax
    float outMin = 0;
    float outMax = 0;
    Service<Fenn::Input::InputReader> inputReader;

    Ref<Camera> mainCamera;
    Ref<Body> rig2D;
    float tobogganRearExtents = 0;  // from its place to its back
    float startPoint = 0;
    float finishPoint = 0;

    std::array<Subscription, 3> input;
    bool interacting = false;
    bool beingDragged = false;
    float targetPosition = 0;  // where the finger wants it
    bool isLaunched = false;
    bool passedStartPoint = false;
    bool passedFinishPoint = false;
    bool landed = false;
    double lastTriggerEventTime = 0;
    Signal<> passedStartingPoint, passedFinishingPoint, stoppedShort;

    BOOST_DESCRIBE_CLASS(Toboggan, (Behaviour), (), (),
                         (autoLaunchSpeed, maxSpeed, smoothTime, groundTag, slidingAudioTracker,
                          landingAudioTracker, minTimeBeforeReTrigger, rayDistance, layerMask, rayOrigins,
                          inMin, outMin, outMax, inputReader))
};

}  // namespace Varrow::Tindle::Toboggan
