/*
 * Hands the line from A to B to the connector whenever the timer base asks for a hit, with a
 * rotation that looks from A to B. In each frame the connector is updated first, before the timer
 * may give it a new line.
 */
#include "colouring/daubery/LxHitThrough2D.h"

#include "colouring/painting/LxCommon.h"

PLATFORM_REGISTER(Daubery::LxHitThrough2D)
PLATFORM_REGISTER(Smearcore::LxLineConnector)

namespace Daubery {

void LxHitThrough2D::SubmitHit(bool preview) {
    // Both ends are needed: with one missing there is no hit, and no preview either.
    if (!PointA() || !PointB()) return;
    const Vector3 from = PointA()->Position(), to = PointB()->Position();
    const Vector3 up =
        orientation == OrientationType::CameraUp ? LxCommon::GetCameraUp(_camera) : Vector3(0, 1, 0);
    connector.SubmitLine(Object(),
                         {.preview = preview,
                          .priority = priority,
                          .pressure = pressure,
                          .rotation = Quaternion::Looking(to - from, up)},
                         from, to, this);
}

void LxHitThrough2D::OnUpdate() {
    connector.Update();
    LxHitTimer::OnUpdate();
}

void LxHitThrough2D::ShowLine() {
    if (PointA() && PointB()) Show(PointA()->Position(), PointB()->Position());
}

}  // namespace Daubery
