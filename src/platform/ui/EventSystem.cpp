/*
 * Turns samples of the pointer stream into events for components. Take opens a finger at its first
 * contact and hands it to Press, then to Move, and to Lift when contact ends. Press picks who gets
 * the press, the drag and the click, and the later steps build on that choice. PathTo finds what
 * lies under the finger, and Follow compares it with the finger's last path to tell who is left
 * and entered. Handlers run in the midst of these steps and may change the scene or end the
 * finger, so state is stored or copied before they are called.
 */
#include "platform/ui/EventSystem.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/drawing/Screen.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/EventTrigger.h"
#include "platform/ui/HitTest.h"

PLATFORM_REGISTER(platform::EventSystem)

namespace platform {

using Kind = PointerEventKind;
using Path = std::vector<Ref<SceneObject>>;

// Tells the component if it hears of such events; without an event it is only asked.
template <class Handler>
static bool TellAs(Component& component, PointerEvent* event, void (Handler::*step)(PointerEvent&),
                   const char* name) {
    auto* const handler = dynamic_cast<Handler*>(&component);
    if (!handler) return false;
    if (!event) return true;
    const auto call = [&] { (handler->*step)(*event); };
    if (auto* const behaviour = dynamic_cast<Behaviour*>(&component)) {
        behaviour->Tell(name, call);
        return true;
    }
    // An exception ends in the log, so the other components and the rest of the gesture still get
    // their turn.
    try {
        call();
    } catch (...) {
        Log::CurrentException(NameOf(&component) + "." + name);
    }
    return true;
}

// With a null event it only answers whether the component hears this kind. A trigger answers by
// its listeners, so one that nobody uses for a kind does not keep Nearest from going on to a
// parent.
static bool Tell(Component& component, Kind kind, PointerEvent* event) {
    if (auto* const trigger = dynamic_cast<EventTrigger*>(&component)) {
        if (!trigger->Hears(kind)) return false;
        if (event) trigger->Tell(kind, *event);
        return true;
    }
    switch (kind) {
        case Kind::Enter:
            return TellAs(component, event, &IPointerEnter::OnPointerEnter, "OnPointerEnter");
        case Kind::Move:
            return TellAs(component, event, &IPointerMove::OnPointerMove, "OnPointerMove");
        case Kind::Exit:
            return TellAs(component, event, &IPointerExit::OnPointerExit, "OnPointerExit");
        case Kind::Down:
            return TellAs(component, event, &IPointerDown::OnPointerDown, "OnPointerDown");
        case Kind::Up:
            return TellAs(component, event, &IPointerUp::OnPointerUp, "OnPointerUp");
        case Kind::Click:
            return TellAs(component, event, &IPointerClick::OnPointerClick, "OnPointerClick");
        case Kind::BeforeDrag:
            return TellAs(component, event, &IBeforeDrag::OnBeforeDrag, "OnBeforeDrag");
        case Kind::BeginDrag:
            return TellAs(component, event, &IBeginDrag::OnBeginDrag, "OnBeginDrag");
        case Kind::Drag:
            return TellAs(component, event, &IDrag::OnDrag, "OnDrag");
        case Kind::EndDrag:
            return TellAs(component, event, &IEndDrag::OnEndDrag, "OnEndDrag");
    }
    return false;
}

static void Tell(Ref<SceneObject> object, Kind kind, PointerEvent& event) {
    if (!object) return;
    // Loops over a copy, as a handler may add or remove components. Service is asked right before
    // each call, so a component that an earlier handler switched off is passed over.
    for (const auto& component : std::vector(object->Components()))
        if (component->IsInService()) Tell(*component, kind, &event);
}

static bool Hears(const SceneObject& object, Kind kind) {
    return std::ranges::any_of(object.Components(), [&](const auto& component) {
        return component->IsInService() && Tell(*component, kind, nullptr);
    });
}

// The path runs from the innermost object upwards, so a child that does not hear this kind leaves
// it to its closest ancestor that does. Each kind is searched on its own: a press can go to a
// button and the drag to the list around it.
static Ref<SceneObject> Nearest(const Path& path, Kind kind) {
    const auto found = std::ranges::find_if(
        path, [&](const Ref<SceneObject>& object) { return object && Hears(*object, kind); });
    return found == path.end() ? nullptr : *found;
}

// What lies under a point, UI before world, and all above it.
static Path PathTo(Vector2 screen) {
    const std::vector<Ref<SceneObject>> hits = The<HitTest>().At(screen);
    Ref<SceneObject> hit = hits.empty() ? nullptr : hits.front();
    const Ref<Camera> camera = Camera::Main();
    if (!hit && camera) hit = The<HitTest>().InWorld(camera->ScreenToWorld(screen).XY());
    Path path;
    for (SceneObject* object = hit.Get(); object; object = object->Parent()) path.emplace_back(object);
    return path;
}

// Whether what is dragged could go the way from the press to the finger. If no IDrag is found, as
// when only a trigger hears the drag, it counts as having room.
static bool HasRoom(const PointerEvent& event) {
    if (!event.dragged) return false;
    const Vector2 way = event.position - event.pressPosition;
    const std::vector<Ref<IDrag>> all = event.dragged->FindAll<IDrag>();
    return all.empty() ||
           std::ranges::any_of(all, [way](const Ref<IDrag>& drag) { return drag->HasRoom(way); });
}

float EventSystem::DragThreshold() { return 20 * The<Screen>().Scale(); }

void EventSystem::EnterService() { listening = The<PointerStream>().Told().Add(this, &EventSystem::Take); }

// Taking the fingers out of the member first leaves the list empty for whatever the handlers do.
// Broken means no click, but Up, EndDrag and Exit are still told.
void EventSystem::LeaveService() {
    listening.End();
    for (const auto& finger : std::exchange(fingers, {})) Lift(*finger, Outcome::Broken);
}

void EventSystem::Take(const PointerSample& sample) {
    auto place = std::ranges::find(fingers, sample.id, [](const auto& finger) { return finger->id; });
    const bool isNew = place == fingers.end();
    // A pointer that is unknown and touches nothing starts no finger.
    if (isNew && !sample.hasContact) return;
    if (isNew) place = fingers.insert(place, std::make_shared<Finger>());

    const std::shared_ptr<Finger> finger = *place;  // handlers may switch this component off
    PointerEvent& event = finger->event;
    finger->id = event.id = sample.id;
    // Must be worked out before the next line overwrites the finger's last position.
    event.delta = isNew ? Vector2() : sample.position - finger->position;
    event.position = finger->position = sample.position;
    if (isNew) return Press(*finger);
    if (sample.hasContact) return Move(*finger);
    // Removed before Lift calls handlers: place is still valid here, and a LeaveService caused by
    // a handler cannot lift this finger a second time.
    fingers.erase(place);
    Lift(*finger, The<PointerStream>().IsLosingFingers() ? Outcome::Broken : Outcome::Done);
}

void EventSystem::Press(Finger& finger) {
    PointerEvent& event = finger.event;
    Path path = PathTo(event.position);
    const Ref<Canvas> canvas = path.empty() ? nullptr : path.front()->FindAbove<Canvas>();
    event.pressPosition = event.position;
    // A canvas without a camera is an overlay, whose places in the world are pixels, so pressWorld
    // is then the position itself.
    event.pressCamera = canvas ? canvas->GetCamera() : Camera::Main();
    event.pressWorld = event.pressCamera ? event.pressCamera->ScreenToWorld(event.position) : event.position;
    // All three are chosen before the first handler runs, so what Enter or Down change in the
    // scene does not alter the choice.
    event.pressed = Nearest(path, Kind::Down);
    event.dragged = Nearest(path, Kind::Drag);
    finger.clickable = Nearest(path, Kind::Click);

    Follow(finger, std::move(path));
    Tell(event.pressed, Kind::Down, event);
    Tell(event.dragged, Kind::BeforeDrag, event);
}

void EventSystem::Move(Finger& finger) {
    PointerEvent& event = finger.event;
    // Keeps the farthest distance, so a finger that went 50 pixels away and came back still counts
    // as having gone 50.
    finger.reach = std::max(finger.reach, Distance(finger.position, event.pressPosition));
    Follow(finger, PathTo(finger.position));
    // Unlike a press, a move is told to everything on the path. The copy holds even if a handler
    // makes Follow replace finger.path.
    for (const Ref<SceneObject>& object : Path(finger.path)) Tell(object, Kind::Move, event);

    if (!event.dragged) return;
    if (!event.isDragging && finger.reach > DragThreshold()) {
        event.isDragging = true;
        // Noted before BeginDrag is told, so that whoever may hear the beginning is on the list
        // for the end, even if a handler switches it off.
        for (const auto& component : event.dragged->Components())
            if (component->IsInService()) finger.followers.emplace_back(component.get());
        Tell(event.dragged, Kind::BeginDrag, event);
    }
    // BeginDrag and the first Drag come from the same sample. The flag is read again because a
    // BeginDrag handler that switches this component off has already had the drag ended by Lift.
    if (event.isDragging) Tell(event.dragged, Kind::Drag, event);
}

void EventSystem::Lift(Finger& finger, Outcome outcome) {
    PointerEvent& event = finger.event;
    const Path path = PathTo(finger.position);
    Tell(event.pressed, Kind::Up, event);
    // The finger must end on the clickable object or on something below it, whose path then
    // contains it.
    const bool isOnIt = finger.clickable && std::ranges::find(path, finger.clickable) != path.end();
    const float mostSlip = 2.5f * DragThreshold();  // of a tap on a thing that scrolls
    // With a threshold of 20 pixels the limit is 50: a tap that slid 30 on a button in a list
    // still clicks, while one that slid 60 belongs to the list, if that has room to go that way.
    // An object that takes both drag and click is never refused for sliding.
    const bool isTaken = finger.reach > mostSlip && event.dragged != finger.clickable && HasRoom(event);
    event.isClick = outcome == Outcome::Done && isOnIt && !isTaken;
    if (event.isClick) Tell(finger.clickable, Kind::Click, event);
    for (const Ref<Component>& follower : finger.followers)
        if (follower) Tell(*follower, Kind::EndDrag, &event);
    event.isDragging = false;
    // An empty path makes everything the finger still lay on hear Exit.
    Follow(finger, {});
}

// Leaves what the finger no longer lies on, and enters what is new.
void EventSystem::Follow(Finger& finger, Path path) {
    // The new path is stored before anyone is told, and the loops use local copies. Going from
    // label, button, panel to icon, button, panel, the label hears Exit, then the icon Enter, and
    // the other two nothing.
    const Path before = std::exchange(finger.path, std::move(path)), now = finger.path;
    const auto holds = [](const Path& objects, const Ref<SceneObject>& object) {
        return std::ranges::find(objects, object) != objects.end();
    };
    for (const Ref<SceneObject>& object : before)
        if (object && !holds(now, object)) Tell(object, Kind::Exit, finger.event);
    for (const Ref<SceneObject>& object : now)
        if (!holds(before, object)) Tell(object, Kind::Enter, finger.event);
}

}  // namespace platform
