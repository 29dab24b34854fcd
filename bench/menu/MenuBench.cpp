/*
 * Times three moments of the menu without drawing: a dragged strip, the reopening of the main menu
 * and that of the parents' area. Each benchmark brings its app into the right state ahead of the
 * loop. The loop then calls the windows and Canvas::UpdateAll() directly instead of stepping whole
 * frames.
 */
#include <benchmark/benchmark.h>

#include "menu/parents/ParentsApp.h"
#include "platform/ui/Canvas.h"

namespace {

// The work of a frame in which the strip glides, without the drawing.
void GlideStrip(benchmark::State& state) {
    MenuApp app;
    app.OpenMenu();
    using Varrow::Tindle::UI::LoopedHorizontalScroll::LoopedHorizontalScroll;
    const Ref<LoopedHorizontalScroll> strip = app.menu->Object().FindBelow<LoopedHorizontalScroll>();
    PointerEvent finger;
    finger.position = {900, 730};
    strip->OnBeginDrag(finger);
    const Ref<RectTransform> content = strip->Object().FindChild("Content")->Find<RectTransform>();
    const float start = content->AnchoredPosition().x;
    for (auto _ : state) {
        // Goes from 900 in steps of 12 down to 396, then jumps back to 900, so the drag has a new
        // position in every turn.
        finger.position.x = finger.position.x > 400 ? finger.position.x - 12 : 900;
        strip->OnDrag(finger);
        strip->OnLateUpdate();
        Canvas::UpdateAll();
    }
    // Time spent on a strip that ignores the drag would mean nothing, so this becomes an error.
    if (content->AnchoredPosition().x == start) state.SkipWithError("The strip stands still.");
}
BENCHMARK(GlideStrip)->Unit(benchmark::kMicrosecond);

void ReopenMenu(benchmark::State& state) {
    MenuApp app;
    app.OpenMenu();
    app.menu->CloseImmediate();
    for (auto _ : state) {
        const auto menu = app.windows->Open<MenuApp::MainMenuWindow>();
        menu->ShowImmediate();
        Canvas::UpdateAll();
        menu->CloseImmediate();
    }
}
BENCHMARK(ReopenMenu)->Unit(benchmark::kMicrosecond);

void ReopenParentsArea(benchmark::State& state) {
    ParentsApp app;
    app.Enter();
    using Varrow::Tindle::Windows::ParentGateWindow;
    app.Find<ParentGateWindow>()->CloseImmediate();
    for (auto _ : state) {
        const auto parents = app.windows->Open<ParentGateWindow>();
        const Task<> showing = parents->Show();
        parents->ShowImmediate();
        Canvas::UpdateAll();
        parents->CloseImmediate();
    }
}
BENCHMARK(ReopenParentsArea)->Unit(benchmark::kMicrosecond);

}  // namespace
