/*
 * Times how long the audio service takes to start a sound it has played before, alone or beside
 * eight others.
 */
#include <benchmark/benchmark.h>

#include "presentation/audio/AudioApp.h"

using namespace Olm_Core::Audio;

namespace {

// A touch whose sound has been heard before; among others that play.
void StartLoadedSound(benchmark::State& state) {
    AudioApp audio;
    const AudioData pop = AudioApp::Sound("pop", AudioClipUnloadType::Scope);
    audio.service->PlayAudio(pop);
    for (int i = 0; i < state.range(0); ++i) audio.service->PlayAudio(pop, true);
    audio.app.Run(0.3);
    for (auto _ : state) {
        const AudioPlayTokenPointer token = audio.service->PlayAudio(pop);
        // Stopping is not timed, but it is needed: otherwise the started sounds would pile up from
        // turn to turn.
        state.PauseTiming();
        audio.service->StopAudio(token);
        audio.app.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(StartLoadedSound)->Arg(0)->Arg(8)->Unit(benchmark::kMicrosecond);

}  // namespace
