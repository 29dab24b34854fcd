#pragma once

#include "colouring/daubery/LxHitScreenBase2D.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Daubery {

// Free strokes. One that begins on the UI or beside the painting area never paints, wherever its finger goes;
// one that began well may leave the area and come back.
class LxHitScreen2D : public LxHitScreenBase2D {
public:
    enum class FrequencyType {
        PixelInterval,
        ScaledPixelInterval,
        TimeInterval,
        OnceOnRelease,
        OnceOnPress,
        OnceEveryFrame
    };
    BOOST_DESCRIBE_NESTED_ENUM(FrequencyType, PixelInterval, ScaledPixelInterval, TimeInterval, OnceOnRelease,
                               OnceOnPress, OnceEveryFrame)

    // One finger's stroke.
    struct Link : LxInputManager::Link {
        enum : int { Unset, Placed, MovedOnce };

        void Clear() override;
        void Move(Vector2 screenNew);

        float Age = 0;  // seconds since it last painted, with `TimeInterval`
        int State = Unset;
        float Distance = 0;            // pixels that are owed to the next point
        Vector2 ScreenOld;             // trails the finger
        std::vector<Vector2> History;  // all points of the stroke, in pixels
    };

    // True when a stroke begins to paint, false when its finger is lifted.
    Listeners<bool> OnFingerDown() { return onFingerDown.Raised(); }
    Listeners<bool> OnButtonLongPressed() { return Listeners(onButtonLongPressed); }

    void SetPaintingAreaInstance(Ref<SpriteRenderer> area) { _paintableArea = std::move(area); }
    bool IsOverPaintingArea(Vector2 screenPoint) const;

    void HandleFingerUpdate(const Finger& finger, bool down, bool up) override;
    void HandleFingerUp(const Finger& finger) override;
    void BreakFinger(const Finger& finger) override;

    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void OnFingerUp(Link&) { TellEnd(); }

private:
    void Paint(const std::shared_ptr<Link>& link, bool down, bool up);
    void RecordAndPaintAt(const std::shared_ptr<Link>& link, Vector2 screenNew, Vector2 screenOld,
                          bool preview = false, std::optional<float> pressure = {});
    void PaintSmooth(const std::shared_ptr<Link>& link, bool down, float spacing);
    void PaintEveryInterval(const std::shared_ptr<Link>& link, bool down);
    void TellStart();
    void TellEnd();
    void Forget(const Finger& finger);

    FrequencyType frequency = FrequencyType::OnceEveryFrame;
    float interval = 10;                  // pixels, or seconds
    float _onePointRadiusThreshold = 20;  // these two are only kept
    float _longPressDuration = 0.7f;
    Ref<SpriteRenderer> _paintableArea;  // strokes begin here; none: nowhere
    SceneEvent<bool> onFingerDown;

    std::vector<std::shared_ptr<Link>> links;
    bool _fingerEventSent = false;  // a start was told, and no end yet
    Signal<bool> onButtonLongPressed;

    BOOST_DESCRIBE_CLASS(LxHitScreen2D, (LxHitScreenBase2D), (SetPaintingAreaInstance), (),
                         (frequency, interval, _onePointRadiusThreshold, _longPressDuration, _paintableArea,
                          onFingerDown))
};

}  // namespace Daubery
