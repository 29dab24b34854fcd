#pragma once

#include "platform/base/Maths.h"
#include "platform/drawing/CurvePath.h"
#include "support/Fingers.h"

// A finger that goes along strokes, and stays down until it is lifted.
class TracingFinger {
public:
    TracingFinger(TestApp& app, Fingers& fingers) : app(&app), fingers(&fingers) {}

    // A part of a stroke, from 0 at its start to 1 at its end. A stroke is found by the name of its object.
    void Trace(const std::string& stroke, float from = 0, float to = 1, int frames = 40) {
        Trace(*app->Find(stroke)->Find<platform::CurvePath>(), from, to, frames);
    }
    void Trace(const platform::CurvePath& stroke, float from = 0, float to = 1, int frames = 40) {
        for (int i = 0; i <= frames; ++i) {
            const float part = std::min(platform::Lerp(from, to, float(i) / float(frames)), 0.999f);
            GoTo(Spot::InWorld(stroke.PointAt(part * stroke.Length())));
        }
    }
    void GoTo(const Spot& spot) {
        std::exchange(isDown, true) ? fingers->Move(spot) : fingers->Press(spot);
        app->Step();
    }
    void Lift() {
        isDown = false;
        fingers->Lift();
        app->Step();
    }

private:
    TestApp* app;
    Fingers* fingers;
    bool isDown = false;
};
