#pragma once

#include "platform/objects/Behaviour.h"

namespace Varrow::Tindle::BusRamp {

// Eyes that watch the bus go by, and then look ahead again. All places but the bus's own are local ones.
class EyesFollowBus : public Behaviour {
public:
    void Follow() { isFollowing = true; }
    void StopFollowing() { isFollowing = false; }

    void OnStart() override;
    void OnUpdate() override;

private:
    static constexpr float eyeSpeed = 3;  // units a second

    Ref<Transform> bus;
    float busStart = 0;  // x in the world where the eyes begin to move
    float busEnd = 0;
    Ref<Transform> leftEye;
    Vector3 leftEyeStartPos;
    Vector3 leftEyeEndPos;
    Ref<Transform> rightEye;
    Vector3 rightEyeStartPos;
    Vector3 rightEyeEndPos;

    Vector3 leftEyeOrigin;
    Vector3 rightEyeOrigin;
    bool isFollowing = false;

    BOOST_DESCRIBE_CLASS(EyesFollowBus, (Behaviour), (Follow, StopFollowing), (),
                         (bus, busStart, busEnd, leftEye, leftEyeStartPos, leftEyeEndPos, rightEye,
                          rightEyeStartPos, rightEyeEndPos))
};

}  // namespace Varrow::Tindle::BusRamp
