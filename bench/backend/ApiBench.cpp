/*
 * Times how long it takes to cache one user's save while twenty users have one. The storage is
 * built by hand from its prefix and GUID providers, and the service gets null for what caching
 * does not need here.
 */
#include <benchmark/benchmark.h>

#include "backend/api/GameSavesService.h"
#include "platform/description/Register.h"
#include "support/TestApp.h"

namespace {

// As much as a child who plays a lot has to keep.
struct Save {
    DateTime Timestamp;
    Dictionary<std::string, int> Counts;
    int32_t Version() const { return 1; }
    BOOST_DESCRIBE_CLASS(Save, (), (Timestamp, Counts), (), ())
};
PLATFORM_REGISTER(Save)

}  // namespace

static void SaveCachedAmongTwentyUsers(benchmark::State& state) {
    using namespace Fenn::Foundation;
    TestApp app;
    const auto prefixes = std::make_shared<Storage::EnvironmentPrefixProvider>();
    const auto guids = std::make_shared<DefaultSharedGUIDManager>();
    const auto storage = std::make_shared<Storage::StorageManager>(prefixes, guids);
    Fenn::GamingService::GameSavesService saves({}, nullptr, nullptr, storage);
    Save save;
    // Fifty separate keys, from farm_sorting_0 to farm_sorting_49.
    for (int i = 0; i < 50; ++i) save.Counts["farm_sorting_" + std::to_string(i)] = i;
    for (int user = 0; user < 20; ++user) saves.CacheSaveData(user, save);
    // User 7 is one of the twenty from 0 to 19, so the number of users does not grow with the
    // iterations.
    for (auto _ : state) saves.CacheSaveData(7, save);
}
BENCHMARK(SaveCachedAmongTwentyUsers)->Unit(benchmark::kMillisecond);
