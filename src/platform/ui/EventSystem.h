#pragma once

#include <vector>

#include "platform/objects/Component.h"
#include "platform/pointer/PointerStream.h"
#include "platform/ui/PointerEvents.h"

namespace platform {

// Tells objects what fingers do to them, on all canvases and below them in the world. The app has one, on an
// object that is kept.
class EventSystem : public Component {
public:
    // A finger has to go this far before it drags: 1/80 of the screen's height, in pixels.
    static float DragThreshold();

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    struct Finger {
        PointerEvent event;
        std::vector<Ref<SceneObject>> under;  // what it lies on, the innermost first
        Ref<SceneObject> clickable;           // what a click would go to
    };

    void Take(const PointerSample& sample);
    void Press(Finger& finger);
    void Move(Finger& finger);
    void Release(Finger& finger);

    std::vector<Finger> fingers;
    Subscription listening;

    BOOST_DESCRIBE_CLASS(EventSystem, (Component), (), (), ())
};

}  // namespace platform
