/*
 * Passes a hit on to the tools on an object and below it. The public calls only choose a list and
 * a handler; Invoke fills the lists on first use, draws a seed and calls the receivers in turn.
 * The lists stay until Clear, even if another object is passed in, so one cache should serve one
 * object.
 */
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

// Place is deduced from the handler alone, thanks to type_identity_t. For a coordinate hit the
// handler says const LxHit& where the argument would say LxHit, and the two deductions would
// clash.
template <class Receiver, class... Place>
void LxHitCache::Invoke(const SceneObject& object, std::vector<Ref<Receiver>> LxHitCache::* receivers,
                        void (Receiver::*handle)(const Stroke&, Place...), Stroke stroke,
                        const std::type_identity_t<Place>&... place) {
    if (!cached) Cache(object);
    // The stroke came by value, so the caller's seed stays untouched.
    stroke.seed = The<Random>().Whole(INT32_MIN, INT32_MAX);
    const std::vector<Ref<Receiver>>& all = this->*receivers;
    // An index stays usable if a handler clears the cache and invokes again, which refills this
    // same list. Receivers whose reference gives null are skipped.
    for (size_t i = 0; i < all.size(); ++i)
        if (Receiver* const receiver = all[i].Get()) (receiver->*handle)(stroke, place...);
}

void LxHitCache::InvokePoint(const SceneObject& object, const Stroke& stroke, Vector3 position) {
    Invoke(object, &LxHitCache::points, &IHitPoint::HandleHitPoint, stroke, position);
}

void LxHitCache::InvokeLine(const SceneObject& object, const Stroke& stroke, Vector3 position,
                            Vector3 endPosition) {
    Invoke(object, &LxHitCache::lines, &IHitLine::HandleHitLine, stroke, position, endPosition);
}

void LxHitCache::InvokeTriangle(const SceneObject& object, const Stroke& stroke, Vector3 positionA,
                                Vector3 positionB, Vector3 positionC) {
    Invoke(object, &LxHitCache::triangles, &IHitTriangle::HandleHitTriangle, stroke, positionA, positionB,
           positionC);
}

void LxHitCache::InvokeQuad(const SceneObject& object, const Stroke& stroke, Vector3 position,
                            Vector3 endPosition, Vector3 position2, Vector3 endPosition2) {
    Invoke(object, &LxHitCache::quads, &IHitQuad::HandleHitQuad, stroke, position, endPosition, position2,
           endPosition2);
}

void LxHitCache::InvokeCoord(const SceneObject& object, const Stroke& stroke, const LxHit& hit) {
    Invoke(object, &LxHitCache::coordinates, &IHitCoord::HandleHitCoord, stroke, hit);
}

}  // namespace Smearcore
