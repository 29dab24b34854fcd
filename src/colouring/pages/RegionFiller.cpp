/*
 * Colours a page by way of a colour map in memory: fills and strokes are painted there first, and
 * the changed part is then copied to the sheets that the renderer shows. AssignColouringPage has
 * to come before any painting, since it makes the map and both sheets. TryFill paints the map,
 * marks the place with Change, lets ShowChanges bring it to the overlay and starts a tween that
 * widens the mask; when that ends, the same place is copied from the overlay to the background.
 * DrawStrokes takes the same way, but writes to the background at once.
 */
#include "colouring/pages/RegionFiller.h"

#include "core/drawing/ColorExtensions.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Png.h"
#include "platform/physics/Physics.h"

PLATFORM_REGISTER(Fenn::Colouring::RegionFiller)

namespace Fenn::Colouring {

using Foundation::FastTexture;

constexpr Property MainTex("_MainTex"), MaskTex("_MaskTex"), MaskRadius("_MaskRadius"), Feather("_Feather"),
    MaskCenter("_MaskCenter");

void RegionFiller::OnWake() {
    if (!spriteRenderer) spriteRenderer = Object().Find<SpriteRenderer>();
    if (!boxCollider) boxCollider = Object().Find<BoxCollider>();
}

// The page must not be null. The order counts: SoftenLines looks for black in the map that
// ResetPicture has just made, before a fill can bring other colours into it, and takes its scale
// from the sprite of FitSprite. Clear needs only ResetPicture, because size and lines stay those
// of the page.
void RegionFiller::AssignColouringPage(std::shared_ptr<ColouringPageData> page) {
    colouringPageData = std::move(page);
    colouringPageData->InitializeGroups();
    FitSprite();
    ResetPicture();
    SoftenLines();
}

void RegionFiller::Clear() {
    if (colouringPageData) ResetPicture();
}

void RegionFiller::FitSprite() {
    const std::shared_ptr<Texture>& image = colouringPageData->ColouringImage();
    const Vector2Int size = image->Size();
    // The sprite gives only the shape here. A page of equal size can keep the old one, texture
    // included, because the picture comes from MainTex, which ResetPicture points at backgroundRT.
    if (!sprite || sprite->GetTexture()->Size() != size) sprite = Sprite::Over(image);
    sprite->SetName("AssignColouringPage " + image->Name());
    spriteRenderer->SetSprite(sprite);
    boxCollider->SetSize(sprite->Bounds().Size().XY());
    boxCollider->SetOffset({});
}

std::shared_ptr<RenderTexture> RegionFiller::MakeSheet(const char* name) const {
    const Texture& image = *colouringPageData->ColouringImage();
    // As large as the page image, and so as the map, so that one rectangle of pixels means the
    // same place in all three.
    const auto sheet = std::make_shared<RenderTexture>(RenderTexturePlan{.size = image.Size()});
    sheet->SetName(fmt::format("{} {}", name, image.Name()));
    return sheet;
}

void RegionFiller::ResetPicture() {
    // A tween left running would go on changing the radius, and its end would copy the place of an
    // old fill between the new sheets.
    StopFilling();
    const Texture& image = *colouringPageData->ColouringImage();
    backgroundRT = MakeSheet("backgroundRT");
    overlayRT = MakeSheet("overlayRT");
    ramTexture.emplace(image.Size().x, image.Size().y, PixelFormat::Rgb8, Mips::None);
    // Black first, then white for each region: what belongs to no region stays black, and TryFill
    // and SoftenLines both know the lines by that.
    ramTexture->Fill({0, 0, 0});
    for (const auto& region : colouringPageData->GetRegions())
        region->Fill(*ramTexture, {255, 255, 255, 255});
    ramTexture->Apply();
    changed.reset();
    The<Graphics>().Copy(image, *backgroundRT);
    The<Graphics>().Copy(*ramTexture->Texture(), *overlayRT);

    rendererProperties.Clear();
    rendererProperties.SetTexture(MainTex, backgroundRT);
    rendererProperties.SetTexture(MaskTex, overlayRT);
    rendererProperties.SetFloat(Feather, feather);
    // Also hands the renderer the textures and the feather set above, which do not reach it before
    // SetOverrides.
    SetMaskRadius(0);
}

// One pixel for four of the map. Where a line is near it is opaque, and so covers the line's edge.
void RegionFiller::SoftenLines() const {
    if (!softLines) return;
    // With an odd width or height the last column or row of the map is left out: 101 pixels give
    // 50 cells, which look at 100.
    const int width = ramTexture->Width() / 2, height = ramTexture->Height() / 2;
    const std::span<const Colour32> map = std::as_const(*ramTexture).Pixels();
    std::vector<int> covered(size_t(width * height));
    for (int y = 0; y < height * 2; ++y)
        for (int x = 0; x < width * 2; ++x)
            covered[size_t(x / 2 + y / 2 * width)] += map[size_t(x + y * ramTexture->Width())].r == 0;

    // A cell and its neighbours hold up to 36 pixels of the map. An upright line one pixel wide
    // puts 6 black ones among them, which gives an alpha of 6 * 255 / 12 = 127; from 12 on it is
    // 255.
    constexpr int opaque = 12;  // two of the six rows of pixels that are looked at
    std::vector<Colour32> pixels;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            int sum = 0;
            for (int j = std::max(y - 1, 0); j <= std::min(y + 1, height - 1); ++j)
                for (int i = std::max(x - 1, 0); i <= std::min(x + 1, width - 1); ++i)
                    sum += covered[size_t(i + j * width)];
            pixels.push_back({255, 255, 255, uint8_t(std::min(sum, opaque) * 255 / opaque)});
        }
    const auto lines = std::make_shared<PixelTexture>(Vector2Int{width, height}, std::move(pixels));
    lines->MakeUnreadable();
    // Half the pixels per unit for half the pixels, so that both sprites are equally large: 1000
    // pixels at 100 per unit are 10 units, and so are 500 at 50.
    softLines->SetSprite(Sprite::Over(lines, {0.5f, 0.5f}, sprite->PixelsPerUnit() / 2));
}

