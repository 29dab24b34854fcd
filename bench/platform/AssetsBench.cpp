/*
 * Times the asset system from packing to lookup: reading a catalogue, loading, locating, finding
 * localised entries, packing and downloading. Where packed content is loaded, it is put as source
 * files, packed, and handed to KeyedAssets through SetRuntimePath() before the first request.
 * Requests give handles that progress while the app steps, so the longer ones are followed with
 * RunUntil() and released in each turn. Two benchmarks also report their longest frame, as a mean
 * over whole loads would hide a single stall.
 */
#include <ctime>

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "platform/base/Files.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/loading/AssetReference.h"
#include "platform/loading/Catalogue.h"
#include "platform/locales/Locales.h"
#include "platform/locales/LocalisedReference.h"
#include "platform/sound/AudioSource.h"
#include "platform/sound/VorbisWriter.h"
#include "support/PackedContent.h"
#include "tools/packer/Packer.h"

namespace {

// Of this thread, in milliseconds: what others do on the machine does not count.
double Worked() {
    // Seconds and nanoseconds are joined as milliseconds: 2 s and 500'000 ns give 2000.5.
    timespec time = {};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// Gives the longest frame.
double RunUntil(Frame& app, const std::function<bool()>& condition) {
    // Stays 0 if the condition holds at once. The condition has to come true at some point, as the
    // number of frames has no limit.
    double longest = 0;
    while (!condition()) {
        const double start = Worked();
        app.Step(TestApp::frame);
        longest = std::max(longest, Worked() - start);
    }
    return longest;
}

void StartWithFiveThousandAssets(benchmark::State& state) {
    std::vector<PackedBundle> bundles;
    for (int i = 0; i < 100; ++i)
        bundles.push_back(
            {fmt::format("bundle{}", i), std::string(32, 'a'), 1000, fmt::format("b{}.bundle", i)});
    const std::vector<std::string> labels = {"Common", "Window", "default"};
    // Has its full size from the start, because the assets point at each other and into the
    // bundles. If either vector grew after this, those pointers would dangle.
    std::vector<PackedAsset> assets(5000);
    // Asset i uses asset i / 2, so 4999 leads over 2499 and 1249 down to 0 in 13 steps, and asset
    // 0 names itself. The bundles get 50 assets each.
    for (size_t i = 0; i < assets.size(); ++i)
        assets[i] = {.address = fmt::format("activities/kites/picture{}", i),
                     .kind = "sprite",
                     .bundle = &bundles[i % 100],
                     .packedSize = 5000,
                     .size = 90'000,
                     .labels = {uint32_t(i % 3)},
                     .uses = {&assets[i / 2]}};
    const TestFolder folder;
    WriteFile(folder.Path() / "catalogue.json", Catalogue::Write(bundles, labels, assets));
    WriteFile(folder.Path() / "settings.json", R"({"catalogLocations": [{"internalId": "catalogue.json"}]})");
    TestApp app;
    KeyedAssets& content = The<KeyedAssets>();
    for (auto _ : state) {
        content.SetRuntimePath(folder.Path());
        const auto start = content.Initialise();
        app.Step();
        benchmark::DoNotOptimize(start.IsDone());
    }
}
BENCHMARK(StartWithFiveThousandAssets)->Unit(benchmark::kMillisecond);

// A template with 20 sprites of 256 pixels and 5 sounds of 2 seconds.
struct Activity {
    Activity() {
        std::string components;
        for (int i = 0; i < 20; ++i) {
            // A colour for each picture keeps the 20 files different. The highest, 19 * 99'999 =
            // 1'899'981, still fits six hex digits.
            content.PutPicture(fmt::format("picture{}.svg", i), fmt::format("#{:06x}", i * 99999), 256);
            components += fmt::format(R"({{"$type": "SpriteRenderer", "sprite": "picture{}"}},)", i);
        }
        std::vector<int16_t> tone(44100);  // 2 s
        // A sawtooth that climbs by 300 per sample and wraps below 20'000: sample 66 is 19'800,
        // sample 67 is 100. All values fit int16_t.
        for (size_t i = 0; i < tone.size(); ++i) tone[i] = int16_t(i * 300 % 20'000);
        const std::string voice = WriteVorbis({.rate = 22050, .values = std::move(tone)});
        for (int i = 0; i < 5; ++i) {
            content.Put(fmt::format("sound{}.ogg", i), voice);
            components += fmt::format(R"({{"$type": "AudioSource", "clip": "sound{}"}},)", i);
        }
        // Both loops end each entry with a comma, and JSON allows none after the last.
        components.pop_back();
        content.Put("activity.template.json", R"({"name": "Activity", "components": [)" + components + "]}");
        // Lives only until the constructor ends, so it is gone when a benchmark makes its own app.
        const TestApp app;
        content.Pack();
    }
    PackedContent content;
};

void LoadTemplate(benchmark::State& state) {
    const Activity activity;
    // Declared ahead of the app, so that the folder outlives it.
    const TestFolder data;
    Frame app({.facts = {.dataFolder = data.Path()}});
    KeyedAssets& assets = The<KeyedAssets>();
    assets.SetRuntimePath(activity.content.Output());
    double longest = 0;
    for (auto _ : state) {
        const auto load = assets.Load<Template>("activity");
        longest = std::max(longest, RunUntil(app, [&] { return load.IsDone(); }));
        // Without the release the next turn would ask for an asset that is still held, which is
        // the case that LoadAgain times.
        load.Release();
    }
    state.counters["longest frame ms"] = longest;
}
BENCHMARK(LoadTemplate)->Unit(benchmark::kMillisecond);

void LoadAgain(benchmark::State& state) {
    TestApp app;
    PackedContent content;
    content.Put("tale.txt", "Once");
    content.Pack();
    KeyedAssets& assets = The<KeyedAssets>();
    assets.SetRuntimePath(content.Output());
    // Held through the whole loop, so that releasing the later handles never gives up the last
    // hold on the asset.
    const auto first = assets.Load<TextAsset>("tale");
    app.Step();
    for (auto _ : state) {
        const auto again = assets.Load<TextAsset>("tale");
        benchmark::DoNotOptimize(again.Result());
        again.Release();
    }
    first.Release();
}
BENCHMARK(LoadAgain);

void LocateAGroup(benchmark::State& state) {
    TestApp app;
    PackedContent content;
    content.Put("folder.json", R"({"labels": ["Common"]})");
    for (int i = 0; i < 20; ++i) content.Put(fmt::format("tale{}.txt", i), "Once");
    content.Pack();
    KeyedAssets& assets = The<KeyedAssets>();
    assets.SetRuntimePath(content.Output());
    for (auto _ : state) {
        const auto locations = assets.Locate({"Common"});
        app.Step();
        benchmark::DoNotOptimize(locations.Result());
    }
}
BENCHMARK(LocateAGroup)->Unit(benchmark::kMicrosecond);

// An app with one locale, one text table and one asset table, put as plain data without packing.
// The settings list the tables as "Texts" and "Voices", so the names of the other two files have
// to agree with them.
struct Speaking {
    Speaking() {
        app.Put("Locales.data", R"({"$type": "LocaleSettings", "locales": [{"code": "en"}],
                                    "texts": ["Texts"], "assets": ["Voices"]})");
        app.Put("Texts.data", R"({"$type": "TextTable", "texts": {"Done": {"en": "Done"}}})");
        app.Put("Voices.data", R"({"$type": "AssetTable", "assets": {"Done": {"en": "done"}}})");
    }
    TestApp app;
};

void TextByKey(benchmark::State& state) {
    Speaking speaking;
    // Found ahead of the loop, so only the lookup of the entry counts. GuidOfALocalisedReference
    // finds its table anew in each turn.
    const auto table = The<Locales>().FindTextTable("Texts");
    const TableEntry entry = "Done";
    for (auto _ : state) benchmark::DoNotOptimize(table->Text(entry));
}
BENCHMARK(TextByKey);

void GuidOfALocalisedReference(benchmark::State& state) {
    Speaking speaking;
    const LocalisedReference voice{"Voices", "Done"};
    for (auto _ : state)
        benchmark::DoNotOptimize(The<Locales>().FindAssetTable(voice.table)->Find(voice.entry));
}
BENCHMARK(GuidOfALocalisedReference);

void PackWithNothingChanged(benchmark::State& state) {
    Activity activity;
    const TestApp app;
    // The constructor of Activity has packed already, so even the first turn meets unchanged
    // sources.
    for (auto _ : state) activity.content.Pack();
}
BENCHMARK(PackWithNothingChanged)->Unit(benchmark::kMillisecond);

void PackOneChangedDrawing(benchmark::State& state) {
    Activity activity;
    const TestApp app;
    int colour = 0;
    for (auto _ : state) {
        // The colour counts up from #000001, so the file differs from the last turn each time.
        // With a fixed colour only the first turn would have a change to pack.
        activity.content.PutPicture("picture7.svg", fmt::format("#{:06x}", ++colour), 256);
        activity.content.Pack();
    }
}
BENCHMARK(PackOneChangedDrawing)->Unit(benchmark::kMillisecond);

void HundredMegabytesIntoTheCache(benchmark::State& state) {
    Server server;
    PackedContent content;
    std::string noise(100'000'000, ' ');
    Random random(1);
    // Random bytes can hardly be compressed, so the bundle stays near its 100 MB. The fixed seed
    // gives the same bytes in every run.
    for (char& byte : noise) byte = char(random.Whole(0, 256));
    content.Put("folder.json", R"({"remote": true})");
    content.Put("noise.txt", noise);
    {
        const TestApp app;
        content.Pack(PackedContent::AddressOn(server));
    }
    content.ServeOn(server);
    // The bytes of each bundle are read once and kept in its handler, so that these answers need
    // no reading from disk.
    for (const auto& file : std::filesystem::directory_iterator(content.Output() / "server"))
        if (file.path().extension() == ".bundle")
            server.On("GET /content/" + file.path().filename().string(),
                      [bytes = ReadFile(file.path()).value()](const Server::Request&) -> Server::Answer {
                          return {.body = bytes};
                      });
    const TestFolder data;
    Frame app({.facts = {.dataFolder = data.Path()}});
    KeyedAssets& assets = The<KeyedAssets>();
    assets.SetRuntimePath(content.Output());
    const auto ids = assets.CheckForCatalogUpdates();
    // The check must be done before its result can go to UpdateCatalogs(), and the update before
    // the downloads begin. Both happen ahead of the loop and do not count.
    RunUntil(app, [&] { return ids.IsDone(); });
    const auto update = assets.UpdateCatalogs(ids.Result());
    RunUntil(app, [&] { return update.IsDone(); });
    double longest = 0;
    for (auto _ : state) {
        // Otherwise the second turn would find the bundle in the cache and download nothing.
        assets.ClearBundleCache();
        const auto load = assets.DownloadDependencies("noise");
        longest = std::max(longest, RunUntil(app, [&] { return load.IsDone(); }));
        load.Release();
    }
    state.counters["longest frame ms"] = longest;
}
// Real time, because waiting for a transfer takes little processor time of this thread. Three
// turns are set, as each moves 100 MB.
BENCHMARK(HundredMegabytesIntoTheCache)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

}  // namespace
