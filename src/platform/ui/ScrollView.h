#pragma once

#include "platform/objects/Behaviour.h"
#include "platform/objects/SceneEvent.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"

namespace platform {

// Shows a part of a larger content, which fingers drag and fling. What clips the content is a `Clip` on its
// viewport.
//
// Drags add up step by step, so that whoever hears of a changed value may move the content at once.
class ScrollView : public Behaviour, public IBeforeDrag, public IBeginDrag, public IDrag, public IEndDrag {
public:
    // Past the ends of the content: as anywhere, with a pull back, or not at all.
    enum class Movement { Unrestricted, Elastic, Clamped };
    BOOST_DESCRIBE_NESTED_ENUM(Movement, Unrestricted, Elastic, Clamped)

    Ref<RectTransform> Content() const { return content; }
    Ref<RectTransform> Viewport() const;  // its own rectangle, unless another one is set

    bool IsHorizontal() const { return horizontal; }
    void SetHorizontal(bool on) { horizontal = on; }
    bool IsVertical() const { return vertical; }
    void SetVertical(bool on) { vertical = on; }
    Movement GetMovement() const { return movement; }
    void SetMovement(Movement newMovement) { movement = newMovement; }

    // (0, 0) shows the lower left end of the content, (1, 1) the upper right one.
    Vector2 NormalisedPosition() const;
    void SetNormalisedPosition(Vector2 position);

    // Units a second. It comes to rest at exactly 0.
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 newVelocity) { velocity = newVelocity; }

    Listeners<Vector2> ValueChanged() { return valueChanged.Raised(); }  // with the normalised position
    bool IsDragging() const { return isDragging; }

    void OnBeforeDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    bool HasRoom(Vector2 way) const override;  // there is more than the view shows, to either side
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    Rect ContentInView() const;
    Vector2 Overrun() const;
    Vector2 OnlyFree(Vector2 step) const;  // along the directions that scroll
    void Move(Vector2 step);
    void Glide(float seconds);

    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    bool horizontal = true;
    bool vertical = true;
    Movement movement = Movement::Elastic;
    bool glides = true;      // on after a fling
    float slowing = 0.135f;  // the share of the velocity that is left after a second
    float pullTime = 0.1f;   // seconds that the pull back takes, about
    SceneEvent<Vector2> valueChanged;

    Vector2 velocity;
    bool isDragging = false;
    int32_t finger = 0;  // that drags, the one that began last
    Vector2 place;       // of the finger, in the viewport
    Vector2 dragged;     // in this frame

    BOOST_DESCRIBE_CLASS(ScrollView, (Behaviour),
                         (SetHorizontal, SetVertical, SetNormalisedPosition, SetVelocity), (),
                         (content, viewport, horizontal, vertical, movement, glides, slowing, pullTime,
                          valueChanged))
};

}  // namespace platform
