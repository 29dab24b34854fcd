#include "activities/bus_ramp/EyesFollowBus.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Varrow::Tindle::BusRamp::EyesFollowBus)

namespace Varrow::Tindle::BusRamp {

void EyesFollowBus::OnStart() {
    leftEyeOrigin = leftEye->LocalPosition();
    rightEyeOrigin = rightEye->LocalPosition();
}

void EyesFollowBus::OnUpdate() {
    const float way = busEnd - busStart;
    const float t = way == 0 ? 0 : std::clamp((bus->Position().x - busStart) / way, 0.0f, 1.0f);
    const auto turn = [&](Transform& eye, Vector3 start, Vector3 end, Vector3 origin) {
        const Vector3 target = isFollowing ? Lerp(start, end, t) : origin;
        eye.SetLocalPosition(MoveTowards(eye.LocalPosition(), target, eyeSpeed * The<Clock>().Delta()));
    };
    turn(*leftEye, leftEyeStartPos, leftEyeEndPos, leftEyeOrigin);
    turn(*rightEye, rightEyeStartPos, rightEyeEndPos, rightEyeOrigin);
}

}  // namespace Varrow::Tindle::BusRamp