void RegionFiller::SetMaskRadius(float radius) {
    rendererProperties.SetFloat(MaskRadius, radius);
    spriteRenderer->SetOverrides(rendererProperties);
}

bool RegionFiller::TryFill(Vector3 worldPoint) {
    // There is one mask centre and one radius, so a second fill would take the circle away from
    // the first.
    if (!colouringPageData || reveal.IsRunning()) return false;
    const auto hits = The<Physics>().HitsAt(worldPoint.XY());
    // Only the first hit counts: when it belongs to another object, the touch is not for the page.
    if (hits.empty() || &hits.front().collider->Object() != &Object()) return false;

    const Vector2 touched = GetNormalizedCoordinatesFromHitPoint(worldPoint);
    const Vector2Int point = GetTextureCoordinates(*ramTexture, touched);
    if (Foundation::ColorExtensions::NearlyEqual(ramTexture->GetPixel(point.x, point.y), Colour(0, 0, 0),
                                                 0.01f))
        return false;

    Box bounds;
    if (const RegionGroupData* const group = colouringPageData->FindGroup(point)) {
        // A group goes before the single region. One whose own colour is not fully opaque is
        // turned white instead of taking the fill colour.
        group->Fill(*ramTexture, group->Color().a >= 1 ? fillColor.To32() : Colour().To32());
        Change(group->Area());
        bounds = group->ComposedBounds();
    } else if (const auto region = colouringPageData->FindRegion(point)) {
        region->Fill(*ramTexture, fillColor.To32());
        Change(region->Area());
        bounds = region->ComposedBounds();
    }
    // The box is still empty when neither a group nor a region was found.
    if (bounds.Size() == Vector3()) return false;

    const Vector2 size = {bounds.Size().x / float(ramTexture->Width()),
                          bounds.Size().y / float(ramTexture->Height())};
    // ShowChanges runs before the tween starts, so the overlay has the new colour by the time the
    // circle opens.
    PlayMaskAnimation(touched, size, ShowChanges());
    return true;
}

void RegionFiller::PlayMaskAnimation(Vector2 centre, Vector2 regionSize, Rect area) {
    rendererProperties.SetVector(MaskCenter, {centre.x, centre.y, 0, 0});
    SetMaskRadius(0);
    // Sizes are shares of the page. A region 0.5 wide and 0.25 high with a feather of 0.01 ends at
    // a radius of 0.51, so that the soft edge has passed as well.
    reveal = TweenValue(*this, 0.0f, std::max(regionSize.x, regionSize.y) + feather,
                        [this](float radius) { SetMaskRadius(radius); },
                        {.seconds = animationDuration, .curve = animationCurve, .onEnd = [this, area] {
                             SetMaskRadius(0);
                             The<Graphics>().Copy(*overlayRT, *backgroundRT, area);
                             // Raised last, so that a listener who calls GetPNGData finds the new
                             // colour in the background.
                             OnRegionFilled.Raise();
                         }});
}

