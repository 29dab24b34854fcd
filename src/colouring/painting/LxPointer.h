#pragma once

#include "colouring/painting/LxInputManager.h"

namespace Smearcore {

using LX::Common::LxInputManager;

// Turns what the fingers on its object do into hits.
class LxHitPointers : public Behaviour {
public:
    using Finger = std::shared_ptr<LxInputManager::Finger>;

    LayerMask GuiLayers() const { return guiLayers; }

    virtual void BreakFinger(const Finger&) {}                                  // it was dropped
    virtual void HandleFingerUpdate(const Finger& finger, bool down, bool up);  // in its first and last frame
    virtual void HandleFingerUp(const Finger&) {}

private:
    LayerMask guiLayers = LayerMask::Only(5);  // whose elements keep fingers from painting

    BOOST_DESCRIBE_CLASS(LxHitPointers, (Behaviour), (), (), (guiLayers))
};

// Brings fingers to the hit source on its object. They follow smoothly, and ignore the smallest moves.
class LxPointer : public Behaviour {
public:
    static float MinMovementThreshold();  // pixels

    void OnEnable() override;
    void OnDisable() override;

protected:
    static constexpr int hoverFinger = -1, paintFinger = 1;

    // True when it has just come.
    bool GetFinger(int index, Vector2 position, float pressure, bool set, LxHitPointers::Finger& finger);
    bool TryNullFinger(int index);  // false when there is none

    // Reports it to the hit source.
    void Tell(const LxHitPointers::Finger& finger, bool down, bool up);

private:
    void StepFinger(LxInputManager::Finger& finger, Vector2 screenPosition, float pressure, bool set) const;

    Ref<LxHitPointers> cachedHitPointers;
    std::vector<LxHitPointers::Finger> fingers;

    BOOST_DESCRIBE_CLASS(LxPointer, (Behaviour), (), (), ())
};

class LxPointerTouch : public LxPointer {
public:
    void OnUpdate() override;

private:
    float offset = 0;  // pixels above the finger

    BOOST_DESCRIBE_CLASS(LxPointerTouch, (LxPointer), (), (), (offset))
};

class LxPointerMouse : public LxPointer {
public:
    bool TryAddKey(const std::string& key);  // false when it is there already
    void OnUpdate() override;
    void OnDisable() override;

private:
    bool preview = false;           // shows where it would paint
    std::vector<std::string> keys;  // while one of them is held, it paints: "Mouse0"
    bool oldHeld = false;

    BOOST_DESCRIBE_CLASS(LxPointerMouse, (LxPointer), (), (), (preview, keys))
};

// There is never a pen.
class LxPointerPen : public LxPointer {
    bool preview = false;
    float offset = 0;

    BOOST_DESCRIBE_CLASS(LxPointerPen, (LxPointer), (), (), (preview, offset))
};

}  // namespace Smearcore
