#pragma once

#include "colouring/activity/ColoringBookMasker.h"
#include "colouring/activity/ToolButton.h"
#include "colouring/daubery/LxPaintableSprite.h"
#include "platform/motion/Tween.h"

namespace Daubery::ColoringBook {

// What the book asks of the activity that it belongs to.
class IColoringActivity {
public:
    virtual ~IColoringActivity() = default;
    virtual bool BlankCanvasActive() const = 0;
    virtual void OnFingerDownHandler(bool isDown, ToolType tool) = 0;
    virtual void OnToolSelectedHandler(ToolType tool) = 0;
};

// What lies around it on the table.
class IColoringWindow {
public:
    virtual ~IColoringWindow() = default;
    virtual const std::vector<Ref<ToolButton>>& ToolButtons() const = 0;
    virtual Ref<RectTransform> PaintingAreaShape() const = 0;
    virtual std::vector<Colour32> GetPaletteColors() const = 0;
};

struct PaintedSegmentsData {
    int paintedSegments = 0;  // regions that are coloured all over
    int usedColors = 0;       // of the palette
};

// The page on the table: the paint, and the outline above it.
class ColoringBook : public Behaviour {
public:
    void Init(Ref<IColoringActivity> activity, Ref<IColoringWindow> window);

    void Refresh(std::shared_ptr<Sprite> outlineSprite);  // another page, over what was painted

    enum class Fade { Out, In };
    void SetFadeForOutline(Fade fade, std::function<void()> onFinish = {});

    // Small children choose colours, not tools: one that is touched brings back what they painted with last.
    // So does an empty page, on which an eraser does nothing.
    void PutEraserAway();

    void EnableBlankCanvas();
    void ClearPaint();

    enum class Clean { Paint, All };
    void CleanUp(Clean clean);
    void Dispose();

    // Without regions, or with those of a page of another size, none is painted.
    PaintedSegmentsData GetPaintedSegmentsData() const;
    std::shared_ptr<PixelTexture> GetCopyOfCurrentPaintedTexture() const;
    std::shared_ptr<PixelTexture> GetCopyOfCurrentPaintedTextureWithOutline() const;

    const std::shared_ptr<Sprite>& Outline() const { return outline; }

private:
    void OnToolSelectedListener(ToolType tool);
    void CheckMaskForTool();
    void SetMaskState(bool isMasked);
    void ClearAllStates(Clean clean);
    Ref<LxPaintableSpriteTexture> Layer() const;
    Ref<platform::Camera> Camera() const;
    void AdjustBackground();
    void FitToUIWithAspect(SpriteRenderer& renderer) const;

    Ref<ColoringBookMasker> _masker;
    Ref<platform::Camera> worldCamera;  // none: the main one
    Ref<SpriteRenderer> paintableRenderer;
    Ref<SpriteRenderer> outlineRenderer;
    std::shared_ptr<Material> compositeMaterial;  // lays the outline over the paint in a picture of both
    Ref<SpriteRenderer> _background;
    float _outlineFadeTime = 0.5f;          // seconds
    std::vector<ToolType> _masksUserTools;  // those that keep to a region

    std::shared_ptr<Sprite> outline;
    ToolType _currentTool = ToolType::None;
    ToolType _lastPaintingTool = ToolType::None;
    Ref<IColoringActivity> _activity;
    std::vector<Ref<ToolButton>> _toolButtons;
    Ref<RectTransform> _shape;
    std::vector<Colour32> _paletteColors;

    BOOST_DESCRIBE_CLASS(ColoringBook, (Behaviour), (PutEraserAway, ClearPaint), (),
                         (_masker, worldCamera, paintableRenderer, outlineRenderer, compositeMaterial,
                          _background, _outlineFadeTime, _masksUserTools))
};

}  // namespace Daubery::ColoringBook
