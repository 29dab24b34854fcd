/*
 * Runs the page on the table: it follows the chosen tool, fits paint and outline into the painting
 * area, and reports what was painted. Init comes first, because the other methods rely on the
 * activity, the buttons and the shape that it stores. A tool button's choice passes through
 * OnToolSelectedListener to the masker and then to the activity. Refresh lays a page down, and
 * CleanUp takes its outline away again, so that pictures of paint with outline are to be had only
 * in between.
 */
#include "colouring/activity/ColoringBook.h"

#include "colouring/activity/ColoringPaintableAnalyzer.h"

PLATFORM_REGISTER(Daubery::ColoringBook::ColoringBook)

namespace Daubery::ColoringBook {

void ColoringBook::Init(Ref<IColoringActivity> activity, Ref<IColoringWindow> window) {
    _activity = std::move(activity);
    _toolButtons = window->ToolButtons();
    _shape = window->PaintingAreaShape();
    _paletteColors = window->GetPaletteColors();
    // The paint stays hidden until Refresh has a page to fit it to.
    paintableRenderer->Object().SetActive(false);
    for (const Ref<ToolButton>& button : _toolButtons) {
        Hear(button->Selected(), &ColoringBook::OnToolSelectedListener);
        button->SetPaintingAreaInstance(paintableRenderer);
        button->AddFingerDownListener(
            *this, [this](bool isDown) { _activity->OnFingerDownHandler(isDown, _currentTool); });
    }
    // Comes after the loop, so that every button is already being listened to when the first tool
    // is chosen.
    if (!_toolButtons.empty()) _toolButtons.front()->DoSelect();
    AdjustBackground();
}

void ColoringBook::OnToolSelectedListener(ToolType tool) {
    if (tool == _currentTool) return;
    // Remembers the tool being left, unless it is the eraser. After Pen, then Ereaser, this still
    // holds Pen, and PutEraserAway can bring it back.
    if (_currentTool != ToolType::Ereaser) _lastPaintingTool = _currentTool;
    _currentTool = tool;
    for (const Ref<ToolButton>& button : _toolButtons)
        if (button->Type() != tool) button->Deselect();
    // Reads _currentTool, and so has to follow its assignment.
    CheckMaskForTool();
    _activity->OnToolSelectedHandler(tool);
}

void ColoringBook::PutEraserAway() {
    if (_currentTool != ToolType::Ereaser) return;
    const auto painting = std::ranges::find(_toolButtons, _lastPaintingTool, &ToolButton::Type);
    if (painting != _toolButtons.end()) (*painting)->DoSelect();
}

void ColoringBook::CheckMaskForTool() {
    // Leaves the mask as it was. On an empty sheet that is off, as EnableBlankCanvas set it.
    if (_masksUserTools.empty() || !_masker->OutlineRenderer() || _activity->BlankCanvasActive()) return;
    SetMaskState(std::ranges::count(_masksUserTools, _currentTool) > 0);
}

void ColoringBook::SetMaskState(bool isMasked) {
    // The regions are made ready before masking is switched on. Switching it off drops the masks
    // of strokes but keeps the regions, so that switching back costs little on the same page.
    isMasked ? _masker->CheckMask() : _masker->CleanUp();
    _masker->MaskEnabled = isMasked;
}

void ColoringBook::Refresh(std::shared_ptr<Sprite> outlineSprite) {
    // No sprite means no change: the page before stays in place.
    if (!outlineSprite) return;
    outline = std::move(outlineSprite);
    paintableRenderer->Object().SetActive(true);
    if (outlineRenderer) {
        // The sprite has to be set before the fitting, which divides by the size of the renderer's
        // own sprite.
        outlineRenderer->SetSprite(outline);
        FitToUIWithAspect(*outlineRenderer);
    }
    FitToUIWithAspect(*paintableRenderer);
    PutEraserAway();
    // Needed even if the tool stays the same: the listener returns early then, and the new outline
    // would have no regions yet.
    CheckMaskForTool();
}

Ref<platform::Camera> ColoringBook::Camera() const {
    return worldCamera ? worldCamera : platform::Camera::Main();
}

// As large as the outline's shape fits into the painting area, whatever size the renderer's own sprite has.
void ColoringBook::FitToUIWithAspect(SpriteRenderer& renderer) const {
    const auto corners = _shape->WorldCorners();  // pixels of the screen
    const Vector3 min = Camera()->ScreenToWorld(corners[0]), max = Camera()->ScreenToWorld(corners[2]);
    const Vector3 page = outline->Bounds().Size(), own = renderer.GetSprite()->Bounds().Size();
    // The smaller ratio wins, so that the whole page is visible. An area of 8 by 6 units and a
    // page of 4 by 2 give min(2, 3) = 2, hence a page of 8 by 4. A renderer whose own sprite is 1
    // by 1 is then scaled by 8 and 4, and so covers the same rectangle as the outline.
    const float scale = std::min((max.x - min.x) / page.x, (max.y - min.y) / page.y);
    renderer.Place().SetLocalScale({scale * page.x / own.x, scale * page.y / own.y, 1});
    renderer.Place().SetPosition({(min.x + max.x) / 2, (min.y + max.y) / 2, renderer.Place().Position().z});
}

void ColoringBook::AdjustBackground() {
    if (!_background || !_background->GetSprite() || !Camera()) return;
    // Extents are half of the view, hence the doubling. Each axis is stretched by itself, so the
    // background fills the view at the cost of its proportions.
    const Vector2 view = Camera()->Extents() * 2;
    const Vector3 own = _background->GetSprite()->Bounds().Size();
    _background->Place().SetLocalScale({view.x / own.x, view.y / own.y, 1});
}

void ColoringBook::SetFadeForOutline(Fade fade, std::function<void()> onFinish) {
    if (!outlineRenderer) {
        // Without an outline nothing fades, but the caller still gets its call, at once.
        if (onFinish) onFinish();
        return;
    }
    const float alpha = fade == Fade::In ? 1 : 0;
    // Ends fades that are under way, which would otherwise pull the same alpha in another
    // direction.
    KillTweens(*paintableRenderer);
    KillTweens(*outlineRenderer);
    FadeTo(*paintableRenderer, alpha, {.seconds = _outlineFadeTime});
    FadeTo(*outlineRenderer, alpha, {.seconds = _outlineFadeTime, .onEnd = std::move(onFinish)});
}

Ref<LxPaintableSpriteTexture> ColoringBook::Layer() const {
    return paintableRenderer ? paintableRenderer->Object().Find<LxPaintableSpriteTexture>()
                             : Ref<LxPaintableSpriteTexture>();
}

void ColoringBook::EnableBlankCanvas() {
    SetMaskState(false);
    CleanUp(Clean::Paint);
    // May choose a painting tool, which leads to CheckMaskForTool. The activity's
    // BlankCanvasActive() has to be true by now, or that tool could turn masking on again.
    PutEraserAway();
}

void ColoringBook::CleanUp(Clean clean) {
    ClearAllStates(clean);
    outline = nullptr;
    if (outlineRenderer) outlineRenderer->SetSprite(nullptr);
    _masker->CleanUp();
}

void ColoringBook::ClearAllStates(Clean clean) {
    const Ref<LxPaintableSpriteTexture> layer = Layer();
    if (!layer) return;
    layer->ClearStates();
    layer->Clear();
    // Wiping the paint alone keeps the layer's texture and local mask, so that painting can go on.
    if (clean == Clean::Paint) return;
    layer->SetTexture(nullptr);
    layer->SetLocalMask(nullptr, LxChannel::Alpha);
}

void ColoringBook::ClearPaint() {
    if (const Ref<LxPaintableSpriteTexture> layer = Layer()) layer->Clear();
    PutEraserAway();
}

void ColoringBook::Dispose() {
    CleanUp(Clean::All);
    The<LxSerialization<Texture>>().CleanUpRAM();
    The<LxSerialization<LxPaintableTexture>>().CleanUpRAM();
    The<LxSerialization<Material>>().CleanUpRAM();
    _masker->Dispose();
}

PaintedSegmentsData ColoringBook::GetPaintedSegmentsData() const {
    const std::shared_ptr<PixelTexture> painted = GetCopyOfCurrentPaintedTexture();
    if (!painted) return {};
    // The analyzer only looks at the pixels and regions, so the copy has to outlive it.
    const ColoringPaintableAnalyzer analyzer(painted->Pixels(), _masker->Segments());
    return {analyzer.CalculateColoredSegmentsCount(_masker->SegmentCount()),
            analyzer.GetUsedColorCount(_paletteColors)};
}

std::shared_ptr<PixelTexture> ColoringBook::GetCopyOfCurrentPaintedTexture() const {
    const Ref<LxPaintableSpriteTexture> layer = Layer();
    return layer ? layer->GetReadableCopy() : nullptr;
}

std::shared_ptr<PixelTexture> ColoringBook::GetCopyOfCurrentPaintedTextureWithOutline() const {
    const Ref<LxPaintableSpriteTexture> layer = Layer();
    if (!layer || !layer->Current() || !outline || !compositeMaterial) return nullptr;
    const std::shared_ptr<RenderTexture> both = LxCommon::GetRenderTexture(*layer->Current());
    // The outline is laid over a copy, which leaves the child's own layer as it is.
    The<Graphics>().Copy(*layer->Current(), *both);
    compositeMaterial->SetTexture(Property("_MainTex"), outline->GetTexture());
    LxCommon::Blit(both, *compositeMaterial, 0);
    return LxCommon::GetReadableCopy(both);
}

}  // namespace Daubery::ColoringBook
