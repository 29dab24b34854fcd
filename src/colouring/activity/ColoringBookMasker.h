#pragma once

#include "colouring/activity/SegmentBuilder.h"
#include "colouring/painting/LxPaintableTexture.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Daubery::ColoringBook {

using namespace Smearcore;

// Keeps each stroke inside the region where it began. It hears of every command on its way to the layer, and
// gives it a mask of the region, or removes it where there is none.
class ColoringBookMasker : public Behaviour {
public:
    enum class UseType { SegmentFirstUnderFinger, SegmentCurrentlyUnderFinger };
    BOOST_DESCRIBE_NESTED_ENUM(UseType, SegmentFirstUnderFinger, SegmentCurrentlyUnderFinger)

    bool MaskEnabled = false;

    // Finds the regions of the outline, unless they are known.
    void CheckMask();

    // Forgets strokes and masks; the regions stay.
    void CleanUp() { masks.clear(); }
    void Dispose();

    int GetSegment(int x, int y) const { return segments[size_t(x) + size_t(y) * size.x]; }  // 0: none
    const std::vector<int>& Segments() const { return segments; }  // number x + y * width
    int SegmentCount() const { return builder.GetSegmentCount(); }
    const Ref<SpriteRenderer>& OutlineRenderer() const { return outlineRenderer; }

    void OnEnable() override;

private:
    // Where a region can be painted, and the strokes that keep to it.
    struct Mask {
        std::shared_ptr<PixelTexture> Tex;
        int Seg;
        std::vector<Ref<Living>> Owners;
    };

    void FillSegments();
    void Widen();  // by one pixel, into the lines
    void HandleAddCommand(LxCommand& command);
    int SegmentUnder(Vector3 worldPoint) const;
    Mask& GetMask(const Ref<Living>& owner, int segment);
    Mask CreateMask(int segment) const;

    Ref<SpriteRenderer> outlineRenderer;
    float outlineThreshold = 0.75f;  // how opaque a pixel may be that can be painted
    Ref<LxPaintableTexture> textureToMask;
    int feather = 1;  // pixels that each region reaches into its lines
    UseType use = UseType::SegmentFirstUnderFinger;

    SegmentBuilder builder;
    std::vector<int> segments;
    Vector2Int size;
    std::vector<Mask> masks;
    std::weak_ptr<Texture> maskedTexture;  // that the regions are those of

    BOOST_DESCRIBE_CLASS(ColoringBookMasker, (Behaviour), (), (),
                         (outlineRenderer, outlineThreshold, textureToMask, feather, use))
};

}  // namespace Daubery::ColoringBook
