/*
 * Times two basics without an app: reading a settings document of about 100 KB from JSON, and
 * drawing circles into a FastTexture. The document is written by the same serializer that reads
 * it, from types described and registered here.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/drawing/FastTexture.h"
#include "core/json/DefaultJsonSerializer.h"
#include "platform/description/Register.h"

namespace {

struct Toy {
    std::string name;
    std::string picture;
    float weight = 0;
    int age = 0;
    bool isNew = false;
    DateTime made;
    std::vector<int> sizes;
    BOOST_DESCRIBE_CLASS(Toy, (), (name, picture, weight, age, isNew, made, sizes), (), ())
};
PLATFORM_REGISTER(Toy)

struct Settings {
    std::vector<std::shared_ptr<Toy>> toys;
    Dictionary<std::string, std::string> texts;
    BOOST_DESCRIBE_CLASS(Settings, (), (toys, texts), (), ())
};
PLATFORM_REGISTER(Settings)

std::string SettingsDocument(size_t bytes) {
    const Olm_Core::Converter::DefaultJsonSerializer serializer;
    Settings settings;
    // Has no end of its own: the loop is left by the return once the text is long enough.
    for (int i = 0;; ++i) {
        settings.toys.push_back(std::make_shared<Toy>(Toy{fmt::format("toy {}", i),
                                                          fmt::format("toys/{}", i),
                                                          0.1f * float(i),
                                                          i % 9,
                                                          i % 2 == 0,
                                                          {},
                                                          {1, 2, 3}}));
        // The number makes each key new, so that the texts grow along with the toys.
        settings.texts[fmt::format("text {}", i)] = "Once upon a time there was a small kite.";
        // Serializing is costly, so the length is only looked at after 50, 100, 150 toys and so
        // on. The text can be longer than asked for by up to 50 toys.
        if (i % 50 != 49) continue;
        std::string text = serializer.Serialize(settings);
        if (text.size() >= bytes) return text;
    }
}

}  // namespace

static void SettingsRead(benchmark::State& state) {
    const std::string text = SettingsDocument(100'000);
    const Olm_Core::Converter::DefaultJsonSerializer serializer;
    for (auto _ : state) benchmark::DoNotOptimize(serializer.Deserialize<Settings>(text));
    // Lets the library report bytes per second as well, from the true length of the text and not
    // the 100,000 asked for.
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
BENCHMARK(SettingsRead)->Unit(benchmark::kMillisecond);

static void StrokeOf100Dots(benchmark::State& state) {
    Fenn::Foundation::FastTexture page(1024, 768, PixelFormat::Rgba8, Mips::None, 1);
    page.Fill(Colour());
    // The dots run from (100, 100) to (892, 595). With a radius of 20 they stay inside the page,
    // and at about 9.4 pixels apart they overlap like a real stroke.
    for (auto _ : state)
        for (int i = 0; i < 100; ++i) page.DrawCircle(100 + 8 * i, 100 + 5 * i, 20, {1, 0, 0});
}
BENCHMARK(StrokeOf100Dots)->Unit(benchmark::kMillisecond);
