#pragma once

#include "colouring/painting/LxHitCache.h"

namespace Smearcore {

// What both connectors are set up with.
class LxConnector {
public:
    float HitSpacing() const { return hitSpacing; }
    void SetHitSpacing(float spacing) { hitSpacing = spacing; }
    int HitLimit() const { return hitLimit; }
    void SetHitLimit(int limit) { hitLimit = limit; }
    bool ConnectHits() const { return connectHits; }
    void SetConnectHits(bool connected) { connectHits = connected; }
    bool ClipConnected() const { return clipConnected; }
    void SetClipConnected(bool clipped) { clipConnected = clipped; }

    LxHitCache& HitCache() { return hitCache; }
    void ClearHitCache() { hitCache.Clear(); }

protected:
    LxConnector() = default;
    LxConnector(const LxConnector&) = delete;  // a copied tool has strokes of its own
    LxConnector& operator=(const LxConnector&) = delete;

    static constexpr float longestPause = 1;  // seconds; whoever pauses longer begins a new stroke

    // Whole spacings in a distance that are made up for now.
    int StepsIn(float distance) const;

    float hitSpacing = 0;        // units between two hits; 0: where the points are
    int hitLimit = 30;           // hits for one point at most
    bool connectHits = false;    // paints lines from hit to hit
    bool clipConnected = false;  // and their joints only once
    LxHitCache hitCache;

    BOOST_DESCRIBE_CLASS(LxConnector, (), (), (hitSpacing, hitLimit, connectHits, clipConnected), ())
};

// Makes even strokes of points that come as they please. Each finger, or whoever else paints, has its own.
class LxPointConnector : public LxConnector {
public:
    void SubmitPoint(const SceneObject& object, Stroke stroke, Vector3 position, const Ref<Living>& owner);

    // What is still owed to the last point.
    void SubmitLastPoint(const SceneObject& object, bool preview, const Ref<Living>& owner);

    void BreakHits(const Ref<Living>& owner);  // its next point begins a new stroke
    void ResetConnections() { links.clear(); }
    void Update();  // once a frame

private:
    struct Link {
        Ref<Living> Owner;
        Vector3 Position;  // up to where the stroke is painted
        float Age = 0;     // seconds since its last point
        Vector3 LastPosition;
        Stroke LastStroke;
    };
    Link* Find(const Ref<Living>& owner);

    // The stroke from its last hit towards a point; gives the place that it has come to.
    Vector3 StepTowards(const SceneObject& object, Vector3 from, const Link& last);

    std::vector<Link> links;

    BOOST_DESCRIBE_CLASS(LxPointConnector, (LxConnector), (), (), ())
};

}  // namespace Smearcore
