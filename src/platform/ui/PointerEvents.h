#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Vectors.h"
#include "platform/drawing/Camera.h"
#include "platform/objects/SceneObject.h"

namespace platform {

// What a finger does to an object. The same one goes to all who hear of it, one after the other; what one of
// them writes, the next ones read.
struct PointerEvent {
    int32_t id = 0;    // of the finger; 0 for the mouse
    Vector2 position;  // pixels of the screen
    Vector2 delta;     // since the finger's last event
    Vector2 pressPosition;
    Ref<Camera> pressCamera;  // that shows what was pressed; none below an overlay canvas
    Vector3 pressWorld;       // the point that was pressed, in the world
    bool isDragging = false;
    bool isClick = false;      // at its end, also of a drag: a tap that slipped flings nothing
    Ref<SceneObject> pressed;  // what took the press
    Ref<SceneObject> dragged;  // what takes the drag, if there is one
};

enum class PointerEventKind { Enter, Move, Exit, Down, Up, Click, BeforeDrag, BeginDrag, Drag, EndDrag };
BOOST_DESCRIBE_ENUM(PointerEventKind, Enter, Move, Exit, Down, Up, Click, BeforeDrag, BeginDrag, Drag,
                    EndDrag)

// What components implement to hear of fingers. Each component of the object that is told gets it, in their
// order; those that are switched off do not.

struct IPointerDown {
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
};

// Told to the object that took the press, wherever the finger is lifted.
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};

// Pressed and lifted on the object, and no other one that has room has taken a drag.
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

// A finger, or the mouse while its button is held, comes to lie on the object or something below it.
struct IPointerEnter {
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct IPointerMove {
    virtual ~IPointerMove() = default;
    virtual void OnPointerMove(PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(PointerEvent& event) = 0;
};

// A drag belongs to the nearest object above the press that implements `IDrag`. That object hears of the
// press, too, before it is known whether there will be a drag.
struct IBeforeDrag {
    virtual ~IBeforeDrag() = default;
    virtual void OnBeforeDrag(PointerEvent& event) = 0;
};
struct IBeginDrag {
    virtual ~IBeginDrag() = default;
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct IDrag {
    virtual ~IDrag() = default;
    virtual void OnDrag(PointerEvent& event) = 0;

    // Without room on its way, a drag is no more than a click that slips.
    virtual bool HasRoom(Vector2) const { return true; }
};
struct IEndDrag {
    virtual ~IEndDrag() = default;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};

}  // namespace platform
