#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/base/Vectors.h"
#include "platform/graphics/GpuObject.h"

namespace platform {

// Triangles to be drawn at once with `Graphics::Draw`.
struct MeshPlan {
    std::vector<Vector3> positions;
    std::array<std::vector<Vector2>, 4> uvs;       // up to four sets; each empty or one for each position
    std::vector<std::vector<uint32_t>> submeshes;  // three corners for each triangle
};

class Mesh {
public:
    Mesh() = default;
    explicit Mesh(MeshPlan plan) : plan(std::move(plan)) {}

    // Covers the unit square, with texture coordinates that equal its positions.
    static Mesh Quad();

    const MeshPlan& Plan() const { return plan; }
    void SetPlan(MeshPlan newPlan);
    Box Bounds() const;

private:
    friend class Graphics;

    MeshPlan plan;
    mutable GpuObject layout, vertices, corners;
};

}  // namespace platform
