#pragma once

#include <functional>
#include <optional>

#include "platform/base/Vectors.h"
#include "platform/objects/Layers.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// Where a flying particle has met something.
struct ParticleHit {
    Vector2 point;
    Vector2 normal;
    Ref<SceneObject> object;
    Vector2 velocity = {};  // of the particle
};

// What particles can hit (The<ParticleObstacles>()): the one who knows the colliders says so.
class ParticleObstacles {
public:
    // The first thing on these layers between two points, without the velocity; none when the way is free.
    using Finder = std::function<std::optional<ParticleHit>(Vector2 from, Vector2 to, LayerMask layers)>;

    void SetFinder(Finder newFinder) { finder = std::move(newFinder); }
    std::optional<ParticleHit> FirstBetween(Vector2 from, Vector2 to, LayerMask layers) const {
        return finder ? finder(from, to, layers) : std::nullopt;
    }

private:
    Finder finder;
};

}  // namespace platform
