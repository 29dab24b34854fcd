/*
 * Couples a timer to a line connector: the base decides when a hit is due, and the class turns its
 * two places into a line for the connector. Connections are reset at each enabling.
 */
#pragma once

#include "colouring/daubery/LxHitTimer.h"
#include "colouring/painting/LxLineConnector.h"

namespace Daubery {

using namespace Smearcore;

// Paints all that lies between A and B.
class LxHitThrough2D : public LxHitTimer {
public:
    enum class OrientationType { WorldUp, CameraUp };
    BOOST_DESCRIBE_NESTED_ENUM(OrientationType, WorldUp, CameraUp)

    void SubmitHit(bool preview) override;

    LxLineConnector& Connector() { return connector; }
    void ClearHitCache() { connector.ClearHitCache(); }
    void ResetConnections() { connector.ResetConnections(); }

    void OnEnable() override { ResetConnections(); }
    void OnUpdate() override;

private:
    void ShowLine() override;

    // Settles only which way is up while the hit looks along the line; the direction itself comes
    // from A and B.
    OrientationType orientation = OrientationType::WorldUp;
    LxLineConnector connector;

    BOOST_DESCRIBE_CLASS(LxHitThrough2D, (LxHitTimer), (ClearHitCache, ResetConnections), (),
                         (orientation, connector))
};

}  // namespace Daubery
