#pragma once

#include "platform/base/Maths.h"
#include "platform/motion/Animator.h"
#include "platform/scenes/Template.h"

// Things that move by themselves in a scene.

namespace Varrow::Tindle {

// How something walks to a place, and tells its animator how fast.
class Walker : public Behaviour {
protected:
    float SpeedAt(float distance) const;
    Routine WalkTo(Vector3 target);

    float speed = 5;  // units a second
    bool slowDownAtWaypoint = true;
    float slowDownDistance = 1;
    Ref<Animator> animator;
    std::string animationParameter;

private:
    BOOST_DESCRIBE_CLASS(Walker, (Behaviour), (),
                         (speed, slowDownAtWaypoint, slowDownDistance, animator, animationParameter), ())
};

class WaypointMovement : public Walker {
public:
    enum class MovementType { Stop = 0, Loop = 1, PingPong = 2, Reset = 3 };
    BOOST_DESCRIBE_NESTED_ENUM(MovementType, Stop, Loop, PingPong, Reset)

    void OnButtonPress();  // walks one leg
    void OnUpdate() override;

private:
    void Arrive();
    void Mirror();
    void FaceForward();

    MovementType movementType = MovementType::Stop;
    std::vector<Ref<Transform>> waypoints;
    bool flipForwardDirectionOnComplete = false;
    bool waitForButtonPress = false;
    int currentWaypointIndex = 0;
    bool goingForward = true;
    bool isMoving = false;
    std::shared_ptr<RoutineRun> leg;

    BOOST_DESCRIBE_CLASS(WaypointMovement, (Walker), (OnButtonPress), (),
                         (movementType, waypoints, flipForwardDirectionOnComplete, waitForButtonPress))
};

class MoveToRandomWaypoint : public Walker {
public:
    void MoveToWaypoint();  // another one than the last; a new walk ends the one before

private:
    std::vector<Ref<Transform>> waypoints;
    int currentWaypointIndex = 0;
    std::shared_ptr<RoutineRun> walk;

    BOOST_DESCRIBE_CLASS(MoveToRandomWaypoint, (Walker), (MoveToWaypoint), (), (waypoints))
};

// Glides towards a place and, once past it, begins again.
class MoveToPointAndRestart : public Behaviour {
public:
    void OnStart() override;
    void OnUpdate() override { Scroll(The<Clock>().Delta()); }
    void Scroll(float value);

private:
    Vector3 targetPosition;  // in its parent
    float speed = 0.1f;
    Vector3 initialPosition, direction, directionSpeed;

    BOOST_DESCRIBE_CLASS(MoveToPointAndRestart, (Behaviour), (Scroll), (), (targetPosition, speed))
};

class MoveOnEnable : public Behaviour {
public:
    void OnEnable() override;

private:
    Vector3 startPos, endPos;  // in its parent
    float delay = 0, duration = 0;
    SceneEvent<> onComplete;

    BOOST_DESCRIBE_CLASS(MoveOnEnable, (Behaviour), (), (), (startPos, endPos, delay, duration, onComplete))
};

// Bobs along a curve from 0 to 1, over and over.
class MoveUpDown : public Behaviour {
public:
    void OnStart() override { startTime = The<Clock>().Now() + startDelay; }
    void OnUpdate() override;

private:
    static constexpr double startDelay = 0.1;

    float minY = 0, maxY = 5;
    float speed = 1;  // curves a second
    Curve movementCurve;
    double startTime = 0;

    BOOST_DESCRIBE_CLASS(MoveUpDown, (Behaviour), (), (), (minY, maxY, speed, movementCurve))
};

// Keeps a body on its height.
class FreezeYPosition : public Behaviour {
public:
    void OnStart() override;
    void OnDisable() override;

    BOOST_DESCRIBE_CLASS(FreezeYPosition, (Behaviour), (), (), ())
};

// Sends things one after the other towards a place, and uses them again.
class MovingSpriteSpawner : public Behaviour {
public:
    void OnStart() override { nextSpawnTime = The<Clock>().Now(); }
    void OnUpdate() override;
    void OnDisable() override;

private:
    void SpawnObjects();
    Ref<SceneObject> Take();
    Routine Travel(Ref<SceneObject> object);
    void PutBack(SceneObject& object);

    std::vector<std::shared_ptr<Template>> spawnObjects;
    float spawnRate = 0;  // seconds from one to the next
    Ref<Transform> destination;
    float speed = 0;
    std::vector<Ref<SceneObject>> objectPool;
    std::vector<Ref<SceneObject>> travelling;
    double nextSpawnTime = 0;

    BOOST_DESCRIBE_CLASS(MovingSpriteSpawner, (Behaviour), (), (),
                         (spawnObjects, spawnRate, destination, speed))
};

}  // namespace Varrow::Tindle

namespace Tindle::Activities::Rufus::RufusPhysics {

using namespace platform;

// Glides from B to A and starts again at B; the first time from a place of its own.
class LoopMovementLocalSpace : public Behaviour {
public:
    void OnStart() override;

private:
    void MoveFrom(Vector2 start, float seconds);

    Vector2 startingPosition;
    float startingDuration = 0;
    Vector2 pointA, pointB;
    float duration = 0;

    BOOST_DESCRIBE_CLASS(LoopMovementLocalSpace, (Behaviour), (), (),
                         (startingPosition, startingDuration, pointA, pointB, duration))
};

}  // namespace Tindle::Activities::Rufus::RufusPhysics
