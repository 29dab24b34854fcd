/*
 * Finds the world point under a screen place and hands it to the tools. PaintAt runs the whole
 * path: DoQuery casts the ray, PointOf picks the point and RotationOf turns the brush. The result
 * goes to the connector under its owner, or straight to the connector's hit cache when it is not
 * to be joined.
 */
#include "colouring/daubery/LxHitScreenBase2D.h"

#include "colouring/painting/LxHelper.h"
#include "colouring/painting/LxStateManager.h"

PLATFORM_REGISTER(Daubery::LxHitScreenBase2D)
PLATFORM_REGISTER(Smearcore::LxConnector)
PLATFORM_REGISTER(Smearcore::LxPointConnector)

namespace Daubery {

void LxHitScreenBase2D::StoreStates() const {
    if (storeStates) The<LxStateManager>().PotentiallyStoreAllStates();
}

LxHitScreenBase2D::Query LxHitScreenBase2D::DoQuery(Vector2 screenPosition) const {
    Query query{.camera = LX::Common::LxHelper::GetCamera(_camera)};
    // PointOf yields no point for a query without a camera, which keeps PaintAt from reaching
    // RotationOf, where the camera is needed.
    if (!query.camera) return query;
    query.ray = query.camera->ScreenToRay(screenPosition);
    const std::vector<Hit> hits = The<Physics>().HitsUnder(query.ray, layers);
    if (!hits.empty()) query.hit = hits.front();
    return query;
}

std::optional<Vector3> LxHitScreenBase2D::PointOf(const Query& query) const {
    if (emit != EmitType::PointsIn3D || !query.camera) return std::nullopt;
    if (query.hit) return query.hit.point;
    const auto& [origin, direction] = query.ray;
    if (intercept == InterceptType::None || direction.z == 0) return std::nullopt;
    // Meets the plane z = 0: from z -10 with a direction z of 0.5 the factor is 20. A parallel ray
    // would divide by zero and was turned away above.
    return origin + direction * (-origin.z / direction.z);
}

void LxHitScreenBase2D::PaintAt(const Dab& dab, Joining joining) {
    const Query query = DoQuery(dab.screenPosition);
    const bool isJoined = joining == Joining::ByConnector;
    const std::optional<Vector3> point = PointOf(query);
    if (!point) {
        if (isJoined) connector.BreakHits(dab.owner);
        return;
    }
    const Stroke stroke{.preview = dab.preview,
                        .priority = priority,
                        .pressure = dab.pressure,
                        .rotation = RotationOf(query, dab.screenPositionOld)};
    if (isJoined)
        connector.SubmitPoint(Object(), stroke, *point, dab.owner);
    else
        connector.HitCache().InvokePoint(Object(), stroke, *point);
}

Quaternion LxHitScreenBase2D::RotationOf(const Query& query, Vector2 screenPositionOld) const {
    switch (rotateTo) {
        case RotationType::CameraUp:
            return query.camera->Place().Rotation();
        case RotationType::DrawAngle: {
            const Ray old = query.camera->ScreenToRay(screenPositionOld);
            // The cross product drops the part of this way that runs along the view. With parallel
            // rays towards +z and a finger going towards +x, up becomes +y; without movement the
            // product is zero and names no direction.
            const Vector3 way = old.origin + old.direction - query.ray.origin;
            return Quaternion::Looking({0, 0, -1}, Cross(way, query.ray.direction));
        }
        case RotationType::ThisRotation:
            return Place().Rotation();
        case RotationType::CustomRotation:
            return customTransform ? customTransform->Rotation() : Quaternion();
    }
    return {};
}

}  // namespace Daubery
