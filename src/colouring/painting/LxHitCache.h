#pragma once

#include "colouring/painting/LxHit.h"
#include "platform/objects/SceneObject.h"

namespace Smearcore {

// The tools on an object and below it. It looks for them once; whoever changes them clears it.
class LxHitCache {
public:
    void InvokePoint(const SceneObject& object, bool preview, int priority, float pressure, Vector3 position,
                     const Quaternion& rotation, bool longPressed);
    void InvokeLine(const SceneObject& object, bool preview, int priority, float pressure, Vector3 position,
                    Vector3 endPosition, const Quaternion& rotation, bool clip, bool longPressed);
    void InvokeTriangle(const SceneObject& object, bool preview, int priority, float pressure,
                        Vector3 positionA, Vector3 positionB, Vector3 positionC, const Quaternion& rotation);
    void InvokeQuad(const SceneObject& object, bool preview, int priority, float pressure, Vector3 position,
                    Vector3 endPosition, Vector3 position2, Vector3 endPosition2, const Quaternion& rotation,
                    bool clip);
    void InvokeCoord(const SceneObject& object, bool preview, int priority, float pressure, const LxHit& hit,
                     const Quaternion& rotation);

    void Clear() { cached = false; }
    bool Cached() const { return cached; }

private:
    void Cache(const SceneObject& object);

    // One seed for all who hear of the hit.
    template <class Receiver, class Tell>
    void Invoke(const SceneObject& object, std::vector<Ref<Receiver>> LxHitCache::* receivers, Tell tell);

    bool cached = false;
    std::vector<Ref<IHitPoint>> points;
    std::vector<Ref<IHitLine>> lines;
    std::vector<Ref<IHitTriangle>> triangles;
    std::vector<Ref<IHitQuad>> quads;
    std::vector<Ref<IHitCoord>> coordinates;
};

}  // namespace Smearcore
