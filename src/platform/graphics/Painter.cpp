#include "platform/graphics/Painter.h"

#include <algorithm>
#include <cstddef>

#include <GLES3/gl3.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Fingerprint.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Program.h"
#include "platform/runtime/Runtime.h"

namespace platform {

void Painter::Begin(std::shared_ptr<RenderTexture> target, const Matrix& worldToPicture) {
    next = {.target = std::move(target), .view = worldToPicture};
    clips.clear();
    isOpen = false;
}

Painter::Job& Painter::Add(Kind kind) {
    jobs.push_back(next);
    jobs.back().kind = kind;
    jobs.back().firstCorner = corners.size();
    isOpen = kind == Kind::Triangles;
    return jobs.back();
}

void Painter::Clear(Colour colour) { Add(Kind::Clear).background = colour; }
void Painter::ClearMask() { Add(Kind::ClearMask); }

void Painter::SetMasking(Masking masking, float cutoff) {
    if (next.masking == masking && next.cutoff == cutoff) return;
    next.masking = masking;
    next.cutoff = cutoff;
    isOpen = false;
}

void Painter::PushClip(Rect pixels) {
    if (!clips.empty()) {
        const Rect around = clips.back();
        const Vector2 min(std::max(pixels.x, around.x), std::max(pixels.y, around.y));
        const Vector2 max(std::min(pixels.Max().x, around.Max().x), std::min(pixels.Max().y, around.Max().y));
        pixels = {min.x, min.y, std::max(0.0f, max.x - min.x), std::max(0.0f, max.y - min.y)};
    }
    clips.push_back(pixels);
    UseClip();
}

void Painter::PopClip() {
    if (clips.empty()) throw StateError("There is no clip to end.");
    clips.pop_back();
    UseClip();
}

void Painter::UseClip() {
    next.clip = clips.empty() ? std::nullopt : std::optional(clips.back());
    isOpen = false;
}

// What is made for one frame may have no other owner by the time that it is drawn.
void Painter::Keep(const Asset* asset) {
    if (!asset) return;
    if (auto held = asset->weak_from_this().lock()) kept.push_back(std::move(held));
}

void Painter::Triangles(std::span<const Vertex> given, std::span<const uint16_t> indices,
                        const Matrix& toWorld, const Material* material, const Texture* texture,
                        const Properties* overrides) {
    if (overrides && overrides->IsEmpty()) overrides = nullptr;
    if (!isOpen || jobs.back().material != material || jobs.back().texture != texture ||
        lastOverrides != overrides) {
        Job& job = Add(Kind::Triangles);
        job.material = material;
        job.texture = texture;
        if (overrides) job.overrides = *overrides;
        lastOverrides = overrides;
        Keep(material);
        Keep(texture);
    }
    const uint32_t first = uint32_t(vertices.size());
    for (const Vertex& vertex : given)
        vertices.push_back({toWorld.Point(vertex.position), vertex.uv, vertex.colour});
    for (const uint16_t index : indices) corners.push_back(first + index);
}

uint64_t Painter::Fingerprint() const {
    platform::Fingerprint print;
    print.AddAll(vertices);
    print.AddAll(corners);
    for (const Job& job : jobs) {
        print.Add(job.target.get());
        print.Add(job.view);
        print.Add(job.clip.value_or(Rect{0, 0, -1, -1}));
        print.Add(job.masking);
        print.Add(job.cutoff);
        print.Add(job.kind);
        print.Add(job.background);
        print.Add(job.firstCorner);
        print.Add(job.texture ? job.texture->Edition() : 0);
        if (job.material) job.material->AddTo(print);
        job.overrides.AddTo(print);
    }
    return print.Number();
}

// The buffers' old contents may still be in use, so each time they get new ones.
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

static void UseMasking(Masking masking) {
    if (masking == Masking::None) return;
    glEnable(GL_STENCIL_TEST);
    glStencilOp(GL_KEEP, GL_KEEP, masking == Masking::Mark ? GL_REPLACE : GL_KEEP);
    if (masking == Masking::Mark) {
        glStencilFunc(GL_ALWAYS, 1, 0xFF);
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    } else {
        glStencilFunc(masking == Masking::Inside ? GL_EQUAL : GL_NOTEQUAL, 1, 0xFF);
    }
}

void Painter::Do(const Job& job, size_t lastCorner) const {
    if (!job.target) throw StateError("The painter has no target.");
    Graphics& graphics = The<Graphics>();
    const bool isMark = job.masking == Masking::Mark;
    const Material& material = job.material && !isMark ? *job.material : usual;
    const Shader& shader = job.kind != Kind::Triangles ? Shader::Copy()
                           : isMark                    ? Shader::Mask()
                                                       : material.GetShader();
    graphics.Begin(*job.target, shader, job.clip);
    switch (job.kind) {
        case Kind::Clear:
            glClearColor(job.background.r, job.background.g, job.background.b, job.background.a);
            return glClear(GL_COLOR_BUFFER_BIT);
        case Kind::ClearMask:
            glClearStencil(0);
            return glClear(GL_STENCIL_BUFFER_BIT);
        case Kind::Triangles:
            UseMasking(job.masking);
            graphics.ProgramOf(shader).Use({.material = material,
                                            .overrides = &job.overrides,
                                            .mainTexture = job.texture,
                                            .toPicture = job.view,
                                            .cutoff = job.cutoff});
            glDrawElements(GL_TRIANGLES, GLsizei(lastCorner - job.firstCorner), GL_UNSIGNED_INT,
                           reinterpret_cast<const void*>(job.firstCorner * sizeof(uint32_t)));
    }
}

void Painter::Flush() {
    if (!corners.empty()) Load();
    for (size_t i = 0; i < jobs.size(); ++i)
        Do(jobs[i], i + 1 < jobs.size() ? jobs[i + 1].firstCorner : corners.size());
    Forget();
}

void Painter::Forget() {
    jobs.clear();
    kept.clear();
    vertices.clear();
    corners.clear();
    isOpen = false;
}

}  // namespace platform
