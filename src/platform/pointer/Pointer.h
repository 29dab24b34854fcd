#pragma once

#include <array>
#include <span>
#include <vector>

#include "platform/pointer/PointerStream.h"
#include "platform/pointer/Press.h"

namespace platform {

// A finger on the screen, as it shows in this frame.
struct Touch {
    enum class Phase { Began, Moved, Resting, Ended };

    int32_t id = 0;  // from 1 on
    Vector2 position;
    float pressure = 1;  // 0 to 1
    Phase phase = Phase::Began;

    bool IsHeld() const { return phase != Phase::Ended; }
};

// Mouse and fingers for those who look at them once a frame: The<Pointer>(). Places are pixels of the screen.
class Pointer {
public:
    static constexpr int mouseButtonCount = 5;

    Pointer();

    std::span<const Touch> Touches() const { return touches; }

    // The mouse alone: fingers never count as one.
    bool HasMouse() const { return hasMouse; }
    Vector2 MousePosition() const { return mousePosition; }
    const Press& MouseButton(int button) const { return mouseButtons.at(size_t(button)); }  // 0: left

private:
    void Take(const SDL_Event& event);
    void Take(const PointerSample& sample);
    void BeginFrame();
    void ReleaseMouse();

    struct Finger {
        int32_t id;
        Press press;
    };
    std::vector<Finger> fingers;
    std::vector<Touch> touches;
    bool hasMouse = false;
    Vector2 mousePosition;
    std::array<Press, mouseButtonCount> mouseButtons;
};

}  // namespace platform
