#pragma once

#include <memory>
#include <span>

#include "platform/drawing/DrawOrder.h"
#include "platform/graphics/Material.h"

namespace platform {

class Painter;
struct Vertex;

// Something that cameras draw, in the order of the picture.
class Renderer : public Sorted {
public:
    enum class Shows { Always, InsideMasks, OutsideMasks };
    BOOST_DESCRIBE_NESTED_ENUM(Shows, Always, InsideMasks, OutsideMasks)

    Shows GetShows() const { return shows; }
    void SetShows(Shows where) { shows = where; }

    // Shared with others; none stands for the default sprite shader.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> shared);

    // A copy for this renderer alone, which from now on is its material. Made at the first asking.
    Material& OwnMaterial();

    // They beat what the material says, "_MainTex" included.
    const Properties& Overrides() const { return overrides; }
    void SetOverrides(Properties newOverrides) { overrides = std::move(newOverrides); }

    virtual Box Bounds() const = 0;  // in the world
    virtual void Draw(Painter& painter) = 0;

protected:
    // With its material and overrides.
    void Paint(Painter& painter, std::span<const Vertex> vertices, std::span<const uint16_t> corners,
               const Matrix& toWorld, const Texture* texture) const;

    // Around a box that stands in the space of its object.
    Box InWorld(const Box& local) const;

private:
    Shows shows = Shows::Always;
    std::shared_ptr<Material> material;
    bool isOwnMaterial = false;
    Properties overrides;

    BOOST_DESCRIBE_CLASS(Renderer, (Sorted), (SetShows, SetMaterial), (), (shows, material))
};

}  // namespace platform
