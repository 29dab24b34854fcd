#pragma once

#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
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

    // The active target, and the ones before it.
    void PushTarget(std::shared_ptr<RenderTexture> target);
    void PopTarget();
    const std::shared_ptr<RenderTexture>& Target() const;

    void Clear(Colour colour, std::optional<Rect> box = {});
    void Draw(const Mesh& mesh, const Material& material, const DrawPlan& plan = {});
    void Draw(const Material& material, const DrawPlan& plan = {});  // over the whole target

    // Scaled when the sizes differ. The box is one of `to`. The active target stays what it is.
    void Copy(const Texture& from, RenderTexture& to, std::optional<Rect> box = {});

    // Shows a finished picture in the window: as large as it fits, in the middle, between black bars.
    void Show(const RenderTexture& picture);

private:
    friend class Painter;
    friend class GpuObject;
    friend class RenderTexture;

    void Begin(const RenderTexture& target, const std::optional<Rect>& box);
    const Program& ProgramOf(const Shader& shader);

    void* context = nullptr;
    std::shared_ptr<const void> life;
    std::shared_ptr<RenderTexturePool> pool;
    std::unordered_map<const Shader*, std::unique_ptr<Program>> programs;
    std::vector<std::shared_ptr<RenderTexture>> targets;
    Mesh quad = Mesh::Quad();
};

}  // namespace platform
