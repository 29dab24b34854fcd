#pragma once

#include <cstdint>
#include <memory>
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

// Draws triangles one over the other, in the order of the calls. Neighbours that share material, texture and
// overrides go to the graphics card as one.
//
// Alpha is meant for an opaque target: over a transparent one, colours come out with their alpha multiplied
// in. Materials, textures and overrides must stay as they are until the next `Flush`.
class Painter {
public:
    // Draws into this from now on. `worldToPicture` takes x and y of what is to be seen to -1 … 1; z does
    // nothing.
    void Begin(std::shared_ptr<RenderTexture> target, const Matrix& worldToPicture);
    void End();

    const std::shared_ptr<RenderTexture>& Target() const { return target; }
    const Matrix& View() const { return view; }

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

    // Sends what has gathered to the graphics card.
    void Flush();

private:
    struct State {
        const Material* material = nullptr;
        const Texture* texture = nullptr;
        const Properties* overrides = nullptr;
        bool operator==(const State&) const = default;
    };

    void Prepare(const Shader& shader) const;
    void Load();

    const Material usual;
    std::shared_ptr<RenderTexture> target;
    Matrix view;
    State state;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> corners;
    std::vector<Rect> clips;
    Masking masking = Masking::None;
    float cutoff = 0.5f;
    GpuObject layout, vertexBuffer, cornerBuffer;
};

}  // namespace platform
