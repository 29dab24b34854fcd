#include <algorithm>
#include <cmath>
#include <vector>

#include <gtest/gtest.h>

#include "platform/frame/Pace.h"

namespace {

constexpr double ms = 0.001;

struct Display {
    double beat = 0;         // seconds; 0: it tells none
    bool keepsBeat = true;   // and lets pictures wait for it
    double oversleep = 0.0;  // how late the system wakes us
};

// How long frames take themselves to last, once they have settled, when each works for so long.
std::vector<double> Lengths(const Display& display, double work, double frame = 1.0 / 60) {
    double now = 100;
    Pace pace(now);
    std::vector<double> lengths;
    for (int i = 0; i < 200; ++i) {
        now += i % 2 ? work : work * 0.95;
        if (display.beat > 0 && display.keepsBeat) now = std::ceil(now / display.beat) * display.beat;
        const double wait = pace.EndFrame(now, frame, display.beat);
        if (wait > 0) now += wait + display.oversleep * (i % 3);
        lengths.push_back(pace.BeginFrame(now));
    }
    return {lengths.end() - 100, lengths.end()};
}

void ExpectAll(const std::vector<double>& lengths, double expected) {
    const auto [shortest, longest] = std::ranges::minmax(lengths);
    EXPECT_NEAR(shortest, expected, 0.1 * ms);
    EXPECT_NEAR(longest, expected, 0.1 * ms);
}

}  // namespace

TEST(PaceTest, FramesAreEven) {
    ExpectAll(Lengths({.oversleep = 0.5 * ms}, 4 * ms), 1.0 / 60);
    ExpectAll(Lengths({.beat = 1.0 / 60}, 4 * ms), 1.0 / 60);
    ExpectAll(Lengths({.beat = 1.0 / 60}, 20 * ms), 2.0 / 60);
    ExpectAll(Lengths({.beat = 1.0 / 120}, 4 * ms), 1.0 / 60);  // the target holds back what is faster
    ExpectAll(Lengths({.beat = 1.0 / 50}, 4 * ms), 1.0 / 50);   // and what is slower sets the pace
    ExpectAll(Lengths({.beat = 1.0 / 60, .keepsBeat = false}, 4 * ms), 1.0 / 60);
}

TEST(PaceTest, AStallIsNotMadeUpFor) {
    Pace pace(0);
    pace.EndFrame(0.5, 0.02, 0);
    EXPECT_DOUBLE_EQ(pace.BeginFrame(0.5), 0.5);
    EXPECT_NEAR(pace.EndFrame(0.505, 0.02, 0), 0.015, 1e-9);
}

TEST(PaceTest, ATouchMayEndTheWait) {
    Pace pace(0);
    pace.EndFrame(0.005, 1.0 / 30, 0);
    EXPECT_DOUBLE_EQ(pace.BeginFrame(0.012), 0.012);
    EXPECT_NEAR(pace.EndFrame(0.017, 1.0 / 60, 0), 0.012 + 1.0 / 60 - 0.017, 1e-9);
}
