#pragma once

#include <map>

#include "platform/motion/Tween.h"

namespace Varrow::Tindle {

// Fans out objects on an arc around its place, in their order.
class ObjectsGrouper : public Behaviour {
public:
    virtual void AddObject(Transform& newObject);
    virtual void RemoveObject(Transform& objToRemove);
    void ArrangeObjects();

    // 0 degrees is to the right, before the arc's own rotation.
    Vector3 CalculatePositionOnArc(float angle) const;

    void OnEnable() override { ArrangeObjects(); }

protected:
    virtual void SetPosition(Transform& obj, Vector3 position);

private:
    bool useAnimation = true;
    float repositionDuration = 2;  // seconds
    Ease repositionEase = Ease::OutElastic;
    float radius = 2;      // units
    float arcAngle = 180;  // degrees, at most
    float spacing = 0.5f;  // units from one to the next, along the arc
    float arcRotation = 0;
    std::vector<Ref<Transform>> objects;
    Colour debugColor = {0, 1, 1, 1};
    std::map<const Transform*, Tween> moves;

    BOOST_DESCRIBE_CLASS(ObjectsGrouper, (Behaviour), (ArrangeObjects), (),
                         (useAnimation, repositionDuration, repositionEase, radius, arcAngle, spacing,
                          arcRotation, objects, debugColor))
};

}  // namespace Varrow::Tindle
