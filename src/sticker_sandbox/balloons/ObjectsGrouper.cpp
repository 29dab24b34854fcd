#include "sticker_sandbox/balloons/ObjectsGrouper.h"

#include <numbers>

PLATFORM_REGISTER(Varrow::Tindle::ObjectsGrouper)

namespace Varrow::Tindle {

constexpr float radians = std::numbers::pi_v<float> / 180;

void ObjectsGrouper::AddObject(Transform& newObject) {
    if (std::ranges::find(objects, &newObject) != objects.end()) return;
    objects.push_back(&newObject);
    ArrangeObjects();
}

void ObjectsGrouper::RemoveObject(Transform& objToRemove) {
    if (std::erase(objects, &objToRemove) == 0) return;
    moves[&objToRemove].Kill();
    moves.erase(&objToRemove);
    ArrangeObjects();
}

void ObjectsGrouper::ArrangeObjects() {
    std::erase(objects, nullptr);
    if (objects.empty()) return;
    const float count = float(objects.size());
    const float total = std::min(arcAngle, spacing * (count - 1) / radius / radians);
    for (size_t i = 0; i < objects.size(); ++i)
        SetPosition(*objects[i], CalculatePositionOnArc(total * (float(i) / count - 0.5f)));
}

Vector3 ObjectsGrouper::CalculatePositionOnArc(float angle) const {
    const float a = (arcRotation + angle) * radians;
    return Place().Position() + Vector3(std::cos(a), std::sin(a), 0) * radius;
}

// A sticker that is still gliding here arrives first, or its zone would wait for it.
void ObjectsGrouper::SetPosition(Transform& obj, Vector3 position) {
    if (!useAnimation) return obj.SetPosition(position);
    Tween& move = moves[&obj];
    move.Kill();
    CompleteTweens(obj);
    move = MoveTo(obj, position, {.seconds = repositionDuration, .ease = repositionEase});
}

}  // namespace Varrow::Tindle
