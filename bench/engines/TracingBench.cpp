/*
 * Times how the path tracer answers single finger samples: hitting a dot, slipping off a stroke
 * after two finished ones, and moving far from every dot. A scene with three strokes is opened
 * once for each benchmark, and samples go straight to the InputReader, without a step of the app.
 * Before each measured sample the finger is brought to where the case begins, off the clock.
 */
#include <benchmark/benchmark.h>

#include "engines/OlderActivity.h"
#include "engines/tracing/PathTracer.h"
#include "presentation/input/DragSampler.h"

using namespace Fenn::TraceCore;

namespace {

// A shape with no identity, just enough to give the tracer its strokes.
class Lines : public TracePaths {
    std::string GetShapeIdentity() const override { return {}; }

    BOOST_DESCRIBE_CLASS(Lines, (TracePaths), (), (), ())
};
PLATFORM_REGISTER(Lines)

class Tracer : public PathTracer {
public:
    using PathTracer::StartPaths;

private:
    // There is no audio manager, so the figures hold no sound.
    Ref<ITraceAudioManager> GetAudioManager() override { return {}; }
    void OnShapeCompleted() override {}

    BOOST_DESCRIBE_CLASS(Tracer, (PathTracer), (), (), ())
};
PLATFORM_REGISTER(Tracer)

// Three strokes of 31 dots each, one below the other, and a mask as large as that of the letters.
struct Lesson : OlderActivity {
    Lesson() {
        app.Put("dot.template", R"({"name": "Dot", "components": [{"$type": "SpriteRenderer"}]})");
        std::string strokes;
        // Each stroke is 6 long, from x = -3 to 3. With the sampleFactor of 5.2 that gives 6 * 5.2
        // = 31.2, hence the 31 dots.
        for (const int y : {3, 0, -3})
            strokes += fmt::format(
                R"({}{{"components": [{{"$type": "CurvePath", "nodes": [{{"place": [-3, {}]}}, {{"place": [3, {}]}}]}}]}})",
                strokes.empty() ? "" : ", ", y, y);
        app.Put("lesson.scene", fmt::format(R"({{"objects": [
            {{"name": "Camera", "position": [0, 0, -10], "components": [{{"$type": "Camera"}}]}},
            {{"name": "Tracer", "components": [
                {{"$type": "Fenn.Input.DragSampler"}},
                {{"$type": "Tracer", "traceMask": "Mask",
                  "pathConfig": {{"pathDotTemplate": "@dot", "startDotTemplate": "@dot", "endDotTemplate": "@dot"}}}}],
              "children": [{{"components": [{{"$type": "Fenn.TraceCore.TracingPathCanvas"}}]}}]}},
            {{"name": "Mask", "components": [{{"$type": "SpriteMask"}},
                {{"$type": "Fenn.TraceCore.TraceMask", "spriteMask": ".", "fillColour": "#FFFFFF00", "drawColour": "#FFFFFF", "drawRadius": 33}}]}},
            {{"name": "Lines", "components": [{{"$type": "Lines", "sampleFactor": 5.2}}], "children": [{}]}}]}})",
                                            strokes));
        app.Open("lesson");
        // Resolved only once the scene is open; Go and Lift both need it.
        reader = project.Resolve<Fenn::Input::InputReader>();
    }
    void Begin() {
        // A finger left down by the round before must be lifted first, or its contact would run on
        // into the new paths.
        Lift();
        app.World().Find<Tracer>()->StartPaths(app.World().Find<Lines>());
    }

    // What a finger does reaches the tracer at once.
    void Go(float x, float y) {
        sample.hasContact = true;
        sample.position = Camera::Main()->WorldToScreen({x, y}).XY();
        // Time goes forward by 0.02 with each sample, so that no two moves share a moment.
        sample.time += 0.02;
        reader->OnPoint(sample);
    }
    void Lift() {
        // Sends a sample only if the finger was down, at its last position. A second Lift in a row
        // does nothing, and neither does the one in the very first Begin.
        if (std::exchange(sample.hasContact, false)) reader->OnPoint(sample);
    }
    void Trace(float y) {
        // Two samples are enough for a whole stroke: one at its start and one at its end.
        Go(-3, y);
        Go(3, y);
    }

    Ref<Fenn::Input::InputReader> reader;
    PointerSample sample = {.hasContact = false, .id = 1, .device = PointerDevice::Touch};
};

void Hit30thDot(benchmark::State& state) {
    Lesson lesson;
    for (auto _ : state) {
        state.PauseTiming();
        lesson.Begin();
        lesson.Go(-3, 3);
        // Spread evenly, 31 dots lie 0.2 apart and the 30th is at x = 2.8. This stops short of it,
        // so that the timed move to 2.75 is the one that comes near.
        lesson.Go(2.65f, 3);
        state.ResumeTiming();
        lesson.Go(2.75f, 3);
    }
}
BENCHMARK(Hit30thDot)->Unit(benchmark::kMicrosecond);

void SlipBehindTwoStrokes(benchmark::State& state) {
    Lesson lesson;
    for (auto _ : state) {
        state.PauseTiming();
        lesson.Begin();
        // The two upper strokes are finished first, so that the slip happens with their dots
        // already drawn.
        for (const float y : {3.0f, 0.0f}) {
            lesson.Trace(y);
            lesson.Lift();
        }
        lesson.Go(-3, -3);
        lesson.Go(2.6f, -3);
        // The finger leaves the last stroke in two moves, 1.45 below it here and 1.7 below it in
        // the timed one.
        lesson.Go(2.6f, -4.45f);
        state.ResumeTiming();
        lesson.Go(2.6f, -4.7f);
    }
}
BENCHMARK(SlipBehindTwoStrokes)->Unit(benchmark::kMicrosecond);

void DragAcrossTheScreen(benchmark::State& state) {
    Lesson lesson;
    lesson.Begin();
    lesson.Go(-8, 4);  // near enough to no dot
    float side = 8;
    for (auto _ : state) {
        // The finger stays down and jumps 16 units from side to side at a height of 4, one above
        // the top stroke.
        lesson.Go(side, 4);
        side = -side;
    }
}
BENCHMARK(DragAcrossTheScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
