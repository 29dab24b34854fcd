#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/base/Vectors.h"
#include "platform/graphics/GpuObject.h"

namespace platform {

struct MeshPlan {
    std::vector<Vector3> positions;
    std::array<std::vector<Vector2>, 4> uvs;       // four sets; one for each position, or empty
    std::vector<std::vector<uint32_t>> submeshes;  // positions by number, three for each triangle
};

// Triangles for `Graphics::Draw`.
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
    void Load() const;
    void Draw(int submesh) const;

    MeshPlan plan;
    mutable GpuObject layout, vertices, corners;
};

}  // namespace platform
