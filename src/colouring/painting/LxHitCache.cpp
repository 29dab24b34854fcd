#include "colouring/painting/LxHitCache.h"

#include "platform/runtime/Random.h"

namespace Smearcore {

void LxHitCache::Cache(const SceneObject& object) {
    cached = true;
    points = object.FindAllBelow<IHitPoint>();
    lines = object.FindAllBelow<IHitLine>();
    triangles = object.FindAllBelow<IHitTriangle>();
    quads = object.FindAllBelow<IHitQuad>();
    coordinates = object.FindAllBelow<IHitCoord>();
}

template <class Receiver, class Tell>
void LxHitCache::Invoke(const SceneObject& object, std::vector<Ref<Receiver>> LxHitCache::* receivers,
                        Tell tell) {
    if (!cached) Cache(object);
    const int seed = The<Random>().Whole(INT32_MIN, INT32_MAX);
    const std::vector<Ref<Receiver>>& all = this->*receivers;
    for (size_t i = 0; i < all.size(); ++i)
        if (Receiver* const receiver = all[i].Get()) tell(*receiver, seed);
}

void LxHitCache::InvokePoint(const SceneObject& object, bool preview, int priority, float pressure,
                             Vector3 position, const Quaternion& rotation, bool longPressed) {
    Invoke(object, &LxHitCache::points, [&](IHitPoint& receiver, int seed) {
        receiver.HandleHitPoint(preview, priority, pressure, seed, position, rotation, longPressed);
    });
}

void LxHitCache::InvokeLine(const SceneObject& object, bool preview, int priority, float pressure,
                            Vector3 position, Vector3 endPosition, const Quaternion& rotation, bool clip,
                            bool longPressed) {
    Invoke(object, &LxHitCache::lines, [&](IHitLine& receiver, int seed) {
        receiver.HandleHitLine(preview, priority, pressure, seed, position, endPosition, rotation, clip,
                               longPressed);
    });
}

void LxHitCache::InvokeTriangle(const SceneObject& object, bool preview, int priority, float pressure,
                                Vector3 positionA, Vector3 positionB, Vector3 positionC,
                                const Quaternion& rotation) {
    Invoke(object, &LxHitCache::triangles, [&](IHitTriangle& receiver, int seed) {
        receiver.HandleHitTriangle(preview, priority, pressure, seed, positionA, positionB, positionC,
                                   rotation);
    });
}

void LxHitCache::InvokeQuad(const SceneObject& object, bool preview, int priority, float pressure,
                            Vector3 position, Vector3 endPosition, Vector3 position2, Vector3 endPosition2,
                            const Quaternion& rotation, bool clip) {
    Invoke(object, &LxHitCache::quads, [&](IHitQuad& receiver, int seed) {
        receiver.HandleHitQuad(preview, priority, pressure, seed, position, endPosition, position2,
                               endPosition2, rotation, clip);
    });
}

void LxHitCache::InvokeCoord(const SceneObject& object, bool preview, int priority, float pressure,
                             const LxHit& hit, const Quaternion& rotation) {
    Invoke(object, &LxHitCache::coordinates, [&](IHitCoord& receiver, int seed) {
        receiver.HandleHitCoord(preview, priority, pressure, seed, hit, rotation);
    });
}

}  // namespace Smearcore
