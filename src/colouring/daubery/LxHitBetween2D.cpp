/*
 * Casts a ray from A through B and submits the first hit to the connector as a point of this
 * component's stroke. The hit also sets the fraction that ShowLine uses to end the line and place
 * the marker. A miss breaks the stroke and sets the fraction to 1, so that both reach B.
 */
#include "colouring/daubery/LxHitBetween2D.h"

#include "colouring/painting/LxCommon.h"
#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxHitBetween2D)

namespace Daubery {

void LxHitBetween2D::SubmitHit(bool preview) {
    if (!PointA() || !PointB()) return;
    const Vector3 from = PointA()->Position(), way = PointB()->Position() - from;
    const float length = way.Length();
    std::vector<Hit> hits;
    // Points that coincide give no direction and would make the divisions by length below fail, so
    // they count as a miss.
    if (length > 1e-5f) hits = The<Physics>().HitsAlong(from.XY(), way.XY().Normalised(), INFINITY, layers);
    if (hits.empty()) {
        connector.BreakHits(this);
        fraction = 1;
        return;
    }
    const Hit& hit = hits.front();
    fraction = (hit.distance + offset) / length;
    connector.SubmitPoint(Object(),
                          {.preview = preview,
                           .priority = priority,
                           .pressure = pressure,
                           .rotation = RotationOf(hit.normal, way / length)},
                          hit.point + hit.normal * offset, this);
}

Quaternion LxHitBetween2D::RotationOf(Vector3 hitNormal, Vector3 direction) const {
    // Only WorldUp and CameraUp use this direction; the other orientations take over a transform's
    // rotation whole.
    const Vector3 forward = normal == NormalType::HitNormal ? -hitNormal : direction;
    switch (orientation) {
        case OrientationType::WorldUp:
            return Quaternion::Looking(forward);
        case OrientationType::CameraUp:
            return Quaternion::Looking(forward, LxCommon::GetCameraUp(_camera));
        case OrientationType::ThisRotation:
            return Place().Rotation();
        case OrientationType::ThisLocalRotation:
            return Place().LocalRotation();
        case OrientationType::CustomRotation:
            return customTransform ? customTransform->Rotation() : Quaternion();
        case OrientationType::CustomLocalRotation:
            return customTransform ? customTransform->LocalRotation() : Quaternion();
    }
    return {};
}

void LxHitBetween2D::OnUpdate() {
    connector.Update();
    LxHitTimer::OnUpdate();
}

void LxHitBetween2D::ShowLine() {
    if (!PointA() || !PointB()) return;
    const Vector3 from = PointA()->Position();
    // The ray runs on behind B, so the fraction can pass 1: a hit at 6 with B at 4 and no offset
    // gives 1.5, and the line still ends at B.
    const Vector3 to = Lerp(from, PointB()->Position(), std::clamp(fraction, 0.0f, 1.0f));
    if (point) point->SetPosition(to);
    Show(from, to);
}

void LxHitBetween2D::OnDisable() {
    if (point && PointB()) point->SetPosition(PointB()->Position());
}

}  // namespace Daubery
