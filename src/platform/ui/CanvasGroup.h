#pragma once

#include "platform/objects/Component.h"

namespace platform {

// Rules for everything on its object and below it, together with the groups above.
class CanvasGroup : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha) { alpha = newAlpha; }
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool on) { interactable = on; }
    bool BlocksPointer() const { return blocksPointer; }
    void SetBlocksPointer(bool on) { blocksPointer = on; }

private:
    float alpha = 1;            // 0 to 1
    bool interactable = true;   // buttons can be clicked
    bool blocksPointer = true;  // else touches go through to what lies behind

    BOOST_DESCRIBE_CLASS(CanvasGroup, (Component), (SetAlpha, SetInteractable, SetBlocksPointer), (),
                         (alpha, interactable, blocksPointer))
};

// Nothing below it shows or is touched outside of its rectangle.
class Clip : public Component {
private:
    BOOST_DESCRIBE_CLASS(Clip, (Component), (), (), ())
};

}  // namespace platform
