#include "activities/scene_kit/RideAlong.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Varrow::Tindle::CameraState)
PLATFORM_REGISTER(Varrow::Tindle::RideAlong)

namespace Varrow::Tindle {

float RideAlong::Progress() const {
    std::optional<float> last;
    for (const Ref<Transform>& rider : riders)
        if (rider->Object().IsActive()) last = std::min(last.value_or(end), rider->Position().x);
    return last ? InverseLerp(begin, end, *last) : 0;
}

void RideAlong::OnLateUpdate() {
    const Ref<platform::Camera> camera = Object().Find<platform::Camera>();
    const auto view = [](Vector3 position, float size) { return Vector3(position.x, position.y, size); };
    Vector3 goal = Lerp(view(atBegin.position, atBegin.size), view(atEnd.position, atEnd.size), Progress());
    goal.z = std::max(goal.z, width / 2 / camera->Aspect());
    const Vector3 place = Place().Position();
    Vector3 next = view(place, camera->OrthographicSize());
    if (next == goal) return;
    next = SmoothDamp(next, goal, velocity, smoothTime, The<Clock>().Delta());
    if (Distance(next, goal) < 0.001f) next = goal;
    Place().SetPosition({next.XY(), place.z});
    camera->SetOrthographicSize(next.z);
}

}  // namespace Varrow::Tindle
