/*
 * Turns points that arrive at uneven distances into evenly spaced hits, with a link for each owner
 * that remembers how far its stroke is painted. SubmitPoint begins or continues a link, and
 * SubmitLastPoint goes on towards the same point when the hit limit left some of the way over.
 * Listeners to the hits may change the links, so what is needed is copied before a hit and the
 * link is looked up again after it.
 */
#include "colouring/painting/LxPointConnector.h"

#include "colouring/painting/LxPaintableManager.h"
#include "platform/base/Maths.h"

namespace Smearcore {

// Both callers make sure that hitSpacing is above 0. The limit is applied while the value is still
// a float, so a huge distance can't overflow the int. With a spacing of 2 and a limit of 30, a
// distance of 7 gives 3 steps.
int LxConnector::StepsIn(float distance) const {
    return int(std::min(std::floor(distance / hitSpacing), float(hitLimit)));
}

LxPointConnector::Link* LxPointConnector::Find(const Ref<Living>& owner) {
    const auto found = std::ranges::find(links, owner, &Link::Owner);
    return found == links.end() ? nullptr : &*found;
}

void LxPointConnector::SubmitPoint(const SceneObject& object, Stroke stroke, Vector3 position,
                                   const Ref<Living>& owner) {
    stroke.clip = clipConnected;
    const auto invokePoint = [&] { hitCache.InvokePoint(object, stroke, position); };
    if (!owner) return invokePoint();

    const Link now{owner, position, 0, position, stroke};
    const Link* const link = Find(owner);
    Vector3 reached = position;
    if (!link) {
        LxPaintableManager::SetLastPaintingObject(owner);
        links.push_back(now);
        invokePoint();
    } else {
        const Vector3 from = link->Position;
        LxPaintableManager::InvokeOnBeginPainting(owner);
        if (hitSpacing > 0 && !stroke.preview)
            reached = StepTowards(object, from, now);
        else if (connectHits)
            hitCache.InvokeLine(object, stroke, from, position);
        else
            invokePoint();
    }
    // Whoever heard of the hits may have ended the stroke.
    if (Link* const going = Find(owner)) {
        *going = now;
        // The remainder carries over: with a spacing of 2, a point 7 away leaves this at 6, and
        // the next point is measured from there.
        going->Position = reached;
    }
}

Vector3 LxPointConnector::StepTowards(const SceneObject& object, Vector3 from, const Link& last) {
    const int steps = StepsIn(Distance(from, last.LastPosition));
    for (int i = 0; i < steps; ++i) {
        const Vector3 next = MoveTowards(from, last.LastPosition, hitSpacing);
        if (connectHits)
            hitCache.InvokeLine(object, last.LastStroke, from, next);
        else
            hitCache.InvokePoint(object, last.LastStroke, next);
        from = next;
    }
    return from;
}

void LxPointConnector::SubmitLastPoint(const SceneObject& object, bool preview, const Ref<Living>& owner) {
    const Link* const link = Find(owner);
    if (!link || link->LastStroke.preview || preview || hitSpacing <= 0) return;
    const Link last = *link;
    const Vector3 reached = StepTowards(object, last.Position, last);
    // Age stays as it is, so catching up doesn't keep a paused stroke alive.
    if (Link* const going = Find(owner)) going->Position = reached;
}

void LxPointConnector::BreakHits(const Ref<Living>& owner) {
    std::erase_if(links, [&](const Link& link) { return link.Owner == owner; });
}

void LxPointConnector::Update() {
    for (Link& link : links) link.Age += The<Clock>().Delta();
    std::erase_if(links, [](const Link& link) { return link.Age > longestPause; });
}

}  // namespace Smearcore
