#pragma once

#include "platform/objects/Behaviour.h"
#include "platform/objects/SceneEvent.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"

namespace platform {

// Shows a part of a larger content, which fingers drag and fling.
//
// Drags add up step by step, so that whoever listens to `ValueChanged` may move the content meanwhile.
class ScrollView : public Behaviour, public IPointerDown, public IBeginDrag, public IDrag, public IEndDrag {
public:
    // Past the ends of the content: no matter, with a pull back, or not at all.
    enum class Movement { Unrestricted, Elastic, Clamped };
    BOOST_DESCRIBE_NESTED_ENUM(Movement, Unrestricted, Elastic, Clamped)

    Ref<RectTransform> Content() const { return content; }
    void SetContent(Ref<RectTransform> newContent) { content = newContent; }
    Ref<RectTransform> Viewport() const;  // clips the content; its own rectangle unless another one is set

    bool IsHorizontal() const { return horizontal; }
    void SetHorizontal(bool on);
    bool IsVertical() const { return vertical; }
    void SetVertical(bool on);
    Movement GetMovement() const { return movement; }
    void SetMovement(Movement newMovement) { movement = newMovement; }

    // (0, 0) shows the lower left end of the content, (1, 1) the upper right one.
    Vector2 NormalisedPosition() const;
    void SetNormalisedPosition(Vector2 position);

    // Units of the content a second. It comes to rest at exactly 0.
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 newVelocity) { velocity = newVelocity; }

    Listeners<Vector2> ValueChanged() { return valueChanged.Raised(); }  // the normalised position
    bool IsDragging() const { return isDragging; }

    void OnPointerDown(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    void OnStart() override {}
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    Ref<RectTransform> content;
    Ref<RectTransform> viewport;
    bool horizontal = true;
    bool vertical = true;
    Movement movement = Movement::Elastic;
    bool inertia = true;
    float slowing = 0.135f;   // the share of its velocity that is left after a second
    float elasticity = 0.1f;  // seconds of the pull back
    SceneEvent<Vector2> valueChanged;

    Vector2 velocity;
    bool isDragging = false;
    Vector2 lastPointer;  // in the viewport

    BOOST_DESCRIBE_CLASS(ScrollView, (Behaviour),
                         (SetHorizontal, SetVertical, SetNormalisedPosition, SetVelocity), (),
                         (content, viewport, horizontal, vertical, movement, inertia, slowing, elasticity,
                          valueChanged))
};

}  // namespace platform
