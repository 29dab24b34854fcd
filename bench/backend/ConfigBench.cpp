/*
 * Times the reading of a large remote configuration from JSON. The text is made beforehand by the
 * same serializer that reads it, from a model that grows until its text is long enough.
 */
#include <benchmark/benchmark.h>

#include "backend/configs/RemoteConfig.h"
#include "core/json/DefaultJsonSerializer.h"
#include "support/TestApp.h"

using namespace Varrow::Tindle::Configs;

// The server's answer with a document of the given size, most of it addresses in many languages.
static std::string AnswerOf(size_t bytes, const Olm_Core::Converter::IDataSerializer& json) {
    GameConfigModelDto model;
    model.data = std::make_shared<Data::RemoteConfig>();
    model.data->UrlsConfig = std::make_shared<URLs::URLsConfig>();
    model.data->FeaturedCategoryConfig = std::make_shared<MainMenu::FeaturedCategoryConfig>();
    std::vector<std::string>& featured = model.data->FeaturedCategoryConfig->Activities.emplace();
    std::string text;
    // Serializes everything anew after each language, to measure the length. The text therefore
    // ends at or just above the size asked for, by less than one more language; with a size of 0
    // it stays empty.
    for (int i = 0; text.size() < bytes; ++i) {
        URLs::URLsList language{.Language = "Language" + std::to_string(i)};
        for (const char* key : {"FAQ", "RateApp", "ContactUs", "PrivacyPolicy", "TermsOfService"})
            language.Urls.push_back({key, "https://example.org/" + language.Language + "/" + key});
        model.data->UrlsConfig->UrlsList.push_back(std::move(language));
        featured.push_back("farm_sorting_" + std::to_string(i));
        // The model is wrapped in a list, as the reader below expects a list and takes its first
        // element.
        text = json.Serialize(std::vector{model});
    }
    return text;
}

static void ReadConfiguration(benchmark::State& state) {
    TestApp app;
    const Olm_Core::Converter::DefaultJsonSerializer json;
    // 102400 bytes, built once before the loop.
    const std::string text = AnswerOf(100 * 1024, json);
    for (auto _ : state)
        benchmark::DoNotOptimize(json.Deserialize<std::vector<GameConfigModelDto>>(text).front().Data());
}
BENCHMARK(ReadConfiguration)->Unit(benchmark::kMillisecond);
