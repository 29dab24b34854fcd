/*
 * Times the user interface: the layout, drawing and hit testing of a list with 300 pictures, and
 * the making of text blocks. OpenList() writes the list as a scene in JSON and opens it, so the
 * first three benchmarks share one tree. The text benchmarks need no scene and build a TextBlock
 * directly in each turn.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "platform/drawing/Display.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/HitTest.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroups.h"
#include "support/TestApp.h"

namespace {

// 300 elements: 30 rows of 9 pictures, each row in a group.
void OpenList(TestApp& app) {
    std::string rows;
    // Each row is a picture too, so 30 rows with 9 cells make 300. Nine cells of 60 with gaps of 5
    // take 580 of the 900 in width, and the rows take 745 of the 780 in height.
    for (int row = 0; row < 30; ++row) {
        std::string cells;
        for (int cell = 0; cell < 9; ++cell)
            cells +=
                fmt::format(R"({}{{"rect": {{"size": [60, 20]}}, "components": [{{"$type": "Image"}}]}})",
                            cell ? "," : "");
        // Doubled braces come out as single ones, while {} takes an argument. The comma goes ahead
        // of every row but the first, as JSON allows none at the end.
        rows += fmt::format(R"({}{{"name": "Row{}", "rect": {{"size": [900, 20]}}, "components": [
            {{"$type": "HorizontalLayoutGroup", "spacing": 5}}, {{"$type": "Image"}}], "children": [{}]}})",
                            row ? "," : "", row, cells);
    }
    app.Put(
        "list.scene",
        fmt::format(R"({{"objects": [{{"name": "Canvas", "rect": {{}}, "components": [{{"$type": "Canvas"}}],
                "children": [{{"name": "List", "rect": {{"size": [1000, 780]}}, "components": [
                    {{"$type": "VerticalLayoutGroup", "spacing": 5}}], "children": [{}]}}]}}]}})",
                    rows));
    app.Open("list");
}

void Rebuild300Elements(benchmark::State& state) {
    TestApp app;
    OpenList(app);
    const Ref<LineGroup> list = app.Find("List")->Find<LineGroup>();
    const std::vector<Ref<Graphic>> all = app.Find("List")->FindAllBelow<Graphic>();
    float spacing = 5;
    for (auto _ : state) {
        // The scene starts with 5, so the first turn sets 4 and the next 5 again. Each turn is a
        // real change; the same value twice might leave nothing to lay out.
        list->SetSpacing(spacing = spacing == 5 ? 4 : 5);
        // Reading every place brings in the cost of a layout that is put off until someone asks
        // for it.
        for (const Ref<Graphic>& graphic : all) benchmark::DoNotOptimize(graphic->Place().Position());
    }
}
BENCHMARK(Rebuild300Elements)->Unit(benchmark::kMicrosecond);

void Draw300Elements(benchmark::State& state) {
    TestApp app;
    OpenList(app);
    The<Display>();
    for (auto _ : state) app.Step();
}
BENCHMARK(Draw300Elements)->Unit(benchmark::kMicrosecond);

void HitTestAmong300(benchmark::State& state) {
    TestApp app;
    OpenList(app);
    const HitTest& test = The<HitTest>();
    for (auto _ : state) benchmark::DoNotOptimize(test.At({640, 400}));
}
BENCHMARK(HitTestAmong300)->Unit(benchmark::kMicrosecond);

void NewTextOf30Letters(benchmark::State& state) {
    TestApp app;
    int number = 0;
    for (auto _ : state) {
        // The number makes each text a new one, and its five digits keep the length at 30: the
        // first has 00001.
        const TextBlock block(
            {.text = fmt::format("Die Ente zählt {:05} Schritte.", ++number), .width = 300});
        benchmark::DoNotOptimize(block.Size());
    }
}
BENCHMARK(NewTextOf30Letters)->Unit(benchmark::kMicrosecond);

// Every letter has to be drawn by the typeface, as it is new in this size.
void NewTextInANewSize(benchmark::State& state) {
    TestApp app;
    int size = 10;
    for (auto _ : state) {
        const TextBlock block({.text = "Die Ente zählt 12345 Schritte.", .size = ++size});
        benchmark::DoNotOptimize(block.Size());
    }
}
// The number of turns is fixed because the size grows with each one. 60 turns go from 11 to 70; a
// free count could lead to huge letters.
BENCHMARK(NewTextInANewSize)->Unit(benchmark::kMicrosecond)->Iterations(60);

}  // namespace
