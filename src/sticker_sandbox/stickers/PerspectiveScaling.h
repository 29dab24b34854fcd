#pragma once

#include "platform/motion/Tween.h"
#include "platform/physics/Collider.h"

namespace Fenn::Sandbox::Stickers::Components {

// Makes a sticker the larger the nearer its foot stands to the front of the floor. It assumes a sticker of
// scale 1, or -1 where it is mirrored.
class PerspectiveScaling : public Behaviour {
public:
    void SetBounds(float min, float max, Ref<Collider> collider);  // heights of the floor's front and back
    void ColliderUpdated(Ref<Collider> collider) { col = collider; }
    void ToggleScaling(bool disabled) { scalingDisabled = disabled; }
    void SetPerspectiveScale(float overrideValue) { maxScaleIncrease = overrideValue; }
    float MaxScaleIncrease() const { return maxScaleIncrease; }

    Vector3 CalculateScale() const;
    Vector3 ClampScale(Vector3 scale) const;
    void UpdateScale();  // at once
    void LerpScale();

private:
    std::optional<Vector3> FindNewScale();  // none when it has it already

    float maxScaleIncrease = 1.25f;
    float lerpScaleTime = 0.1f;  // seconds
    float minHeight = 0;
    float maxHeight = 0;
    Vector3 maxScale = {0, 0, 0};  // its own, from the first rescale on
    Ref<Collider> col;
    bool scalingDisabled = false;
    Tween rescale;

    BOOST_DESCRIBE_CLASS(PerspectiveScaling, (Behaviour), (), (), (maxScaleIncrease, lerpScaleTime))
};

}  // namespace Fenn::Sandbox::Stickers::Components
