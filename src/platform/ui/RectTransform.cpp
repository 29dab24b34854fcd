/*
 * Works out the size and place of a rectangle from its anchors, pivot and size delta within the
 * parent's rectangle. Getters settle first: the layout is arranged if need be, then this rectangle
 * is fitted if the layout's version has moved on, which settles the parent in turn as its
 * rectangle is read. Changing anchors, pivot or size outdates the layout, while moving only writes
 * the local position. That position can also be changed through the plain transform, and
 * MovedByHand finds the difference.
 */
#include "platform/ui/RectTransform.h"

#include <typeinfo>

#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Plane.h"

PLATFORM_REGISTER(platform::RectTransform)

namespace platform {

void Mark(Marks<RectTransform>& marks) {
    using R = RectTransform;
    // Writing it brings both anchors to one point; reading it gives the lower one only.
    marks.Property<Vector2>("anchor", &R::AnchorMin, &R::SetAnchor);
    marks.Property<Vector2>("anchorMin", &R::AnchorMin,
                            [](R& r, Vector2 min) { r.SetAnchors(min, r.anchorMax); });
    marks.Property<Vector2>("anchorMax", &R::AnchorMax,
                            [](R& r, Vector2 max) { r.SetAnchors(r.anchorMin, max); });
    marks.Property<Vector2>("pivot", &R::Pivot, &R::SetPivot);
    marks.Property<Vector3>("position", &R::DataPosition, &R::SetDataPosition);
    marks.Property<Vector2>("size", &R::SizeDelta, &R::SetSizeDelta);
    marks.Property<Vector4>("margins", &R::Margins, &R::SetMargins);
}

Layout& RectTransform::GetLayout() const {
    if (!layout) layout = &The<Layout>();
    return *layout;
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    if (min == anchorMin && max == anchorMax) return;
    // Brings everything up to date under the old anchors. The anchored position is kept, so the
    // rectangle moves along with its new anchors.
    Settle();
    anchorMin = min;
    anchorMax = max;
    GetLayout().Outdate();
}

void RectTransform::SetPivot(Vector2 newPivot) {
    if (newPivot == pivot) return;
    Settle();
    pivot = newPivot;
    GetLayout().Outdate();
}

Vector2 RectTransform::AnchoredPosition() const {
    Settle();
    return anchoredPosition + MovedByHand();
}

void RectTransform::SetAnchoredPosition(Vector2 newPosition) {
    // The anchor is added below, so it has to be current. Nothing is outdated, as a move changes
    // no size.
    Settle();
    const float depth = LocalPosition().z;
    anchoredPosition = newPosition;
    SetLocalPosition({anchor + newPosition, depth});
}

void RectTransform::SetSizeDelta(Vector2 delta) {
    // Groups write sizes in every round, and Layout would never come to rest if an equal one
    // outdated it.
    if (delta == SizeDelta()) return;
    sizeDelta = delta;
    GetLayout().Outdate();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    SetSizeDelta(max - min);
    // Offsets of 10 and 110 with a pivot of 0.5 give a delta of 100 and a position of 60.
    SetAnchoredPosition(min + (max - min) * pivot);
}

// Size less delta is what the anchors span: 260 wide with a delta of -40 spans 300, so a new size
// of 200 needs a delta of -100.
void RectTransform::SetSize(Vector2 newSize) { SetSizeDelta(newSize - (Size() - SizeDelta())); }

Rect RectTransform::LocalRect() const {
    const Vector2 extent = Size();
    return {-pivot.x * extent.x, -pivot.y * extent.y, extent.x, extent.y};
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
    const Rect rect = LocalRect();
    const Matrix& toWorld = ToWorld();
    const Vector2 min = rect.Min(), max = rect.Max();
    return {toWorld.Point(min), toWorld.Point(Vector2{min.x, max.y}), toWorld.Point(max),
            toWorld.Point(Vector2{max.x, min.y})};
}

std::optional<Vector2> RectTransform::ScreenToLocal(Vector2 screen) const {
    const Ref<Canvas> canvas = FindCanvas();
    // Without a canvas, the world itself is taken for the screen.
    return Plane(canvas ? canvas->WorldToScreen() * ToWorld() : ToWorld()).FromScreen(screen);
}

bool RectTransform::Contains(Vector2 screen) const {
    const std::optional<Vector2> place = ScreenToLocal(screen);
    return place && LocalRect().Contains(*place);
}

Ref<Canvas> RectTransform::FindCanvas() const { return Object().FindAbove<Canvas>(); }

const RectTransform* RectTransform::Above() const {
    const Transform* const parent = Parent();
    // The class is final, so comparing the exact type is enough for the cast.
    const bool isRectangle = parent && typeid(*parent) == typeid(RectTransform);
    return isRectangle ? static_cast<const RectTransform*>(parent) : nullptr;
}

void RectTransform::Settle() const {
    Layout& rules = GetLayout();
    // Fitting reads and moves this same rectangle, which may lead back here; isFitting ends that.
    // Before a camera it is fitted at each read, since a moving camera outdates nothing.
    if (isFitting || (rules.IsSettled() && fittedAt == rules.Version() && !isBeforeCamera)) return;
    if (!Object().IsTemplate()) rules.Settle();  // nothing is arranged before it has come into the world
    isFitting = true;
    // Asked again, because a controller may have had this rectangle fitted while the layout was
    // settling.
    if (fittedAt != rules.Version() || isBeforeCamera)
        if (!FitToCanvas()) Fit();
    fittedAt = rules.Version();
    isFitting = false;
}

// The outermost rectangle follows its canvas, which may follow a camera.
bool RectTransform::FitToCanvas() const {
    // A canvas counts only on an object with no rectangle above; further down, the rectangle is
    // fitted by its anchors.
    const Ref<Canvas> canvas = Above() ? nullptr : Object().Find<Canvas>();
    isBeforeCamera = canvas && canvas->GetCamera();
    if (!canvas) return false;
    size = canvas->Size();
    canvas->Fit(const_cast<RectTransform&>(*this));
    // Wherever the canvas has left it is the new zero, so nothing counts as moved by hand.
    anchor = LocalPosition().XY();
    anchoredPosition = {};
    return true;
}

// Since it was last fitted, by whoever knows it as a plain transform.
Vector2 RectTransform::MovedByHand() const { return LocalPosition().XY() - (anchor + anchoredPosition); }

void RectTransform::Fit() const {
    const RectTransform* const above = Above();
    const Rect room = above ? above->LocalRect() : Rect();
    // Must come before the anchor is renewed, or the parent's change would be taken for a move by
    // hand.
    anchoredPosition += MovedByHand();
    // In a parent from -200 to 200, anchors at 0.25 and 0.75 with a delta of 20 give a size of 400
    // * 0.5 + 20 = 220, and a pivot of 0.5 puts the anchor at 0.
    size = room.Size() * (anchorMax - anchorMin) + sizeDelta;
    anchor = room.Min() + room.Size() * (anchorMin + (anchorMax - anchorMin) * pivot);

    const Vector3 local = LocalPosition(), fitted(anchor + anchoredPosition, local.z);
    if (local.x != fitted.x || local.y != fitted.y)
        const_cast<RectTransform&>(*this).SetLocalPosition(fitted);
}

void RectTransform::CopyFrom(const Component& original, const Copier& copier) {
    const auto& other = static_cast<const RectTransform&>(original);
    // Goes first, as this getter settles the original: the fields read directly below are current
    // then, and its moves by hand are included.
    anchoredPosition = other.AnchoredPosition();
    Transform::CopyFrom(original, copier);
    anchor = other.anchor;
    anchorMin = other.anchorMin;
    anchorMax = other.anchorMax;
    pivot = other.pivot;
    sizeDelta = other.sizeDelta;
}

Vector3 RectTransform::DataPosition() const { return {AnchoredPosition(), LocalPosition().z}; }

void RectTransform::SetDataPosition(Vector3 position) {
    SetAnchoredPosition(position.XY());
    // The depth does not count from the anchors, so it is set apart from x and y.
    SetLocalPosition({LocalPosition().XY(), position.z});
}

// From the edges of the parent, as far as it lies inside: left, bottom, right, top.
Vector4 RectTransform::Margins() const {
    const Vector2 min = OffsetMin(), max = OffsetMax();
    return {min.x, min.y, -max.x, -max.y};
}

void RectTransform::SetMargins(Vector4 margins) {
    SetAnchors({0, 0}, {1, 1});
    // With the anchors in the corners, offsets are margins, negative at right and top. Margins of
    // 20, 0, 20, 120 give a delta of (-40, -120), so a parent of 400 by 300 leaves 360 by 180.
    SetOffsets({margins.x, margins.y}, {-margins.z, -margins.w});
}

}  // namespace platform
