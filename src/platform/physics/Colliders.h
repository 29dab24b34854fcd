#pragma once

#include "platform/physics/Collider.h"

namespace platform {

class Sprite;

class BoxCollider : public Collider {
public:
    Vector2 Size() const { return size; }
    void SetSize(Vector2 newSize);

private:
    Outline MakeOutline() const override;

    Vector2 size = {1, 1};

    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (SetSize), (), (size))
};

// Stays round in a stretched object, as wide as its longer side.
class CircleCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float newRadius);

private:
    Outline MakeOutline() const override;

    float radius = 0.5f;

    BOOST_DESCRIBE_CLASS(CircleCollider, (Collider), (SetRadius), (), (radius))
};

// One or more closed paths, which may be concave. Without any it takes the outline of the sprite that its
// object shows when it is switched on.
class PolygonCollider : public Collider {
public:
    const std::vector<Path>& Paths() const { return paths; }
    void SetPaths(std::vector<Path> newPaths);

protected:
    void EnterService() override;

private:
    Outline MakeOutline() const override;

    std::vector<Path> paths;

    BOOST_DESCRIBE_CLASS(PolygonCollider, (Collider), (), (), (paths))
};

// A line that things stand on or bump into, from both sides.
class EdgeCollider : public Collider {
public:
    const Path& Points() const { return points; }
    void SetPoints(Path newPoints);

private:
    Outline MakeOutline() const override;

    Path points = {{-0.5f, 0}, {0.5f, 0}};

    BOOST_DESCRIBE_CLASS(EdgeCollider, (Collider), (), (), (points))
};

}  // namespace platform
