#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Vectors.h"

union SDL_Event;

namespace platform {

enum class PointerDevice { Mouse, Pen, Touch };

// What a pointer does at one moment.
struct PointerSample {
    bool hasContact = false;
    int32_t id = 0;    // of a finger, from 1 on and given again once it is free; 0 for the mouse
    Vector2 position;  // pixels of the screen, from its lower left corner
    std::optional<Vector2> tilt;
    std::optional<float> pressure;  // above 0, up to 1
    std::optional<Vector2> radius;  // pixels
    std::optional<float> twist;
    PointerDevice device = PointerDevice::Mouse;
    double time = 0;  // seconds of the real clock
};

// Hears the mouse and every finger: all presses and releases, and one move a frame at most, also of a mouse
// that only hovers.
//
// Switched on, it gets a press at once for whatever touches already. Switched off in mid-contact, it gets a
// release of each where it was last.
class PointerReader {
public:
    PointerReader();

    bool IsEnabled() const { return ear->isEnabled; }
    void SetEnabled(bool enabled);

    Listeners<const PointerSample&> Sampled() { return Listeners(ear->sampled); }
    Listeners<> BackPressed() { return Listeners(ear->backPressed); }  // the Escape key

private:
    friend class PointerStream;
    struct Ear {
        bool isEnabled = false;
        Signal<const PointerSample&> sampled;
        Signal<> backPressed;
    };
    std::shared_ptr<Ear> ear = std::make_shared<Ear>();
};

// All that fingers and mouse do, in the order in which it happens. Each sample goes to the readers first,
// then to the UI, and only then comes the next one.
class PointerStream {
public:
    PointerStream();

    // Every finger by itself, and the mouse with its left button as one more.
    Listeners<const PointerSample&> Told() { return Listeners(told); }

    // While releases are told because the app has lost its focus, and nobody has lifted a finger.
    bool IsLosingFingers() const { return isLosingFingers; }

private:
    friend class PointerReader;

    // The mouse, or a finger that touches.
    struct Finger {
        PointerSample sample;
        int64_t systemId = 0;
        bool hasMoved = false;  // since its last sample
    };

    void Take(const SDL_Event& event);
    void TakeMouse(Vector2 position);
    void TakeTouch(const SDL_Event& event);
    int32_t FreeId() const;

    void SetContact(Finger& finger, bool hasContact);
    void TellMoves();
    void TellMove(Finger& finger);
    void Tell(Finger& finger);
    void TellBack();
    void ReleaseAll();
    std::vector<PointerSample> Contacts() const;
    std::vector<std::shared_ptr<PointerReader::Ear>> OpenEars();

    Finger mouse;
    std::vector<Finger> touches;
    std::vector<std::weak_ptr<PointerReader::Ear>> ears;
    bool isLosingFingers = false;
    Signal<const PointerSample&> told;
};

}  // namespace platform
