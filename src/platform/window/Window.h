#pragma once

#include <memory>

#include "platform/base/Colour.h"

struct SDL_Window;
union SDL_Event;

namespace platform {

// The app's window on the desktop; offscreen where there is no display. It turns the system's events into
// notices.
class Window {
public:
    Window();
    ~Window();
    Window(const Window&) = delete;

    SDL_Window* Handle() const { return window; }

private:
    void HandleEvents();
    void Handle(const SDL_Event& event);

    SDL_Window* window = nullptr;
};

}  // namespace platform
