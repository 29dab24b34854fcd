/*
 * Turns the line that an owner submits time after time into line or quad hits on the hit cache.
 * Each owner has one link, which holds where its line was last, so that SubmitLine can go on from
 * there. BreakHits and Update take links away, after which the owner's next line starts afresh.
 */
#include "colouring/painting/LxLineConnector.h"

#include "platform/base/Maths.h"

namespace Smearcore {

void LxLineConnector::SubmitLine(const SceneObject& object, const Stroke& stroke, Vector3 position,
                                 Vector3 endPosition, const Ref<Living>& owner) {
    const auto invokeLine = [&](Vector3 from, Vector3 to) { hitCache.InvokeLine(object, stroke, from, to); };
    const auto invokeQuad = [&](const Link& before, Vector3 from, Vector3 to) {
        Stroke joined = stroke;
        joined.clip = clipConnected;
        hitCache.InvokeQuad(object, joined, before.Position, before.EndPosition, from, to);
    };
    if (!owner) return invokeLine(position, endPosition);

    Link now{owner, position, endPosition, 0, stroke.preview};
    const auto link = std::ranges::find(links, owner, &Link::Owner);
    const bool isNew = link == links.end();
    Link before = isNew ? now : *link;
    if (isNew) links.push_back(now);

    // A first line has nothing to join, and a preview is not joined to paint.
    if (isNew || before.Preview != stroke.preview) {
        invokeLine(position, endPosition);
    } else if (hitSpacing <= 0) {
        connectHits ? invokeQuad(before, position, endPosition) : invokeLine(position, endPosition);
    } else {
        const float way = Distance(before.Position, position);
        const float endWay = Distance(before.EndPosition, endPosition);
        // The longer way sets the count. With a spacing of 2, ways of 10 and 5 give a share of
        // 0.2, so the ends go 2 and 1 per step.
        const int steps = std::max(StepsIn(way), StepsIn(endWay));

        // The end with the shorter way takes shorter steps, so that both go on together.
        const float share = hitSpacing / std::max({way, endWay, hitSpacing});
        for (int i = 0; i < steps; ++i) {
            const Link last = before;
            before.Position = MoveTowards(last.Position, position, way * share);
            before.EndPosition = MoveTowards(last.EndPosition, endPosition, endWay * share);
            connectHits ? invokeQuad(last, before.Position, before.EndPosition)
                        : invokeLine(before.Position, before.EndPosition);
        }
        // The link stays at the last step, not at the submitted place, so a rest too short for a
        // step counts towards the next hit.
        now = before;
        now.Age = 0;
    }
    // Sought again, because push_back may have moved the list and a link broken during the hits
    // has to stay broken.
    const auto going = std::ranges::find(links, owner, &Link::Owner);
    if (going != links.end()) *going = now;
}

void LxLineConnector::BreakHits(const Ref<Living>& owner) {
    std::erase_if(links, [&](const Link& link) { return link.Owner == owner; });
}

void LxLineConnector::Update() {
    for (Link& link : links) link.Age += The<Clock>().Delta();
    std::erase_if(links, [](const Link& link) { return link.Age > longestPause; });
}

}  // namespace Smearcore
