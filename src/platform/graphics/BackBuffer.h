#pragma once

namespace platform {

// The window's next picture, which is painted behind the one that shows.
class BackBuffer {
public:
    BackBuffer();  // needs the graphics card's context

    // Whether what was painted stays when it is shown: then the next picture needs no more than its changes.
    // It goes when the window changes its size.
    bool KeepsPicture() const { return keepsPicture; }

    // Where the display gives a beat, the picture waits for it.
    void Show() const;

private:
    double beat;  // seconds from one picture of the display to the next; 0: it does not say
    bool keepsPicture;
};

}  // namespace platform
