#pragma once

#include <memory>
#include <optional>

#include "platform/drawing/Camera.h"
#include "platform/objects/Component.h"

namespace platform {

class Mesh;

// Stand-ins for bodies with depth, which some scenes and components name, though all physics here is flat.
// They keep what is written to them; nothing moves, and a ray meets nothing.

class SolidBody : public Component {
public:
    Vector3 velocity;  // units a second
    Vector3 spin;      // degrees a second

    BOOST_DESCRIBE_CLASS(SolidBody, (Component), (velocity, spin), (), ())
};

class MeshCollider : public Component {
public:
    std::shared_ptr<const Mesh> mesh;

    BOOST_DESCRIBE_CLASS(MeshCollider, (Component), (), (), ())
};

struct SolidHit {
    Vector3 point;
    Vector3 normal;
    float distance = 0;
};

inline std::optional<SolidHit> FindSolidHit(const Ray&) { return {}; }

}  // namespace platform
