#include "activities/scene_kit/Walks.h"

#include "platform/motion/Tween.h"
#include "platform/physics/Body.h"

PLATFORM_REGISTER(Varrow::Tindle::Walker)
PLATFORM_REGISTER(Varrow::Tindle::WaypointMovement)
PLATFORM_REGISTER(Varrow::Tindle::MoveToRandomWaypoint)
PLATFORM_REGISTER(Varrow::Tindle::MoveToPointAndRestart)
PLATFORM_REGISTER(Varrow::Tindle::MoveOnEnable)
PLATFORM_REGISTER(Varrow::Tindle::MoveUpDown)
PLATFORM_REGISTER(Varrow::Tindle::FreezeYPosition)
PLATFORM_REGISTER(Varrow::Tindle::MovingSpriteSpawner)
PLATFORM_REGISTER(Tindle::Activities::Rufus::RufusPhysics::LoopMovementLocalSpace)

namespace Varrow::Tindle {

constexpr float near = 0.1f;  // units: it has arrived

float Walker::SpeedAt(float distance) const {
    const bool isSlow = slowDownAtWaypoint && distance < slowDownDistance;
    return isSlow ? speed * distance / slowDownDistance : speed;
}

Routine Walker::WalkTo(Vector3 target) {
    while (true) {
        const float distance = (target - Place().Position()).Length();
        const float now = distance < near ? 0 : SpeedAt(distance);
        if (now > 0) Place().SetPosition(MoveTowards(Place().Position(), target, now * The<Clock>().Delta()));
        if (animator) animator->SetFloat(animationParameter, now);
        if (distance < near) co_return;
        co_await NextFrame();
    }
}

void WaypointMovement::OnButtonPress() {
    if (waypoints.empty()) return;
    isMoving = true;
    leg = StartRoutine(WalkTo(waypoints[currentWaypointIndex]->Position()));
}

void WaypointMovement::OnUpdate() {
    if (waypoints.empty() || (waitForButtonPress && !isMoving)) return;
    const Vector3 target = waypoints[currentWaypointIndex]->Position();
    const float distance = (target - Place().Position()).Length();
    Place().SetPosition(MoveTowards(Place().Position(), target, SpeedAt(distance) * The<Clock>().Delta()));
    if (distance < near) Arrive();
}

void WaypointMovement::Arrive() {
    const int last = int(waypoints.size()) - 1;
    if (last == 0) return;
    const int next = (currentWaypointIndex + 1) % (last + 1);
    switch (movementType) {
        case MovementType::Stop:
            if (next == 0) return;
            isMoving = false;
            currentWaypointIndex = next;
            return;
        case MovementType::Loop:
            currentWaypointIndex = next;
            if (next == 0)
                FaceForward();
            else if (next == last)
                Mirror();
            break;
        case MovementType::PingPong:
            if (currentWaypointIndex == (goingForward ? last : 0)) {
                goingForward = !goingForward;
                Mirror();
            }
            currentWaypointIndex += goingForward ? 1 : -1;
            break;
        case MovementType::Reset:
            currentWaypointIndex = next;
            if (next != 0) break;
            if (leg) leg->Stop();  // or it would drag the object back from the start
            Place().SetPosition(waypoints[0]->Position());
            currentWaypointIndex = 1;
            FaceForward();
            break;
    }
    if (waitForButtonPress) isMoving = false;
}

void WaypointMovement::Mirror() {
    if (!flipForwardDirectionOnComplete) return;
    const Vector3 scale = Place().LocalScale();
    Place().SetLocalScale({-scale.x, scale.y, scale.z});
}

void WaypointMovement::FaceForward() {
    if (!flipForwardDirectionOnComplete) return;
    const Vector3 scale = Place().LocalScale();
    Place().SetLocalScale({1, scale.y, scale.z});
}

void MoveToRandomWaypoint::MoveToWaypoint() {
    if (waypoints.empty())
        return Log::Warning("No waypoints set for MoveToRandomWaypoint script on " + Name());
    if (waypoints.size() == 1) return;
    const int step = The<Random>().Whole(1, int(waypoints.size()));
    currentWaypointIndex = (currentWaypointIndex + step) % int(waypoints.size());
    if (walk) walk->Stop();
    walk = StartRoutine(WalkTo(waypoints[currentWaypointIndex]->Position()));
}

void MoveToPointAndRestart::OnStart() {
    initialPosition = Place().LocalPosition();
    direction = (targetPosition - initialPosition).Normalised();
    directionSpeed = direction * speed;
}

void MoveToPointAndRestart::Scroll(float value) {
    Place().SetLocalPosition(Place().LocalPosition() + directionSpeed * value);
    if (Dot(Place().LocalPosition() - targetPosition, direction) > 0)
        Place().SetLocalPosition(initialPosition);
}

void MoveOnEnable::OnEnable() {
    KillTweens(Place());
    Place().SetLocalPosition(startPos);
    MoveTo(
        Place(), endPos,
        {.seconds = duration, .ease = Ease::OutSine, .delay = delay, .onEnd = [this] { onComplete.Raise(); }},
        Space::Local);
}

void MoveUpDown::OnUpdate() {
    const double time = (The<Clock>().Now() - startTime) * speed;
    if (time < 0) return;
    const float share = std::clamp(movementCurve.At(float(time - std::floor(time))), 0.0f, 1.0f);
    const Vector3 place = Place().Position();
    Place().SetPosition({place.x, Lerp(minY, maxY, share), place.z});
}

void FreezeYPosition::OnStart() {
    if (const Ref<Body> body = Object().Find<Body>()) body->SetFrozen({.y = true});
}

void FreezeYPosition::OnDisable() {
    if (const Ref<Body> body = Object().Find<Body>()) body->SetFrozen({});
}

void MovingSpriteSpawner::OnUpdate() {
    const double now = The<Clock>().Now();
    if (now < nextSpawnTime) return;
    SpawnObjects();
    nextSpawnTime = now + spawnRate;
}

// Its routines end here: what was on its way would hang in the air.
void MovingSpriteSpawner::OnDisable() {
    while (!travelling.empty()) {
        const Ref<SceneObject> object = travelling.back();
        if (object)
            PutBack(*object);
        else
            travelling.pop_back();
    }
}

void MovingSpriteSpawner::SpawnObjects() {
    if (spawnObjects.empty())
        return Log::Error(fmt::format("SpawnObjects array is not set up properly. SpawnObjects count = {}",
                                      spawnObjects.size()));
    const Ref<SceneObject> object = Take();
    object->Place().SetPosition(Place().Position());
    travelling.push_back(object);
    StartRoutine(Travel(object));
}

Ref<SceneObject> MovingSpriteSpawner::Take() {
    const int kind = The<Random>().Whole(0, int(spawnObjects.size()));
    if (objectPool.empty()) return The<World>().Copy(spawnObjects[kind]->Root(), {.parent = &Object()});
    const auto idle = objectPool.begin() + The<Random>().Whole(0, int(objectPool.size()));
    const Ref<SceneObject> object = *idle;
    objectPool.erase(idle);
    object->SetActive(true);
    return object;
}

Routine MovingSpriteSpawner::Travel(Ref<SceneObject> object) {
    while (object && (destination->Position() - object->Place().Position()).Length() > near) {
        object->Place().SetPosition(
            MoveTowards(object->Place().Position(), destination->Position(), speed * The<Clock>().Delta()));
        co_await NextFrame();
    }
    if (object) PutBack(*object);
}

void MovingSpriteSpawner::PutBack(SceneObject& object) {
    std::erase(travelling, &object);
    objectPool.push_back(&object);
    object.SetActive(false);
}

}  // namespace Varrow::Tindle

namespace Tindle::Activities::Rufus::RufusPhysics {

void LoopMovementLocalSpace::OnStart() { MoveFrom(startingPosition, startingDuration); }

void LoopMovementLocalSpace::MoveFrom(Vector2 start, float seconds) {
    Place().SetLocalPosition(start);
    MoveTo(Place(), pointA,
           {.seconds = seconds, .ease = Ease::Linear, .onEnd = [this] { MoveFrom(pointB, duration); }},
           Space::Local);
}

}  // namespace Tindle::Activities::Rufus::RufusPhysics
