/*
 * Turns window events into samples, told to the enabled readers and then to the listeners of Told.
 * Moves are only noted and go out once a frame through TellMoves, unless a press or release of the
 * same finger sends them earlier; changes of contact go out at once through SetContact. A finger
 * is in touches from its press until Tell sends its release. Whoever hears a sample may switch
 * readers or end them, so readers are gathered in a list of their own before each round.
 */
#include "platform/pointer/PointerStream.h"

#include <algorithm>
#include <cmath>

#include <SDL.h>

#include "platform/drawing/Screen.h"
#include "platform/runtime/Runtime.h"
#include "platform/window/Window.h"

namespace platform {

// The stream holds the ear weakly: when the reader ends, its ear expires and OpenEars sweeps it
// out.
PointerReader::PointerReader() { The<PointerStream>().ears.push_back(ear); }

void PointerReader::SetEnabled(bool enabled) {
    if (enabled == ear->isEnabled) return;
    ear->isEnabled = enabled;
    const std::shared_ptr<Ear> kept = ear;  // who hears of it may end this reader
    // These are copies, so turning them into releases changes only what this reader hears, not the
    // stream's own state.
    for (PointerSample& contact : The<PointerStream>().Contacts()) {
        contact.hasContact = enabled;
        kept->sampled.Raise(contact);
    }
}

// Pixels are numbered as the system does it, from the upper left one; a pixel's place is its lower left
// corner.
static Vector2 OnScreen(float column, float row) {
    // Rows count downwards, so the lower edge of row 0 lies at 1.
    return The<Window>().ToPicture({column, row + 1}, The<Screen>().Size());
}

PointerStream::PointerStream() {
    The<Window>().Received().Add([this](const SDL_Event& event) { Take(event); });
    The<Phases>().At(Phase::Events).Add([this] { TellMoves(); });  // when the window has handed on all events
    const auto releaseAll = [this](bool isAway) {
        if (isAway) ReleaseAll();
    };
    The<Notices>().FocusChanged().Add([=](bool focused) { releaseAll(!focused); });
    The<Notices>().PauseChanged().Add([=](bool paused) { releaseAll(paused); });
}

void PointerStream::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION:
            return TakeMouse(OnScreen(float(event.motion.x), float(event.motion.y)));
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // Other buttons make no contact here; Pointer takes them from the window itself.
            if (event.button.button != SDL_BUTTON_LEFT) return;
            TakeMouse(OnScreen(float(event.button.x), float(event.button.y)));
            return SetContact(mouse, event.type == SDL_MOUSEBUTTONDOWN);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return TakeTouch(event);
        case SDL_KEYDOWN:
            if (event.key.keysym.scancode == SDL_SCANCODE_ESCAPE && !event.key.repeat) TellBack();
            return;
        default:
            return;
    }
}

void PointerStream::TakeMouse(Vector2 position) {
    // Without this a mouse that stands still could tell a move.
    if (position == mouse.sample.position) return;
    mouse.sample.position = position;
    mouse.hasMoved = true;
}

void PointerStream::TakeTouch(const SDL_Event& event) {
    Vector2Int window;
    SDL_GetWindowSize(The<Window>().Handle(), &window.x, &window.y);
    const auto pixel = [](float share, int count) {
        // Rounded to sixteenths of a pixel: 0.3333 of a window 1001 wide is 333.3, which becomes
        // 333.3125.
        return std::round(share * float(count - 1) * 16) / 16;  // shares are hardly more exact
    };
    const Vector2 position = OnScreen(pixel(event.tfinger.x, window.x), pixel(event.tfinger.y, window.y));

    auto finger = std::ranges::find(touches, event.tfinger.fingerId, &Finger::systemId);
    if (event.type == SDL_FINGERDOWN && finger == touches.end()) {
        const PointerSample sample = {.id = FreeId(), .position = position, .device = PointerDevice::Touch};
        finger = touches.insert(touches.end(), {.sample = sample, .systemId = event.tfinger.fingerId});
    }
    if (finger == touches.end()) return;  // it was lifted when the focus went
    // A finger just added has no contact yet, so its press is not also told as a move.
    finger->hasMoved |= finger->sample.hasContact && !(finger->sample.position == position);
    finger->sample.position = position;
    // A pressure of 0 leaves the last known one, or none, for which Pointer puts in 1.
    if (event.tfinger.pressure > 0) finger->sample.pressure = event.tfinger.pressure;
    if (event.type != SDL_FINGERMOTION) SetContact(*finger, event.type == SDL_FINGERDOWN);
}

// Gives the lowest number not in use: while 1 and 3 touch, the next finger is 2.
int32_t PointerStream::FreeId() const {
    int32_t id = 1;
    while (std::ranges::any_of(touches, [&](const Finger& finger) { return finger.sample.id == id; })) ++id;
    return id;
}

void PointerStream::SetContact(Finger& finger, bool hasContact) {
    if (finger.sample.hasContact == hasContact) return;
    // Before the contact changes, so that a finger that slid and was lifted is told at its last
    // place while it still touches, and then released there.
    TellMove(finger);
    finger.sample.hasContact = hasContact;
    Tell(finger);
}

void PointerStream::TellMoves() {
    TellMove(mouse);
    for (size_t i = 0; i < touches.size(); ++i) TellMove(touches[i]);
}

void PointerStream::TellMove(Finger& finger) {
    if (finger.hasMoved) Tell(finger);
}

void PointerStream::Tell(Finger& finger) {
    finger.hasMoved = false;
    // The finger may be an element of touches and is gone after the erasure below; from there on
    // only this copy may be used.
    PointerSample sample = finger.sample;
    sample.time = The<Clock>().RealNow();
    // Taken out before anyone hears of the release, so Contacts no longer lists it and its id is
    // free.
    if (!sample.hasContact && sample.device == PointerDevice::Touch)
        std::erase_if(touches, [&](const Finger& other) { return other.sample.id == sample.id; });
    // Asked again for each ear, as one that heard the sample before may have switched this one
    // off.
    for (const auto& ear : OpenEars())
        if (ear->isEnabled) ear->sampled.Raise(sample);
    told.Raise(sample);
}

// All that touch now.
std::vector<PointerSample> PointerStream::Contacts() const {
    std::vector<PointerSample> contacts;
    const auto add = [&](const Finger& finger) {
        if (finger.sample.hasContact) contacts.push_back(finger.sample);
    };
    add(mouse);
    std::ranges::for_each(touches, add);
    // Stored samples have no time of their own; Tell stamps only its copy.
    for (PointerSample& contact : contacts) contact.time = The<Clock>().RealNow();
    return contacts;
}

void PointerStream::TellBack() {
    for (const auto& ear : OpenEars())
        if (ear->isEnabled) ear->backPressed.Raise();
}

void PointerStream::ReleaseAll() {
    isLosingFingers = true;
    // Telling a release takes the finger out of touches, which is what ends the loop below.
    SetContact(mouse, false);
    while (!touches.empty()) SetContact(touches.front(), false);
    isLosingFingers = false;
}

// Those that listen now; who is switched on meanwhile has the present state already.
std::vector<std::shared_ptr<PointerReader::Ear>> PointerStream::OpenEars() {
    // Holding these pointers keeps an ear alive even if its reader ends during the round.
    std::vector<std::shared_ptr<PointerReader::Ear>> open;
    std::erase_if(ears, [](const auto& ear) { return ear.expired(); });
    for (const auto& weak : ears)
        if (auto ear = weak.lock(); ear->isEnabled) open.push_back(std::move(ear));
    return open;
}

}  // namespace platform
