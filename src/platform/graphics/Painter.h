#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/GpuObject.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/RenderTexture.h"

namespace platform {

struct Vertex {
    Vector3 position;
    Vector2 uv;
    Colour colour;  // above 1 it brightens the texture
};

// What masks do to the triangles that follow.
enum class Masking {
    None,     // they show everywhere
    Mark,     // they add to the mask where they are opaque enough, and do not show
    Inside,   // they show only where the mask is
    Outside,  // they show only where it is not
};

// Gathers triangles, one over the other in the order of the calls, until they are sent to the graphics card
// or forgotten. Neighbours that share material, texture and overrides go there as one.
//
// Alpha is meant for an opaque target: over a transparent one, colours come out with their alpha multiplied
// in.
class Painter {
public:
    // What follows goes into this target. `worldToPicture` takes x and y of what is to be seen to -1 … 1; z
    // does nothing.
    void Begin(std::shared_ptr<RenderTexture> target, const Matrix& worldToPicture);

    const std::shared_ptr<RenderTexture>& Target() const { return next.target; }
    const Matrix& View() const { return next.view; }

    void Clear(Colour colour);

    // Without a material the default sprite shader serves. The texture is its "_MainTex", unless the
    // overrides name another.
    void Triangles(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const Matrix& toWorld,
                   const Material* material, const Texture* texture, const Properties* overrides = nullptr);

    // Nothing shows outside of the innermost clip and those around it: pixels of the target, from its lower
    // left corner.
    void PushClip(Rect pixels);
    void PopClip();

    // Needs a target with a stencil. `cutoff` is the smallest alpha, 0 to 1, that marks.
    void SetMasking(Masking masking, float cutoff = 0.5f);
    void ClearMask();

    bool IsEmpty() const { return jobs.empty(); }

    // The same whenever what has gathered would look the same.
    uint64_t Fingerprint() const;

    // Sends what has gathered to the graphics card.
    void Flush();
    void Forget();

private:
    enum class Kind { Triangles, Clear, ClearMask };

    // One call to the graphics card.
    struct Job {
        std::shared_ptr<RenderTexture> target;
        Matrix view;
        std::optional<Rect> clip;
        Masking masking = Masking::None;
        float cutoff = 0.5f;

        Kind kind = Kind::Triangles;
        Colour background;
        const Material* material = nullptr;
        const Texture* texture = nullptr;
        Properties overrides;
        size_t firstCorner = 0;  // up to the next job's
    };

    Job& Add(Kind kind);
    void Keep(const Asset* asset);
    void UseClip();
    void Load();
    void Do(const Job& job, size_t lastCorner) const;

    const Material usual;
    Job next;  // how the next one will be drawn
    std::vector<Job> jobs;
    std::vector<std::shared_ptr<const Living>> kept;  // materials and textures of the jobs
    std::vector<Vertex> vertices;
    std::vector<uint32_t> corners;
    std::vector<Rect> clips;
    const Properties* lastOverrides = nullptr;
    bool isOpen = false;  // the last job takes more triangles of its kind
    GpuObject layout, vertexBuffer, cornerBuffer;
};

}  // namespace platform
