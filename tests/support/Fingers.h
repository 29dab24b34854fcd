#pragma once

#include <optional>
#include <string>

#include "platform/base/Vectors.h"
#include "support/TestApp.h"

// A point that a finger can go to: a pixel of the screen, a point of the world, or an object, by its name or
// the end of its path. An object that cannot be touched there is an error that names what covers it.
class Spot {
public:
    Spot(platform::Vector2 pixel) : pixel(pixel) {}
    Spot(std::string object) : object(std::move(object)) {}
    Spot(const char* object) : object(object) {}
    static Spot InWorld(platform::Vector3 point);

    platform::Vector2 Find() const;

private:
    platform::Vector2 pixel;
    std::string object;
};

// Plays with the app as a child does. Whatever it does enters where the system's events enter.
class Fingers {
public:
    explicit Fingers(TestApp& app);

    // From now on they are those of a small child. While it plays, a thumb lies at the left edge, has slid
    // there and trembles. Its taps slip, last long or come twice, one after the other.
    void BecomeSmall() { areSmall = true; }

    // Shows at the next step of the app. Fingers have any number of their own.
    void Press(const Spot& spot, int finger = 1);
    void Move(const Spot& spot, int finger = 1);
    void Lift(int finger = 1);

    // These step the app until they are done.
    void Tap(const Spot& spot);
    void TapOnce(const Spot& spot);  // as parents do, and where the moment counts
    void Hold(const Spot& spot, double seconds);
    void Drag(const Spot& from, const Spot& to, int frames = 12);
    void Fling(const Spot& from, const Spot& to);
    void DragTwo(const Spot& from1, const Spot& to1, const Spot& from2, const Spot& to2, int frames = 12);

    void MoveMouse(const Spot& spot);
    void PressMouse(const Spot& spot, int button = 0);  // 0: left, 1: right, 2: middle
    void LiftMouse(int button = 0);

    void PressKey(const std::string& name);
    void LiftKey(const std::string& name);
    void PressEscape();  // and lets it go

    void LoseFocus();
    void GainFocus();

private:
    void MoveThumb();
    void SendTouch(unsigned type, int finger, platform::Vector2 pixel);
    void SendButton(unsigned type, int button);

    TestApp* app;
    std::map<int, platform::Vector2> places;  // of the fingers that are down
    platform::Vector2 mouse;
    bool areSmall = false;
    int taps = 0;
};
