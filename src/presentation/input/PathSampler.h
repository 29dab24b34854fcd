#pragma once

#include "presentation/input/GestureReader.h"

namespace Fenn::Input {

// Turns a drag into points close to each other, however fast the finger is.
class PathSampler : public Behaviour {
public:
    Listeners<Vector2> OnSampledPoint() { return Listeners(sampledPoint); }
    Listeners<> OnDragEnded() { return Listeners(dragEnded); }

    // The rest of a running drag is left out.
    void ResetSampler();

protected:
    PathSampler() = default;

    void HandlePressed(const Gestures::SwipeInput& swipe);
    void HandleDragged(const Gestures::SwipeInput& swipe);
    void HandleReleased(const Gestures::SwipeInput& swipe);

    virtual bool CanFollowTo(Vector2) const { return true; }

    float samplingInterval = 0.5f;  // pixels between two points at most
    Vector2 previousDragPosition;   // the last point told
    bool isDragging = false;

private:
    void End();

    Signal<Vector2> sampledPoint;
    Signal<> dragEnded;

    BOOST_DESCRIBE_CLASS(PathSampler, (Behaviour), (ResetSampler), (samplingInterval), ())
};

}  // namespace Fenn::Input
