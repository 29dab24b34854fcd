#pragma once

#include "colouring/painting/LxPointConnector.h"
#include "colouring/painting/LxPointer.h"
#include "platform/physics/Physics.h"

namespace Daubery {

using namespace Smearcore;

// Brings points of the screen into the world, and to the tools on its object.
class LxHitScreenBase2D : public LxHitPointers {
public:
    // A flat world has no texture coordinates and no triangles to tell of.
    enum class EmitType { PointsIn3D = 0, PointsOnUV = 20, TrianglesIn3D = 30 };
    enum class RotationType { CameraUp, DrawAngle, ThisRotation, CustomRotation };
    enum class InterceptType { None = 0, InterceptZ = 3 };
    BOOST_DESCRIBE_NESTED_ENUM(EmitType, PointsIn3D, PointsOnUV, TrianglesIn3D)
    BOOST_DESCRIBE_NESTED_ENUM(RotationType, CameraUp, DrawAngle, ThisRotation, CustomRotation)
    BOOST_DESCRIBE_NESTED_ENUM(InterceptType, None, InterceptZ)

    LxPointConnector& Connector() { return connector; }
    void ClearHitCache() { connector.ClearHitCache(); }
    void ResetConnections() { connector.ResetConnections(); }

    void OnEnable() override { ResetConnections(); }
    void OnUpdate() override { connector.Update(); }

protected:
    // One hit that a finger makes.
    struct Dab {
        Vector2 screenPosition;
        Vector2 screenPositionOld;  // shows which way it goes
        bool preview = false;
        float pressure = 1;
        Ref<Living> owner = {};  // of the stroke that the hit belongs to
    };
    enum class Joining { ByConnector, None };
    void PaintAt(const Dab& dab, Joining joining = Joining::ByConnector);

    // What lies under a point of the screen.
    struct Query {
        Ref<platform::Camera> camera;
        Ray ray;
        Hit hit;  // the world is flat
    };
    virtual Query DoQuery(Vector2 screenPosition) const;

    // The next paint is the start of something that an undo takes back.
    void StoreStates() const;

    RotationType RotateTo() const { return rotateTo; }

private:
    Quaternion RotationOf(const Query& query, Vector2 screenPositionOld) const;
    std::optional<Vector3> PointOf(const Query& query) const;  // none: nothing to paint on

    Ref<platform::Camera> _camera;  // none: the main one
    LayerMask layers = seenLayers;
    EmitType emit = EmitType::PointsIn3D;
    RotationType rotateTo = RotationType::CameraUp;
    Ref<Transform> customTransform;
    bool storeStates = true;
    int priority = 0;
    InterceptType intercept = InterceptType::InterceptZ;  // where nothing is hit
    LxPointConnector connector;

    BOOST_DESCRIBE_CLASS(LxHitScreenBase2D, (LxHitPointers), (ClearHitCache, ResetConnections), (),
                         (_camera, layers, emit, rotateTo, customTransform, storeStates, priority, intercept,
                          connector))
};

}  // namespace Daubery
