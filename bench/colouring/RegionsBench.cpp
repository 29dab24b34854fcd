/*
 * Times the work on colouring pages: finding a page's regions, drawing strokes and filling a
 * region. The latter two share a page that is opened and finished before the clock starts. Each of
 * their rounds ends by reading a pixel back, so that the time includes the graphics card's work
 * and not just the handing over of commands.
 */
#include <benchmark/benchmark.h>

#include "colouring/activity/ColoringBookMasker.h"
#include "colouring/pages/RegionFiller.h"
#include "support/Fingers.h"
#include "support/TestApp.h"

using namespace Fenn::Colouring;

namespace {

// The regions of a page of the colouring book, 1024 by 768 pixels: at most 5 ms.
void RegionsOfAPage(benchmark::State& state) {
    TestApp app;
    app.UseOwnContent();
    app.Put("page.scene", R"({"objects": [{"name": "Page", "components": [
        {"$type": "SpriteRenderer", "sprite": "activities/beach_coloring/pages/castle"},
        {"$type": "ColoringBookMasker", "outlineRenderer": "."}]}]})");
    app.Open("page");
    const auto masker = app.Find("Page")->Find<Daubery::ColoringBook::ColoringBookMasker>();
    // Kept from before the loop and set again in each round, so that every CheckMask starts from
    // the same picture.
    const std::shared_ptr<Sprite> outline = masker->OutlineRenderer()->GetSprite();
    for (auto _ : state) {
        masker->OutlineRenderer()->SetSprite(outline);
        masker->CheckMask();
        state.PauseTiming();
        // The masker is cleared between rounds, off the clock, so that the next CheckMask has its
        // work to do again.
        masker->Dispose();
        state.ResumeTiming();
    }
}
BENCHMARK(RegionsOfAPage)->Unit(benchmark::kMillisecond)->UseRealTime();

// A colouring-in page of 1600 by 1200 pixels.
struct Page {
    Page() {
        app.UseOwnContent();
        app.Put("page.scene", R"({"objects": [{"name": "Camera", "components": [{"$type": "Camera"}]},
            {"name": "Page", "scale": [0.6, 0.6, 1], "components": [{"$type": "SpriteRenderer"}, {"$type": "BoxCollider"},
            {"$type": "RegionFiller", "animationDuration": 0}]}]})");
        app.Open("page");
        app.Step();
        filler = app.Find("Page")->Find<RegionFiller>();
        filler->AssignColouringPage(
            The<Assets>().Load<ColouringPageData>("activities/radodarezo_coloring/pages/tractor-page"));
        // Without this, what is left of preparing the page would be charged to the first timed
        // frame.
        Finish();
    }
    // Waits until the graphics card has done all of it.
    void Finish() {
        // Needs the filler to have put its RenderTexture into the renderer's _MainTex, hence the
        // call only after AssignColouringPage.
        const auto shown =
            app.Find("Page")->Find<SpriteRenderer>()->Overrides().GetTexture(Property("_MainTex"));
        benchmark::DoNotOptimize(std::dynamic_pointer_cast<const RenderTexture>(shown)->ReadPixel(0, 0));
    }

    TestApp app;
    Ref<RegionFiller> filler;
};

// At most 1 ms.
void FrameOfADrag(benchmark::State& state) {
    Page page;
    int x = 0;
    for (auto _ : state) {
        const int last = x;
        // Strokes of 20 pixels from 0 to 1480. Every 75th goes from 1480 back to 0 and is one long
        // stroke across the page.
        x = (x + 20) % 1500;
        page.filler->DrawStrokes({{last, 1000}, {x, 1000}}, 30);
        page.Finish();
    }
}
BENCHMARK(FrameOfADrag)->Unit(benchmark::kMicrosecond)->UseRealTime();

// The body of the tractor, from the touch to its first frame: at most 10 ms.
void FillOfARegion(benchmark::State& state) {
    Page page;
    for (auto _ : state) {
        // A point that hits no region stops the benchmark, as a fill that does nothing would look
        // very fast.
        if (!page.filler->TryFill({1, -0.8f, 0})) return state.SkipWithError("Nothing was touched.");
        page.Finish();
        state.PauseTiming();
        // Lets the app run on between two fills without counting it.
        page.app.Run(0.1);
        state.ResumeTiming();
    }
}
BENCHMARK(FillOfARegion)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
