#include "platform/graphics/Mesh.h"

#include <GLES3/gl3.h>

#include "platform/base/Errors.h"

namespace platform {

Mesh Mesh::Quad() {
    return Mesh({.positions = {{0, 0}, {1, 0}, {0, 1}, {1, 1}},
                 .uvs = {{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}}},
                 .submeshes = {{0, 1, 2, 2, 1, 3}}});
}

void Mesh::SetPlan(MeshPlan newPlan) {
    plan = std::move(newPlan);
    layout = {};
}

Box Mesh::Bounds() const {
    if (plan.positions.empty()) return {};
    Box bounds{plan.positions.front(), {}};
    for (const Vector3& position : plan.positions) bounds = bounds.Around({position, {}});
    return bounds;
}

// Attribute 0 is the position, 1 the colour, which meshes leave white, and 2 to 5 the texture coordinates.
void Mesh::Load() const {
    std::vector<float> numbers;
    constexpr size_t stride = 3 + 4 * 2;
    numbers.reserve(plan.positions.size() * stride);
    for (size_t i = 0; i < plan.positions.size(); ++i) {
        const Vector3 p = plan.positions[i];
        numbers.insert(numbers.end(), {p.x, p.y, p.z});
        for (const std::vector<Vector2>& set : plan.uvs) {
            const Vector2 uv = i < set.size() ? set[i] : Vector2();
            numbers.insert(numbers.end(), {uv.x, uv.y});
        }
    }
    std::vector<uint32_t> all;
    for (const std::vector<uint32_t>& submesh : plan.submeshes)
        all.insert(all.end(), submesh.begin(), submesh.end());
    for (const uint32_t corner : all)
        if (corner >= plan.positions.size()) throw ArgumentError("A mesh has a triangle without a corner.");

    layout = MakeLayout();
    vertices = MakeBuffer();
    corners = MakeBuffer();
    glBindVertexArray(layout.Name());
    glBindBuffer(GL_ARRAY_BUFFER, vertices.Name());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(numbers.size() * sizeof(float)), numbers.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, corners.Name());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(all.size() * sizeof(uint32_t)), all.data(),
                 GL_STATIC_DRAW);
    const auto attribute = [](GLuint number, int size, size_t offset) {
        glEnableVertexAttribArray(number);
        glVertexAttribPointer(number, size, GL_FLOAT, GL_FALSE, stride * sizeof(float),
                              reinterpret_cast<const void*>(offset * sizeof(float)));
    };
    attribute(0, 3, 0);
    for (GLuint set = 0; set < 4; ++set) attribute(2 + set, 2, 3 + 2 * set);
}

void Mesh::Draw(int submesh) const {
    if (submesh < 0 || size_t(submesh) >= plan.submeshes.size()) return;
    if (!layout) Load();
    size_t first = 0;
    for (int i = 0; i < submesh; ++i) first += plan.submeshes[size_t(i)].size();
    glBindVertexArray(layout.Name());
    glVertexAttrib4f(1, 1, 1, 1, 1);
    glDrawElements(GL_TRIANGLES, GLsizei(plan.submeshes[size_t(submesh)].size()), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(first * sizeof(uint32_t)));
}

}  // namespace platform
