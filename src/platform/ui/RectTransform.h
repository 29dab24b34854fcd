#pragma once

#include <array>
#include <optional>

#include "platform/objects/Transform.h"

namespace platform {

class Canvas;
class Layout;

// The place of a part of the UI: a rectangle that hangs on its parent's. Its anchors are two points of the
// parent, (0, 0) its lower left and (1, 1) its upper right corner; where they differ, it grows with the
// parent. Its pivot is the point, from 0 to 1 across itself, that it is moved and turned by.
//
// In data it is the "rect" of an object:
//
//     "rect": { "anchor": [0, 1], "pivot": [0, 1], "position": [20, -20], "size": [90, 90] }
//
// or, to fill the parent but for margins at its left, bottom, right and top:
//
//     "rect": { "margins": [20, 0, 20, 120] }
//
// Reading its place or size lays out first what is stale, at any time and also where nothing is active.
class RectTransform final : public Transform {
public:
    RectTransform() { settles = true; }

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchor(Vector2 both) { SetAnchors(both, both); }
    Vector2 Pivot() const { return pivot; }
    void SetPivot(Vector2 newPivot);

    // From the anchors to the pivot.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 newPosition);

    // What it is larger than the room between its anchors; its size, where these are one point.
    Vector2 SizeDelta() const { return Laid().sizeDelta; }
    void SetSizeDelta(Vector2 delta);

    // From the lower anchor to its lower left corner, and from the upper anchor to its upper right one.
    Vector2 OffsetMin() const { return AnchoredPosition() - SizeDelta() * pivot; }
    Vector2 OffsetMax() const { return AnchoredPosition() + SizeDelta() * (Vector2{1, 1} - pivot); }
    void SetOffsets(Vector2 min, Vector2 max);

    Vector2 Size() const { return Laid().size; }
    void SetSize(Vector2 newSize);  // whatever the anchors
    Rect LocalRect() const;         // around the pivot

    // Bottom left, top left, top right, bottom right. Below an overlay canvas they are pixels of the screen.
    std::array<Vector3, 4> WorldCorners() const;

    // Where a point of the screen lies on it, from the pivot; none when it is seen from its edge.
    std::optional<Vector2> ScreenToLocal(Vector2 screen) const;
    bool Contains(Vector2 screen) const;  // its lower edges belong to it, the upper ones do not

    Ref<Canvas> FindCanvas() const;

protected:
    void Settle() const override;
    void CopyFrom(const Component& original, const Copier& copier) override;

private:
    const RectTransform& Laid() const {
        Settle();
        return *this;
    }
    Layout& GetLayout() const;
    const RectTransform* Above() const;
    void Fit() const;
    bool FitToCanvas() const;
    Vector2 MovedByHand() const;

    Vector3 DataPosition() const;
    void SetDataPosition(Vector3 position);
    Vector4 Margins() const;
    void SetMargins(Vector4 margins);

    Vector2 anchorMin = {0.5f, 0.5f};
    Vector2 anchorMax = {0.5f, 0.5f};
    Vector2 pivot = {0.5f, 0.5f};
    Vector2 sizeDelta = {100, 100};
    mutable Vector2 anchoredPosition;

    // What follows from all this and from the parent.
    mutable Layout* layout = nullptr;
    mutable uint64_t fittedAt = 0;  // the layout's version
    mutable Vector2 anchor;         // where the anchored position counts from, in the parent
    mutable Vector2 size;
    mutable bool isBeforeCamera = false;  // which may move at any time
    mutable bool isFitting = false;

    BOOST_DESCRIBE_CLASS(RectTransform, (Transform),
                         (SetAnchor, SetPivot, SetAnchoredPosition, SetSizeDelta, SetSize), (), ())
    friend void Mark(Marks<RectTransform>& marks);
};

}  // namespace platform
