#pragma once

#include <array>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/BackBuffer.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/graphics/RenderTexture.h"

namespace platform {

class Program;

// Rectangles are pixels of the target, from its lower left corner.
struct DrawPlan {
    int pass = 0;  // one that the shader does not have draws nothing
    int submesh = 0;
    Matrix toWorld = {};
    std::optional<Rect> box = {};  // pixels outside of it stay as they are
};

// The graphics card: the one context of the app, on its window, or offscreen where there is no display.
// Colours are worked with as they are stored, in gamma space.
//
// What is drawn here goes into the active target at once. Sprites and the like are drawn with a `Painter`.
class Graphics {
public:
    Graphics();
    ~Graphics();
    Graphics(const Graphics&) = delete;

    // The active target, above the ones before it.
    void PushTarget(std::shared_ptr<RenderTexture> target) { targets.push_back(std::move(target)); }
    void PopTarget();
    std::shared_ptr<RenderTexture> Target() const { return targets.empty() ? nullptr : targets.back(); }

    // These need an active target.
    void Clear(Colour colour, std::optional<Rect> box = {});
    void Draw(const Mesh& mesh, const Material& material, const DrawPlan& plan = {});
    void Draw(const Material& material, const DrawPlan& plan = {}) { Draw(quad, material, plan); }

    // All of a texture over all of the target, scaled if need be; the box is one of the target's. The active
    // target stays what it is.
    void Copy(const Texture& from, RenderTexture& to, std::optional<Rect> box = {});

    // Shows a finished picture in the window: as large as it fits, in the middle, between black bars.
    void Show(const RenderTexture& picture);

    // Whether a picture of this size can be painted straight into the window, where it stays until the window
    // tells that it is exposed. Without a target, painting goes there.
    bool CanPaintWindow(Vector2Int size) const;
    void ClearWindow();
    void ShowWindow() const { back.Show(); }

    // For whoever shows another place: packed textures that were not drawn with in the last ones leave the
    // card until they are needed again.
    void ForgetUnseen();
    void KeepWhileSeen(const PixelTexture& packed) { unpacked.emplace_back(&packed); }

    // For those who speak to the graphics card themselves.
    void Begin(RenderTexture* target, const Shader& shader, const std::optional<Rect>& box = {});
    Program& ProgramOf(const Shader& shader);
    void UseSampler(int unit, Filter filter, Wrap wrap, Mips mips);
    const Texture& White() const { return white; }
    const std::shared_ptr<SurfacePool>& Pool() const { return pool; }
    std::weak_ptr<const void> Life() const { return life; }

private:
    void* context = nullptr;
    std::shared_ptr<const void> life;  // ends before the context
    std::shared_ptr<SurfacePool> pool;
    std::unordered_map<const Shader*, std::unique_ptr<Program>> programs;
    std::array<GpuObject, 12> samplers;
    std::vector<std::shared_ptr<RenderTexture>> targets;
    Mesh quad = Mesh::Quad();
    Material copying;
    PixelTexture white;
    std::vector<Ref<const PixelTexture>> unpacked;  // packed textures on the card
    BackBuffer back;
};

}  // namespace platform
