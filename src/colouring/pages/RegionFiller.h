#pragma once

#include "colouring/pages/ColouringPageData.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/motion/Tween.h"
#include "platform/physics/Colliders.h"

namespace Fenn::Colouring {

// Shows a page and colours it. A fill shows in a circle that grows from the touch, a stroke at once.
//
// The colour map knows the colour of every region, and is black where there is none. The screen shows the
// background and, inside of the circle, the overlay, which has the new colour already. Of all three only what
// has changed is copied: a whole page costs 40 times as much as a stroke.
class RegionFiller : public Behaviour {
public:
    SceneEvent<> OnRegionFilled;  // its colour has reached every corner

    const Colour& FillColor() const { return fillColor; }
    void SetFillColor(const Colour& colour) { fillColor = colour; }

    // Uncoloured.
    void AssignColouringPage(std::shared_ptr<ColouringPageData> page);
    void Clear();

    // The region at a point of the world, or the group it belongs to. False where there is none, and while
    // another fill is growing.
    bool TryFill(Vector3 worldPoint);
    void StopFilling() { reveal.Kill(); }

    struct MapPoint {
        Vector2Int place;  // a pixel of the colour map
        bool isOutOfBounds = false;
    };
    MapPoint GetStrokeUV(Vector3 worldPoint) const;

    // From point to point; the last one itself is left out, so that the next stroke can begin there. Radii
    // are pixels of the page.
    void DrawStrokes(const std::vector<Vector2Int>& points, int radius);
    void DrawStroke(Vector2Int point, Vector2Int previous, int radius) {
        DrawStrokes({point, previous}, radius);
    }
    static std::vector<Vector2Int> GetDrawStrokePoints(Vector2Int point, Vector2Int previous, int radius);

    // 0 to 1 across the page.
    Vector2 GetNormalizedCoordinatesFromHitPoint(Vector3 worldPoint) const;
    static Vector2Int GetTextureCoordinates(const Foundation::FastTexture& texture, Vector2 normalised);

    void PreloadShader();  // so that the first page does not wait for it
    std::string GetPNGData() const;

    void OnWake() override;

private:
    void FitSprite();
    void ResetPicture();
    void SoftenLines() const;
    std::shared_ptr<RenderTexture> MakeSheet(const char* name) const;
    void SetMaskRadius(float radius);
    void PlayMaskAnimation(Vector2 centre, Vector2 regionSize, Rect area);
    void Change(const Box& area);
    Rect ShowChanges();

    Ref<SpriteRenderer> spriteRenderer;  // its own, unless another one is set
    Ref<BoxCollider> boxCollider;        // likewise
    Ref<SpriteRenderer> softLines;       // covers the lines, in its own colour
    Colour fillColor = {1, 0, 0};
    float feather = 0.01f;        // of the circle's edge: a share of the page
    float animationDuration = 1;  // seconds
    Curve animationCurve = Curve::EaseInOut(0, 0, 1, 1);

    std::shared_ptr<ColouringPageData> colouringPageData;
    std::shared_ptr<Sprite> sprite;
    std::optional<Foundation::FastTexture> ramTexture;  // the colour map
    std::optional<Box> changed;                         // since it was last shown
    std::shared_ptr<RenderTexture> backgroundRT, overlayRT;
    Properties rendererProperties;
    Tween reveal;

    BOOST_DESCRIBE_CLASS(RegionFiller, (Behaviour), (OnRegionFilled, Clear), (),
                         (spriteRenderer, boxCollider, softLines, fillColor, feather, animationDuration,
                          animationCurve))
};

}  // namespace Fenn::Colouring
