#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

class Texture;
struct Vertex;

// A corner of a sprite's mesh: its place in units from the pivot, and in the texture.
struct SpriteCorner {
    Vector2 place;
    Vector2 uv;
};

// What a sprite is made from. Pixels count from the lower left corner.
struct SpritePlan {
    std::shared_ptr<Texture> texture;
    Rect rectangle;                // pixels of the texture
    Vector2 pivot = {0.5f, 0.5f};  // 0 to 1 across the rectangle
    float pixelsPerUnit = 100;
    Vector4 border;  // pixels that keep their size: left, bottom, right, top
    std::vector<std::vector<Vector2>>
        outlines;           // for physics, in pixels of the rectangle; none: its four corners
    bool isPacked = false;  // shares its texture with others, in an atlas
};

// A picture to be put into the scene: a part of a texture, with a size in units and a pivot.
//
// The packed kind "sprite" has a header {"width", "height", "pivot", "pixelsPerUnit", "border", "outlines",
// "readable", "opaque", "painted"}, with names and units as in the plan; the last two are parts of the
// `Texture`.
class Sprite : public Asset {
public:
    explicit Sprite(SpritePlan plan);

    // All of a texture.
    static std::shared_ptr<Sprite> Over(std::shared_ptr<Texture> texture, Vector2 pivot = {0.5f, 0.5f},
                                        float pixelsPerUnit = 100);

    const std::shared_ptr<Texture>& GetTexture() const { return plan.texture; }
    const Rect& Rectangle() const { return plan.rectangle; }  // pixels of the texture
    Vector2 Pivot() const;                                    // pixels from the rectangle's corner
    float PixelsPerUnit() const { return plan.pixelsPerUnit; }
    const Vector4& Border() const { return plan.border; }
    bool IsPacked() const { return plan.isPacked; }

    Box Bounds() const;  // units from the pivot: the whole rectangle, whatever is painted on it

    // Its mesh: the corners of the rectangle, and three of them for each triangle.
    const std::array<SpriteCorner, 4>& Corners() const { return corners; }
    static constexpr std::array<uint16_t, 6> triangles = {0, 1, 2, 0, 2, 3};

    // The corners as they are painted.
    std::array<Vertex, 4> Vertices(const Colour& colour = {}, Vector2 textureOffset = {}) const;

    // In units from the pivot, each a closed path.
    const std::vector<std::vector<Vector2>>& Outlines() const { return outlines; }

private:
    Vector2 ToUnits(Vector2 pixels) const { return (pixels - Pivot()) / plan.pixelsPerUnit; }

    SpritePlan plan;
    std::array<SpriteCorner, 4> corners;
    std::vector<std::vector<Vector2>> outlines;

    BOOST_DESCRIBE_CLASS(Sprite, (Asset), (), (), ())
};
extern template const ValueForm& FormOf<std::shared_ptr<Sprite>>();

}  // namespace platform
