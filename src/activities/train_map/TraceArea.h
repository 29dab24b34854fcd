#pragma once

#include "activities/train_map/TrainPointOfInterest.h"
#include "engines/tracing/PathTracer.h"

namespace Varrow::Tindle::Tracing::Train {

// A map for the train: its tracks are the strokes, and a landmark stands at the end of each.
class TraceArea : public Fenn::TraceCore::TracePaths {
public:
    std::string GetShapeIdentity() const override { return Id; }

    // The train has arrived at the end of a track; -1 is the start of the first one.
    void ReachPointOfInterest(int index);
    Listeners<int> OnPointReached() { return Listeners(pointReached); }

    const Ref<Transform>& LastPointPosition() const { return lastPointPosition; }

    std::string Id;

private:
    std::vector<Ref<TrainPointOfInterest>> trainPointOfInterests;
    Ref<Transform> lastPointPosition;  // where the train stops in the end
    Signal<int> pointReached;

    BOOST_DESCRIBE_CLASS(TraceArea, (TracePaths), (Id), (), (trainPointOfInterests, lastPointPosition))
};

}  // namespace Varrow::Tindle::Tracing::Train
