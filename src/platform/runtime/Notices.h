#pragma once

#include <cstdlib>
#include <exception>

#include "platform/base/Signal.h"
#include "platform/runtime/Facts.h"

namespace platform {

// What happens to the app as a whole. The app counts as focused at its start, and only changes are told.
class Notices {
public:
    Listeners<bool> FocusChanged() { return Listeners(focusChanged); }
    Listeners<bool> PauseChanged() { return Listeners(pauseChanged); }  // minimised, hidden or asleep
    Listeners<> Quitting() { return Listeners(quitting); }
    Listeners<> LowMemory() { return Listeners(lowMemory); }
    Listeners<Orientation> OrientationChanged() { return Listeners(orientationChanged); }
    Listeners<const std::exception&> Uncaught() { return Listeners(uncaught); }

    bool IsFocused() const { return isFocused; }
    bool IsPaused() const { return isPaused; }
    Orientation GetOrientation() const { return orientation; }

    // Only a value here; its change is told in the next frame.
    void SetOrientation(Orientation wanted) { orientation = wanted; }

    // Ends the app after the present frame; `status` is for whoever has started it.
    void Quit(int status = EXIT_SUCCESS) {
        isQuitting = true;
        if (status != EXIT_SUCCESS) exitStatus = status;
    }
    bool IsQuitting() const { return isQuitting; }
    int ExitStatus() const { return exitStatus; }

    // Told by the window, the system, or a test.
    void SetFocused(bool focused) { Change(isFocused, focused, focusChanged); }
    void SetPaused(bool paused) { Change(isPaused, paused, pauseChanged); }
    void TellOrientation() { Change(toldOrientation, orientation, orientationChanged); }
    void TellQuitting() { quitting.Raise(); }
    void TellLowMemory() { lowMemory.Raise(); }
    void TellUncaught(const std::exception& error) { uncaught.Raise(error); }

private:
    template <class T>
    static void Change(T& state, T now, Signal<T>& changed) {
        if (state == now) return;
        state = now;
        changed.Raise(now);
    }

    bool isFocused = true;
    bool isPaused = false;
    bool isQuitting = false;
    int exitStatus = EXIT_SUCCESS;
    Orientation orientation = Orientation::Landscape;
    Orientation toldOrientation = Orientation::Landscape;
    Signal<Orientation> orientationChanged;
    Signal<bool> focusChanged;
    Signal<bool> pauseChanged;
    Signal<> quitting;
    Signal<> lowMemory;
    Signal<const std::exception&> uncaught;
};

}  // namespace platform
