#pragma once

#include "colouring/painting/LxPointConnector.h"

namespace Smearcore {

// The same for whole lines that move through the world: what they sweep over is painted.
class LxLineConnector : public LxConnector {
public:
    void SubmitLine(const SceneObject& object, const Stroke& stroke, Vector3 position, Vector3 endPosition,
                    const Ref<Living>& owner);

    void BreakHits(const Ref<Living>& owner);
    void ResetConnections() { links.clear(); }
    void Update();

private:
    struct Link {
        Ref<Living> Owner;
        Vector3 Position;
        Vector3 EndPosition;
        float Age = 0;
        bool Preview = false;
    };
    std::vector<Link> links;

    BOOST_DESCRIBE_CLASS(LxLineConnector, (LxConnector), (), (), ())
};

}  // namespace Smearcore
