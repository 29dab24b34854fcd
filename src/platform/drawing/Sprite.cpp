#include "platform/drawing/Sprite.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/graphics/PackedPicture.h"
#include "platform/graphics/Painter.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Sprite)

namespace platform {

template const ValueForm& FormOf<std::shared_ptr<Sprite>>();

static std::vector<Vector2> CornersOf(const Rect& rect) {
    return {rect.Min(), {rect.x + rect.width, rect.y}, rect.Max(), {rect.x, rect.y + rect.height}};
}

Sprite::Sprite(SpritePlan newPlan) : plan(std::move(newPlan)) {
    if (!plan.texture) throw ArgumentError("A sprite needs a texture.");
    if (!(plan.pixelsPerUnit > 0)) throw ArgumentError("A sprite's pixels per unit must be above 0.");

    const Vector2Int size = plan.texture->Size();
    const std::vector<Vector2> places = CornersOf(plan.rectangle);
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] = {ToUnits(places[i] - plan.rectangle.Min()),
                      {places[i].x / float(size.x), places[i].y / float(size.y)}};

    if (plan.outlines.empty())
        plan.outlines = {CornersOf({0, 0, plan.rectangle.width, plan.rectangle.height})};
    for (std::vector<Vector2>& outline : plan.outlines) {
        for (Vector2& point : outline) point = ToUnits(point);
        outlines.push_back(std::move(outline));
    }
    plan.outlines.clear();
}

std::shared_ptr<Sprite> Sprite::Over(std::shared_ptr<Texture> texture, Vector2 pivot, float pixelsPerUnit) {
    if (!texture) throw ArgumentError("A sprite needs a texture.");
    const Vector2Int size = texture->Size();
    return std::make_shared<Sprite>(SpritePlan{.texture = std::move(texture),
                                               .rectangle = {0, 0, float(size.x), float(size.y)},
                                               .pivot = pivot,
                                               .pixelsPerUnit = pixelsPerUnit});
}

Vector2 Sprite::Pivot() const { return plan.pivot * plan.rectangle.Size(); }

Box Sprite::Bounds() const { return Box::Between(ToUnits({}), ToUnits(plan.rectangle.Size())); }

std::array<Vertex, 4> Sprite::Vertices(const Colour& colour, Vector2 offset) const {
    std::array<Vertex, 4> vertices;
    for (size_t i = 0; i < corners.size(); ++i)
        vertices[i] = {corners[i].place, corners[i].uv + offset, colour};
    return vertices;
}

// The header of the packed kind "sprite".
struct SpriteHeader {
    int width = 0;
    int height = 0;
    Vector2 pivot = {0.5f, 0.5f};
    float pixelsPerUnit = 100;
    Vector4 border;
    std::vector<std::vector<Vector2>> outlines;
    bool readable = false;
    Rect opaque;
    Rect painted = wholeTexture;

    BOOST_DESCRIBE_CLASS(SpriteHeader, (),
                         (width, height, pivot, pixelsPerUnit, border, outlines, readable, opaque, painted),
                         (), ())
};

// Sprites are drawn finely enough for large screens. A smaller one gets them with a quarter more pixels than
// it needs, as some are shown larger than they are.
static Vector2Int SizeOnScreen(const SpriteHeader& header) {
    const float wanted = 1.25f * 100 * float(The<Facts>().screenSize.y) / 800;  // pixels for a unit
    const float share = std::min(1.0f, wanted / header.pixelsPerUnit);
    return {int(std::ceil(float(header.width) * share)), int(std::ceil(float(header.height) * share))};
}

static std::shared_ptr<Asset> MakeSprite(const AssetFile& file) {
    try {
        const PackedPicture packed(file.bytes);
        auto header = ReadJsonAs<SpriteHeader>(packed.Header());
        const auto texture = packed.MakeTexture({header.width, header.height}, header.readable);
        texture->SetName(file.identity);
        texture->SetOpaquePart(header.opaque);
        texture->SetPaintedPart(header.painted);
        texture->SetSizeOnCard(SizeOnScreen(header));
        return std::make_shared<Sprite>(
            SpritePlan{.texture = texture,
                       .rectangle = {0, 0, float(header.width), float(header.height)},
                       .pivot = header.pivot,
                       .pixelsPerUnit = header.pixelsPerUnit,
                       .border = header.border,
                       .outlines = std::move(header.outlines)});
    } catch (const Error& error) {
        Log::Error(fmt::format("The sprite '{}' does not load: {}", file.name, DescribeChain(error)));
        return Sprite::Over(PixelTexture::Checker());
    }
}

PLATFORM_ASSET_KIND("sprite", MakeSprite)

}  // namespace platform
