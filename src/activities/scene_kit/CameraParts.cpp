/*
 * Fits cameras, objects and interface rectangles to the screen. The aspect fitter sets the
 * camera's size, the bounds setter places an object at an edge of the main camera's view, and the
 * last one widens a rectangle to the screen. The setter's Refresh can be repeated, because it
 * measures from the position stored at waking.
 */
#include "activities/scene_kit/CameraParts.h"

#include "core/drawing/CameraExtensions.h"
#include "platform/drawing/Screen.h"

PLATFORM_REGISTER(Varrow::Tindle::Camera::Utils::CameraAspectFitter)
PLATFORM_REGISTER(Varrow::Tindle::Camera::Utils::ObjectToCameraBoundsSetter)
PLATFORM_REGISTER(Varrow::Tindle::Camera::MatchUiRectWidthToCameraBounds)
PLATFORM_REGISTER(Varrow::Tindle::Camera::DragToggleExample)
PLATFORM_REGISTER(Varrow::Tindle::CameraReference)

namespace Varrow::Tindle::Camera {

namespace CameraExtensions = Fenn::Foundation::Camera::CameraExtensions;

void Utils::CameraAspectFitter::OnWake() {
    const Vector2Int screen = The<Screen>().Size();
    // Converted before dividing, since whole numbers would turn 1920 / 1080 into 1.
    aspect = float(screen.x) / float(screen.y);
    // Equal ratios leave no range to map from, so the camera keeps its size; the event below is
    // raised either way.
    if (minAspectRatio != maxAspectRatio)
        Object().Find<platform::Camera>()->SetOrthographicSize(
            Remap(aspect, minAspectRatio, maxAspectRatio, minSize, maxSize));
    OnUpdateComplete.Raise();
}

void Utils::ObjectToCameraBoundsSetter::OnWake() {
    // Must be read before the first Refresh moves the object, or the permitted distance would be
    // counted from a place already shifted.
    origin = Place().Position().XY();
    Refresh();
}

void Utils::ObjectToCameraBoundsSetter::Refresh() {
    const Ref<platform::Camera> camera = platform::Camera::Main();
    if (!camera) return;
    const auto [left, right] =
        useSafeArea ? CameraExtensions::XSafeBounds(*camera) : CameraExtensions::XBounds(*camera);
    const auto [bottom, top] =
        useSafeArea ? CameraExtensions::YSafeBounds(*camera) : CameraExtensions::YBounds(*camera);
    const auto held = [this](float edge, float from) {
        // 0 means no limit. With a limit of 3 and an origin at 2, an edge at 7 is held at 5.
        const float most = maxDistanceFromOrigin == 0 ? INFINITY : maxDistanceFromOrigin;
        return std::clamp(edge, from - most, from + most);
    };
    Vector3 place = Place().Position();
    // Changes one axis and keeps the others. A positive offset points into the view from whichever
    // edge is chosen.
    switch (boundsPoint) {
        case Bounds::xMin:
            place.x = held(left + offset, origin.x);
            break;
        case Bounds::xMax:
            place.x = held(right - offset, origin.x);
            break;
        case Bounds::yMin:
            place.y = held(bottom + offset, origin.y);
            break;
        case Bounds::yMax:
            place.y = held(top - offset, origin.y);
            break;
    }
    Place().SetPosition(place);
}

void MatchUiRectWidthToCameraBounds::OnWake() {
    // References that were set beforehand win; only empty ones are looked up.
    if (!rectTransform) rectTransform = Object().Find<RectTransform>();
    if (!mainCamera) mainCamera = platform::Camera::Main();
}

void MatchUiRectWidthToCameraBounds::OnStart() {
    if (!mainCamera) return;
    // Both ends of the screen's lower edge are converted to local units, so scaling is accounted
    // for: -400 and 400 give a width of 800.
    const auto left = rectTransform->ScreenToLocal({0, 0});
    const auto right = rectTransform->ScreenToLocal({float(The<Screen>().Size().x), 0});
    // Either conversion can fail, and then the size stays; the height is kept in any case.
    if (left && right) rectTransform->SetSizeDelta({(*right - *left).Length(), rectTransform->SizeDelta().y});
}

}  // namespace Varrow::Tindle::Camera
