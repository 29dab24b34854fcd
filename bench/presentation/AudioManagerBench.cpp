#include <benchmark/benchmark.h>

#include "presentation/audio_manager/Bandstand.h"

using namespace Fenn::AudioManager;

namespace {

// A touch whose sound has been heard before; among others that play.
void StartSoundOnItsChannel(benchmark::State& state) {
    Bandstand stand;
    const auto play = [&](AudioManager::PlaybackType type) {
        return stand.manager->Play(stand.pop, AudioManager::AudioType::SFX, type);
    };
    for (int i = 0; i < state.range(0); ++i) play(AudioManager::PlaybackType::LOOP);
    play(AudioManager::PlaybackType::ONESHOT).GiveBack();
    for (auto _ : state) {
        SourceLease source = play(AudioManager::PlaybackType::ONESHOT);
        state.PauseTiming();
        source.GiveBack();
        stand.app.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(StartSoundOnItsChannel)->Arg(0)->Arg(8)->Unit(benchmark::kMicrosecond);

}  // namespace
