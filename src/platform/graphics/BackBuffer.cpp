#include "platform/graphics/BackBuffer.h"

#include <cstdint>
#include <string_view>

#include <GLES3/gl3.h>
#include <SDL.h>

#include "platform/runtime/Rest.h"
#include "platform/window/Window.h"

namespace platform {

// Asks the display to take pictures at its own beat: a late one at once, if it offers that.
static double TakeBeat(SDL_Window* window) {
    constexpr int atTheBeat = 1, orLateAtOnce = -1;
    SDL_DisplayMode mode;
    const bool isTaken = SDL_GL_SetSwapInterval(orLateAtOnce) == 0 || SDL_GL_SetSwapInterval(atTheBeat) == 0;
    if (!isTaken || SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) != 0) return 0;
    return mode.refresh_rate > 0 ? 1.0 / mode.refresh_rate : 0;
}

// Whether the computer itself does what a graphics card should.
static bool IsPaintedByProcessor() {
    return std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
}

// Graphics cards swap buffers, and so does Wayland. Where the computer itself draws for X, it copies them; an
// almost black window tells.
static bool TryToKeep(SDL_Window* window) {
    if (!IsPaintedByProcessor() || std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return false;
    glClearColor(1 / 255.0f, 2 / 255.0f, 3 / 255.0f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    SDL_GL_SwapWindow(window);
    uint8_t pixel[4] = {};
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    return pixel[0] == 1 && pixel[1] == 2 && pixel[2] == 3;
}

BackBuffer::BackBuffer()
    : beat(TakeBeat(The<Window>().Handle())), keepsPicture(TryToKeep(The<Window>().Handle())) {
    if (IsPaintedByProcessor()) The<Rest>().Allow(1.0 / 30);
}

void BackBuffer::Show() const {
    SDL_GL_SwapWindow(The<Window>().Handle());
    The<Clock>().HearBeat(beat);
}

}  // namespace platform
