#pragma once

#include "colouring/painting/LxHit.h"
#include "platform/objects/SceneObject.h"

namespace Smearcore {

// The tools on an object and below it. It looks for them once; whoever changes them clears it.
class LxHitCache {
public:
    void InvokePoint(const SceneObject& object, const Stroke& stroke, Vector3 position);
    void InvokeLine(const SceneObject& object, const Stroke& stroke, Vector3 position, Vector3 endPosition);
    void InvokeTriangle(const SceneObject& object, const Stroke& stroke, Vector3 positionA, Vector3 positionB,
                        Vector3 positionC);
    void InvokeQuad(const SceneObject& object, const Stroke& stroke, Vector3 position, Vector3 endPosition,
                    Vector3 position2, Vector3 endPosition2);
    void InvokeCoord(const SceneObject& object, const Stroke& stroke, const LxHit& hit);

    void Clear() { cached = false; }
    bool Cached() const { return cached; }

private:
    void Cache(const SceneObject& object);

    // One seed for all who hear of the hit.
    template <class Receiver, class... Place>
    void Invoke(const SceneObject& object, std::vector<Ref<Receiver>> LxHitCache::* receivers,
                void (Receiver::*handle)(const Stroke&, Place...), Stroke stroke,
                const std::type_identity_t<Place>&... place);

    bool cached = false;
    std::vector<Ref<IHitPoint>> points;
    std::vector<Ref<IHitLine>> lines;
    std::vector<Ref<IHitTriangle>> triangles;
    std::vector<Ref<IHitQuad>> quads;
    std::vector<Ref<IHitCoord>> coordinates;
};

}  // namespace Smearcore
