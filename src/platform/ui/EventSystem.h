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
    // How far a finger has to go before it drags, in pixels: 1/40 of the screen's height. The taps of
    // small children slide.
    static float DragThreshold();

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    // The mouse is a finger while its button is held.
    struct Finger {
        int32_t id = 0;
        PointerEvent event;
        Vector2 position;                    // where it is, whatever the listeners write into the event
        std::vector<Ref<SceneObject>> path;  // what it lies on, the innermost first
        float reach = 0;                     // pixels from the press to the farthest place
        Ref<SceneObject> clickable;
        std::vector<Ref<Component>> followers;  // of its drag; they hear its end, in service or not
    };
    enum class Outcome { Done, Broken };

    void Take(const PointerSample& sample);
    void Press(Finger& finger);
    void Move(Finger& finger);
    void Lift(Finger& finger, Outcome outcome);
    void Follow(Finger& finger, std::vector<Ref<SceneObject>> path);

    std::vector<std::shared_ptr<Finger>> fingers;
    Subscription listening;

    BOOST_DESCRIBE_CLASS(EventSystem, (Component), (), (), ())
};

}  // namespace platform
