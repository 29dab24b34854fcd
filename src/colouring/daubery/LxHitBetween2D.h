#pragma once

#include "colouring/daubery/LxHitTimer.h"
#include "colouring/painting/LxPointConnector.h"
#include "platform/physics/Physics.h"

namespace Daubery {

using namespace Smearcore;

// Paints where a ray from A towards B meets something, however far behind B.
class LxHitBetween2D : public LxHitTimer {
public:
    enum class OrientationType {
        WorldUp,
        CameraUp,
        ThisRotation,
        ThisLocalRotation,
        CustomRotation,
        CustomLocalRotation
    };
    enum class NormalType { HitNormal, RayDirection };
    BOOST_DESCRIBE_NESTED_ENUM(OrientationType, WorldUp, CameraUp, ThisRotation, ThisLocalRotation,
                               CustomRotation, CustomLocalRotation)
    BOOST_DESCRIBE_NESTED_ENUM(NormalType, HitNormal, RayDirection)

    void SubmitHit(bool preview) override;
    float Fraction() const { return fraction; }  // of the way to B that is free; 1 when nothing was met

    LxPointConnector& Connector() { return connector; }
    void ClearHitCache() { connector.ClearHitCache(); }
    void ResetConnections() { connector.ResetConnections(); }

    void OnEnable() override { ResetConnections(); }
    void OnUpdate() override;
    void OnDisable() override;

private:
    void ShowLine() override;
    Quaternion RotationOf(Vector3 hitNormal, Vector3 direction) const;

    LayerMask layers = seenLayers;
    OrientationType orientation = OrientationType::WorldUp;
    Ref<Transform> customTransform;
    NormalType normal = NormalType::HitNormal;
    float offset = 0;      // units in front of what was met
    Ref<Transform> point;  // moved to where it paints
    LxPointConnector connector;
    float fraction = 1;

    BOOST_DESCRIBE_CLASS(LxHitBetween2D, (LxHitTimer), (ClearHitCache, ResetConnections), (),
                         (layers, orientation, customTransform, normal, offset, point, connector))
};

}  // namespace Daubery
