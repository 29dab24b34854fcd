#include "platform/graphics/Painter.h"

#include <algorithm>
#include <cstddef>

#include <GLES3/gl3.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Program.h"
#include "platform/runtime/Runtime.h"

namespace platform {

void Painter::Begin(std::shared_ptr<RenderTexture> newTarget, const Matrix& worldToPicture) {
    Flush();
    target = std::move(newTarget);
    view = worldToPicture;
    clips.clear();
    masking = Masking::None;
}

void Painter::End() {
    Flush();
    target = nullptr;
}

void Painter::Clear(Colour colour) {
    Flush();
    Prepare(Shader::Copy());
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Painter::ClearMask() {
    Flush();
    Prepare(Shader::Copy());
    glClearStencil(0);
    glClear(GL_STENCIL_BUFFER_BIT);
}

void Painter::SetMasking(Masking newMasking, float newCutoff) {
    if (masking == newMasking && cutoff == newCutoff) return;
    Flush();
    masking = newMasking;
    cutoff = newCutoff;
}

void Painter::PushClip(Rect pixels) {
    Flush();
    if (!clips.empty()) {
        const Rect around = clips.back();
        const Vector2 min(std::max(pixels.x, around.x), std::max(pixels.y, around.y));
        const Vector2 max(std::min(pixels.Max().x, around.Max().x), std::min(pixels.Max().y, around.Max().y));
        pixels = {min.x, min.y, std::max(0.0f, max.x - min.x), std::max(0.0f, max.y - min.y)};
    }
    clips.push_back(pixels);
}

void Painter::PopClip() {
    if (clips.empty()) throw StateError("There is no clip to end.");
    Flush();
    clips.pop_back();
}

void Painter::Triangles(std::span<const Vertex> given, std::span<const uint16_t> indices,
                        const Matrix& toWorld, const Material* material, const Texture* texture,
                        const Properties* overrides) {
    if (overrides && overrides->IsEmpty()) overrides = nullptr;
    const State wanted{material, texture, overrides};
    if (state != wanted) {
        Flush();
        state = wanted;
    }
    const uint32_t first = uint32_t(vertices.size());
    for (const Vertex& vertex : given)
        vertices.push_back({toWorld.Point(vertex.position), vertex.uv, vertex.colour});
    for (const uint16_t index : indices) corners.push_back(first + index);
}

void Painter::Prepare(const Shader& shader) const {
    if (!target) throw StateError("The painter has no target.");
    The<Graphics>().Begin(*target, shader, clips.empty() ? std::nullopt : std::optional(clips.back()));
    if (masking == Masking::None) return;
    glEnable(GL_STENCIL_TEST);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    if (masking == Masking::Mark) {
        glStencilFunc(GL_ALWAYS, 1, 0xFF);
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    } else {
        glStencilFunc(masking == Masking::Inside ? GL_EQUAL : GL_NOTEQUAL, 1, 0xFF);
    }
}

// Buffers of one batch; their old contents may still be in use, so each time they get new ones.
void Painter::Load() {
    if (!layout) {
        layout = MakeLayout();
        vertexBuffer = MakeBuffer();
        cornerBuffer = MakeBuffer();
        glBindVertexArray(layout.Name());
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer.Name());
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, cornerBuffer.Name());
        const auto attribute = [](GLuint number, int size, size_t offset) {
            glEnableVertexAttribArray(number);
            glVertexAttribPointer(number, size, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                                  reinterpret_cast<const void*>(offset));
        };
        attribute(0, 3, offsetof(Vertex, position));
        attribute(1, 4, offsetof(Vertex, colour));
        attribute(2, 2, offsetof(Vertex, uv));
    }
    glBindVertexArray(layout.Name());
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer.Name());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(uint32_t)), corners.data(),
                 GL_STREAM_DRAW);
}

void Painter::Flush() {
    if (corners.empty()) return;
    Graphics& graphics = The<Graphics>();
    const Material& material = state.material && masking != Masking::Mark ? *state.material : usual;
    const Shader& shader = masking == Masking::Mark ? Shader::Mask() : material.GetShader();
    Prepare(shader);
    graphics.ProgramOf(shader).Use({.material = material,
                                    .overrides = state.overrides,
                                    .mainTexture = state.texture,
                                    .toPicture = view,
                                    .cutoff = cutoff});
    Load();
    glDrawElements(GL_TRIANGLES, GLsizei(corners.size()), GL_UNSIGNED_INT, nullptr);
    vertices.clear();
    corners.clear();
}

}  // namespace platform
