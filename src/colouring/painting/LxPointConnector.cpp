#include "colouring/painting/LxPointConnector.h"

#include "colouring/painting/LxPaintableManager.h"
#include "platform/base/Maths.h"

namespace Smearcore {

int LxConnector::StepsIn(float distance) const {
    return int(std::min(std::floor(distance / hitSpacing), float(hitLimit)));
}

LxPointConnector::Link* LxPointConnector::Find(const Ref<Living>& owner) {
    const auto found = std::ranges::find(links, owner, &Link::Owner);
    return found == links.end() ? nullptr : &*found;
}

void LxPointConnector::SubmitPoint(const SceneObject& object, bool preview, int priority, float pressure,
                                   Vector3 position, const Quaternion& rotation, const Ref<Living>& owner,
                                   bool longPressed) {
    const auto invokePoint = [&] {
        hitCache.InvokePoint(object, preview, priority, pressure, position, rotation, longPressed);
    };
    if (!owner) return invokePoint();

    const Link now{owner, position, 0, preview, position, pressure, priority, rotation};
    const Link* const link = Find(owner);
    Vector3 reached = position;
    if (!link) {
        LxPaintableManager::SetLastPaintingObject(owner);
        links.push_back(now);
        invokePoint();
    } else {
        const Vector3 from = link->Position;
        LxPaintableManager::InvokeOnBeginPainting(owner);
        if (hitSpacing > 0 && !preview)
            reached = StepTowards(object, from, now, longPressed);
        else if (connectHits)
            hitCache.InvokeLine(object, preview, priority, pressure, from, position, rotation, clipConnected,
                                longPressed);
        else
            invokePoint();
    }
    // Whoever heard of the hits may have ended the stroke.
    if (Link* const going = Find(owner)) {
        *going = now;
        going->Position = reached;
    }
}

Vector3 LxPointConnector::StepTowards(const SceneObject& object, Vector3 from, const Link& last,
                                      bool longPressed) {
    const int steps = StepsIn(Distance(from, last.LastPosition));
    for (int i = 0; i < steps; ++i) {
        const Vector3 next = MoveTowards(from, last.LastPosition, hitSpacing);
        if (connectHits)
            hitCache.InvokeLine(object, false, last.LastPriority, last.LastPressure, from, next,
                                last.LastRotation, clipConnected, longPressed);
        else
            hitCache.InvokePoint(object, false, last.LastPriority, last.LastPressure, next, last.LastRotation,
                                 longPressed);
        from = next;
    }
    return from;
}

void LxPointConnector::SubmitLastPoint(const SceneObject& object, bool preview, const Ref<Living>& owner) {
    const Link* const link = Find(owner);
    if (!link || link->Preview || preview || hitSpacing <= 0) return;
    const Link last = *link;
    const Vector3 reached = StepTowards(object, last.Position, last, false);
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
