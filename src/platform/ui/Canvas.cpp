/*
 * Fits canvases to the screen or a camera's view, draws their graphics and finds the objects under
 * a point. Refresh flattens the object tree into lists of groups, clips and elements when the
 * world's shape number has changed, and Draw and AddHits work from these. Groups and clips name
 * the enclosing one by index, -1 for none; it is smaller than their own, so one forward pass
 * combines what is inherited. Draw takes the elements forwards, AddHits backwards, so that the
 * topmost is hit first.
 */
#include "platform/ui/Canvas.h"

#include <algorithm>

#include "platform/description/Register.h"
#include "platform/drawing/Screen.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Plane.h"

PLATFORM_REGISTER(platform::Canvas)
PLATFORM_REGISTER(platform::CanvasGroup)
PLATFORM_REGISTER(platform::Clip)

namespace platform {

void Canvas::EnterService() { The<Overlays>().Add(*this); }
void Canvas::LeaveService() { The<Overlays>().Remove(*this); }
void Canvas::UpdateAll() { The<Layout>().Settle(); }

void Canvas::SetMode(Mode newMode) {
    mode = newMode;
    The<Layout>().Outdate();
}

void Canvas::SetCamera(Ref<Camera> newCamera) {
    camera = newCamera;
    The<Layout>().Outdate();
}

// Null means an overlay to the methods below, whether the mode is another or no camera is set.
Ref<Camera> Canvas::GetCamera() const { return mode == Mode::Camera ? camera : nullptr; }

float Canvas::ScaleFactor() const {
    const Vector2Int screen = The<Screen>().Size();
    if (referenceSize.x <= 0 || referenceSize.y <= 0) return 1;
    // The smaller ratio lets the whole reference area fit. For 1920 x 1080 on a screen of 1280 x
    // 1024 the ratios are 0.667 and 0.948, so Size() is 1920 x 1536.
    return std::min(float(screen.x) / referenceSize.x, float(screen.y) / referenceSize.y);
}

Vector2 Canvas::Size() const {
    const Vector2Int screen = The<Screen>().Size();
    return Vector2{float(screen.x), float(screen.y)} / ScaleFactor();
}

void Canvas::Fit(RectTransform& rectangle) const {
    // With the pivot at (0, 0) and a size of 1920 x 1080 this is (960, 540), and an overlay's
    // pivot lands at the origin.
    const Vector2 middle = (Vector2{0.5f, 0.5f} - rectangle.Pivot()) * Size();  // from the pivot
    Vector3 position;
    Quaternion rotation;
    float scale = ScaleFactor();
    if (const Ref<Camera> shown = GetCamera()) {
        const Transform& eye = shown->Place();
        // The canvas height spans twice the camera's extent: an extent of 5 and a height of 1080
        // give 10 / 1080 world units per canvas unit.
        scale = 2 * shown->Extents().y / Size().y;
        rotation = eye.Rotation();
        position = eye.Position() + rotation * (Vector3(0, 0, distance) - Vector3(middle * scale));
    } else {
        position = (Size() / 2 - middle) * scale;
    }
    if (!(rectangle.Position() == position)) rectangle.SetPosition(position);
    if (!(rectangle.Rotation() == rotation)) rectangle.SetRotation(rotation);
    if (rectangle.LocalScale().x != scale) rectangle.SetLocalScale({scale, scale, scale});
}

Matrix Canvas::WorldToScreen() const {
    const Ref<Camera> shown = GetCamera();
    // Fit has already placed overlays in pixels.
    if (!shown) return {};
    const Vector2Int screen = The<Screen>().Size();
    const Vector3 half(float(screen.x) / 2, float(screen.y) / 2, 1);
    // Applied from the right: -1 to 1 becomes 0 to 2, then pixels. On a screen 1920 wide, a clip x
    // of 0.5 becomes 1.5 * 960 = 1440.
    return Matrix::Scaling(half) * Matrix::Translation({1, 1}) * shown->WorldToClip();
}

Box Canvas::Bounds() const {
    const std::array<Vector3, 4> corners = RectangleOf(*this).WorldCorners();
    return Box::Between(corners[0], corners[2]);
}

void Canvas::Refresh() const {
    const uint64_t now = The<World>().ShapeNumber();
    // The lists hold plain pointers into the tree, so they may be used only while this number
    // stands still.
    if (shape == now) return;
    shape = now;
    groups.clear();
    clips.clear();
    elements.clear();
    Gather(Object(), -1, -1);
}

void Canvas::Gather(const SceneObject& object, int group, int clip) const {
    if (!object.IsActive()) return;
    const auto* const rectangle = dynamic_cast<const RectTransform*>(&object.Place());
    std::vector<Graphic*> graphics;
    for (const auto& component : object.Components()) {
        if (!component->IsInService()) continue;
        // Another canvas in service gathers its own part of the tree.
        if (const auto* canvas = dynamic_cast<const Canvas*>(component.get()); canvas && canvas != this)
            return;
        if (const auto* found = dynamic_cast<const CanvasGroup*>(component.get())) {
            groups.push_back({found, group});
            group = int(groups.size()) - 1;
        } else if (rectangle && dynamic_cast<const Clip*>(component.get())) {
            clips.push_back({rectangle, clip});
            clip = int(clips.size()) - 1;
        } else if (auto* const graphic = dynamic_cast<Graphic*>(component.get()); graphic && rectangle) {
            graphics.push_back(graphic);
        }
    }
    // Added only now, so that a group or clip applies to its object's graphics even when it
    // follows them among the components.
    for (Graphic* graphic : graphics) elements.push_back({graphic, rectangle, group, clip});
    for (const auto& child : object.Children()) Gather(*child, group, clip);
}

Rect Canvas::OnScreen(const RectTransform& rectangle, const Matrix& toScreen) const {
    const std::array<Vector3, 4> corners = rectangle.WorldCorners();
    const Vector2 a = toScreen.Point(corners[0]).XY(), b = toScreen.Point(corners[2]).XY();
    // A rectangle turned by 180 degrees arrives with its corners swapped, hence the sorting.
    return Rect::Between({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

void Canvas::Draw(Painter& painter) {
    const Ref<Camera> shown = GetCamera();
    if (shown != Camera::Drawing()) return;  // another camera, or not the turn of the overlays
    Refresh();
    const Matrix toScreen = WorldToScreen();
    const float scale = ScaleFactor();

    std::vector<float> alphas;  // those above come first
    // A group of 0.5 inside one of 0.5 comes to 0.25.
    for (const Group& group : groups)
        alphas.push_back(group.group->Alpha() * (group.above < 0 ? 1 : alphas[size_t(group.above)]));

    int open = -1;
    const std::function<void(int)> openClip = [&](int clip) {
        if (clip < 0) return;
        // Outermost first: for clip 2 inside clip 0 this pushes 0, then 2, and closeClip pops once
        // for each until `open` is -1.
        openClip(clips[size_t(clip)].above);
        painter.PushClip(OnScreen(*clips[size_t(clip)].rectangle, toScreen));
    };
    const auto closeClip = [&] {
        for (; open >= 0; open = clips[size_t(open)].above) painter.PopClip();
    };
    for (const Element& element : elements) {
        const float alpha = element.group < 0 ? 1 : alphas[size_t(element.group)];
        const Colour& colour = element.graphic->GetColour();
        // Tested before the clips, so that unseen graphics cause no change of clip.
        if (alpha * colour.a <= 0) continue;
        if (element.clip != open) {
            closeClip();
            openClip(element.clip);
            open = element.clip;
        }
        Brush brush(painter, element.rectangle->ToWorld(), toScreen, scale);
        element.graphic->Draw(brush, colour.WithAlpha(colour.a * alpha));
    }
    closeClip();
}

void Canvas::AddHits(std::vector<Ref<SceneObject>>& hits, Vector2 screen, LayerMask layers) const {
    const bool isOverlay = !GetCamera();
    if (!isOverlay && GetCamera() != Camera::Front()) return;  // another camera covers it
    Refresh();
    const Matrix toScreen = WorldToScreen();

    std::vector<bool> isBlocking;
    // A group that lets the pointer through does so for the groups inside it, too.
    for (const Group& group : groups)
        isBlocking.push_back(group.group->BlocksPointer() &&
                             (group.above < 0 || isBlocking[size_t(group.above)]));
    std::vector<bool> isOpen;
    for (const ClipArea& clip : clips)
        isOpen.push_back(OnScreen(*clip.rectangle, toScreen).Contains(screen) &&
                         (clip.above < 0 || isOpen[size_t(clip.above)]));

    for (auto element = elements.rbegin(); element != elements.rend(); ++element) {
        if (!element->graphic->IsTouchable()) continue;
        if (element->group >= 0 && !isBlocking[size_t(element->group)]) continue;
        if (element->clip >= 0 && !isOpen[size_t(element->clip)]) continue;
        const Matrix& toWorld = element->rectangle->ToWorld();
        const std::optional<Vector2> place =
            Plane(isOverlay ? toWorld : toScreen * toWorld).FromScreen(screen);
        if (!place || !element->rectangle->LocalRect().Contains(*place)) continue;
        SceneObject& object = element->graphic->Object();
        if (!layers.Has(object.Layer()) || !element->graphic->IsHitAt(*place)) continue;
        // Graphics of one object stand side by side in the list, so comparing with the last hit is
        // enough to add the object once.
        if (hits.empty() || hits.back() != &object) hits.emplace_back(&object);
    }
}

}  // namespace platform
