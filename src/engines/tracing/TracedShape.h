#pragma once

#include "engines/tracing/PathData.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Tindle::Tracing {

// Something to trace, stroke by stroke: the curves on its object and below. It goes through them like a
// finger, from before the first one on.
class TracedShape : public Behaviour {
public:
    using Path = std::shared_ptr<const PathData>;

    virtual std::string GetShapeIdentity() const = 0;
    virtual void Show();
    virtual void Hide();
    virtual void RevealPayoff() {}
    virtual void PathCompleted() {}

    void EnableOutline(bool enable);

    bool HasPaths() { return !Paths().empty(); }
    bool MoveToNextPath();
    Path GetNextPath();
    Path GetCurrentPath();  // none before the first and behind the last
    bool IsLastPath() { return CurrentPathIndex + 1 == int(Paths().size()); }
    void ResetEnumerator() { CurrentPathIndex = -1; }

    int32_t CurrentPathIndex = -1;

protected:
    virtual std::vector<Pose> PosesOn(const CurvePath& curve) const {
        return CalculatePoses(curve, sampleFactor);
    }
    float sampleFactor = 2.5f;  // dots for each unit of a stroke

private:
    // Made when somebody first asks, as a shape may be asked before it has woken.
    const std::vector<Path>& Paths();

    Ref<SpriteRenderer> outline;
    std::optional<std::vector<Path>> paths;

    BOOST_DESCRIBE_CLASS(TracedShape, (Behaviour), (Show, Hide, RevealPayoff, EnableOutline), (sampleFactor),
                         (outline))
};

}  // namespace Tindle::Tracing
