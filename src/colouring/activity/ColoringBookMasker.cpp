/*
 * Divides an outline's picture into numbered regions and holds each stroke to one of them.
 * CheckMask has to run before strokes can be masked, as it fills the region map that
 * HandleAddCommand looks up. From then on each decal on its way to the layer is traced to a pixel,
 * the pixel to a region, and the region to a mask that strokes share.
 */
#include "colouring/activity/ColoringBookMasker.h"

#include "colouring/daubery/LxCommandDecal2D.h"
#include "colouring/painting/LxPaintableManager.h"
#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::ColoringBook::ColoringBookMasker)

namespace Daubery::ColoringBook {

void ColoringBookMasker::OnEnable() {
    if (textureToMask) HearWhileEnabled(textureToMask->OnAddCommand(), &ColoringBookMasker::HandleAddCommand);
}

void ColoringBookMasker::CheckMask() {
    const std::shared_ptr<Sprite> outline = outlineRenderer ? outlineRenderer->GetSprite() : nullptr;
    // Regions are costly to find, so the same texture is not searched twice. It is held weakly:
    // knowing its regions does not keep a page in memory.
    if (!outline || outline->GetTexture() == maskedTexture.lock()) return;
    maskedTexture = outline->GetTexture();
    size = outline->GetTexture()->Size();
    if (textureToMask) textureToMask->SetSize(size);
    builder.BuildSegments(outline->GetTexture(), outlineThreshold);
    FillSegments();
    for (int i = 0; i < feather; ++i) Widen();
}

void ColoringBookMasker::FillSegments() {
    // Zero is left for the lines, which is why region i is written as i + 1. MaxX itself is not
    // filled: on a page 10 pixels wide, a line with Y 3, MinX 2 and MaxX 5 fills places 32 to 34.
    segments.assign(size_t(size.x) * size_t(size.y), 0);
    for (int i = 0; i < builder.GetSegmentCount(); ++i)
        for (const SegmentBuilder::Line* const line : builder.LinesOf(builder.GetSegment(i))) {
            const auto row = segments.begin() + ptrdiff_t(line->Y) * size.x;
            std::fill(row + line->MinX, row + line->MaxX, i + 1);
        }
}

void ColoringBookMasker::Widen() {
    // Claims are gathered first and written afterwards, or a region would run on along the row
    // during the scan. A row of 1 0 0 2 becomes 1 1 2 2, while writing at once would give 1 1 1 2.
    // Where several regions touch a pixel, the order is left, right, lower y, higher y.
    std::vector<std::pair<int, int>> claimed;  // pixels, and who gets them
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x) {
            const int place = x + y * size.x;
            if (segments[place] > 0) continue;
            const int neighbours[] = {
                x > 0 ? segments[place - 1] : 0, x + 1 < size.x ? segments[place + 1] : 0,
                y > 0 ? segments[place - size.x] : 0, y + 1 < size.y ? segments[place + size.x] : 0};
            const auto first = std::ranges::find_if(neighbours, [](int segment) { return segment > 0; });
            if (first != std::end(neighbours)) claimed.emplace_back(place, *first);
        }
    for (const auto& [place, segment] : claimed) segments[place] = segment;
}

void ColoringBookMasker::HandleAddCommand(LxCommand& command) {
    auto* const decal = dynamic_cast<LxCommandDecal2D*>(&command);
    // Commands other than decals, such as a clearing, pass unchanged.
    if (!MaskEnabled || !decal || segments.empty() || !outlineRenderer) return;
    const int segment = SegmentUnder(decal->Position);
    // On a line that the widening has not reached there is nothing to paint, so the command is
    // emptied.
    if (segment < 1) return textureToMask->ClearCommand(command);
    decal->LocalMaskTexture = LxHashedTexture(GetMask(LxPaintableManager::LastPaintingObject(), segment).Tex);
    decal->LocalMaskChannel = LxCommon::IndexToVector(LxChannel::Alpha);
}

int ColoringBookMasker::SegmentUnder(Vector3 worldPoint) const {
    const Vector3 local = outlineRenderer->Place().PointToLocal(worldPoint);
    const Box page = outlineRenderer->LocalBounds();
    const auto pixel = [](float from, float to, float at, int length) {
        // The far edge belongs to the last pixel. With a page from -5 to 5 and 100 pixels, 0 gives
        // pixel 50, and 5 gives 100, which is cut to 99.
        return std::min(int(RoundHalfToEven(InverseLerp(from, to, at) * float(length))), length - 1);
    };
    return GetSegment(pixel(page.Min().x, page.Max().x, local.x, size.x),
                      pixel(page.Min().y, page.Max().y, local.y, size.y));
}

ColoringBookMasker::Mask& ColoringBookMasker::GetMask(const Ref<Living>& owner, int segment) {
    // A stroke that began in region 3 and wanders over region 5 keeps the mask of 3. With the
    // other use it moves on to the mask of 5 below.
    if (owner && use == UseType::SegmentFirstUnderFinger)
        for (Mask& mask : masks)
            if (std::ranges::count(mask.Owners, owner)) return mask;
    // An owner belongs to one mask at a time, and owners that are gone are dropped here. Masks
    // without owners stay, ready for the next stroke in their region.
    for (Mask& mask : masks)
        std::erase_if(mask.Owners, [&](const Ref<Living>& one) { return !one || one == owner; });

    auto mask = std::ranges::find(masks, segment, &Mask::Seg);
    if (mask == masks.end()) mask = masks.insert(mask, CreateMask(segment));
    mask->Owners.push_back(owner);
    return *mask;
}

ColoringBookMasker::Mask ColoringBookMasker::CreateMask(int segment) const {
    const auto texture = std::make_shared<PixelTexture>(size, PixelFormat::Alpha8);
    const std::span<Colour32> pixels = texture->Edit();
    for (size_t i = 0; i < segments.size(); ++i) pixels[i].a = segments[i] == segment ? 255 : 0;
    // Comes last, once all pixels are written.
    texture->MakeUnreadable();
    return {texture, segment, {}};
}

void ColoringBookMasker::Dispose() {
    CleanUp();
    if (LxCommandDecal2D* const decal = LxCommandDecal2D::FindInstance()) decal->CleanUpRAM();
    // Makes the next CheckMask search for regions again, even for the same texture.
    maskedTexture.reset();
    if (textureToMask) {
        textureToMask->SetTexture(nullptr);
        textureToMask->SetLocalMask(nullptr, LxChannel::Alpha);
    }
    if (outlineRenderer) outlineRenderer->SetSprite(nullptr);
}

}  // namespace Daubery::ColoringBook