void RegionFiller::Change(const Box& area) { changed = changed ? changed->Around(area) : area; }

// On the overlay; gives the place.
Rect RegionFiller::ShowChanges() {
    // Taking the box also empties it, so the next call copies only what was marked after this one.
    const Box area = std::exchange(changed, {}).value_or(Box());
    const Rect pixels = Rect::Between(area.Min().XY(), area.Max().XY());
    // The map's changes must be applied before its texture is copied, or the overlay would get the
    // old colours.
    ramTexture->Apply();
    The<Graphics>().Copy(*ramTexture->Texture(), *overlayRT, pixels);
    return pixels;
}

Vector2 RegionFiller::GetNormalizedCoordinatesFromHitPoint(Vector3 worldPoint) const {
    const Vector2 local = spriteRenderer->Place().PointToLocal(worldPoint).XY();
    // Measured from the corner of the bounds, since the sprite's origin need not be there: on a
    // page from -2 to 2, a local x of 1 gives 0.75.
    const Box page = spriteRenderer->LocalBounds();
    return {(local.x - page.Min().x) / page.Size().x, (local.y - page.Min().y) / page.Size().y};
}

// The very edge counts as the last pixel.
Vector2Int RegionFiller::GetTextureCoordinates(const FastTexture& texture, Vector2 normalised) {
    const auto pixel = [](float share, int length) {
        // Rounds down, not towards zero: at a width of 100, a share of -0.001 becomes pixel -1,
        // which GetStrokeUV reports as outside, and not pixel 0.
        return share == 1 ? length - 1 : int(std::floor(share * float(length)));
    };
    return {pixel(normalised.x, texture.Width()), pixel(normalised.y, texture.Height())};
}

RegionFiller::MapPoint RegionFiller::GetStrokeUV(Vector3 worldPoint) const {
    if (!ramTexture) return {.isOutOfBounds = true};
    const Vector2Int place =
        GetTextureCoordinates(*ramTexture, GetNormalizedCoordinatesFromHitPoint(worldPoint));
    return {place,
            place.x < 0 || place.y < 0 || place.x >= ramTexture->Width() || place.y >= ramTexture->Height()};
}

std::vector<Vector2Int> RegionFiller::GetDrawStrokePoints(Vector2Int point, Vector2Int previous, int radius) {
    const Vector2 from = {float(previous.x), float(previous.y)};
    const Vector2 way = Vector2{float(point.x), float(point.y)} - from;
    const int length = int(way.Length());
    // Stamps lie half a radius apart, so neighbours overlap. From (0, 0) to (10, 0) with radius 6
    // the step is 3, which gives (10, 0), (3, 0), (6, 0) and (9, 0). Two equal points give one
    // stamp.
    const int step = std::max(radius / 2, 1);
    std::vector<Vector2Int> points = {point};
    for (int done = step; done < length; done += step) {
        const Vector2 at = from + way.Normalised() * float(done);
        points.push_back({int(RoundHalfToEven(at.x)), int(RoundHalfToEven(at.y))});
    }
    return points;
}

void RegionFiller::DrawStrokes(const std::vector<Vector2Int>& points, int radius) {
    std::vector<Vector2Int> stamps;
    for (size_t i = 1; i < points.size(); ++i) {
        const auto between = GetDrawStrokePoints(points[i - 1], points[i], radius);
        stamps.insert(stamps.end(), between.begin(), between.end());
    }
    // Fewer than two points make no stroke.
    if (stamps.empty()) return;
    ramTexture->DrawCircles(stamps, radius, fillColor);
    for (const Vector2Int stamp : stamps)
        Change({{float(stamp.x), float(stamp.y)}, {float(radius), float(radius)}});
    const Rect area = ShowChanges();
    // The background shows the stroke without a circle. The overlay has it too, so a later fill
    // does not bring back what was there before.
    The<Graphics>().Copy(*ramTexture->Texture(), *backgroundRT, area);
}

void RegionFiller::PreloadShader() {
    const std::shared_ptr<Material>& material = spriteRenderer->GetMaterial();
    The<Graphics>().ProgramOf(material ? material->GetShader() : Shader::Sprite());
}

// Reads the background alone, so a fill is missing until its circle has finished.
std::string RegionFiller::GetPNGData() const { return WritePng(backgroundRT->Read(), backgroundRT->Size()); }

}  // namespace Fenn::Colouring
