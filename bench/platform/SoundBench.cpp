/*
 * Times the sound system in two ways: frames that mix one or 32 looping sources, and the start of
 * a clip that is new or already known. Clips are made ahead of the loops, except where making them
 * is the thing to measure.
 */
#include <benchmark/benchmark.h>

#include "platform/sound/Sound.h"
#include "platform/sound/VorbisWriter.h"
#include "support/Ears.h"

namespace {

void MixSources(benchmark::State& state) {
    TestApp app;
    for (int i = 0; i < state.range(0); ++i) {
        const Ref<AudioSource> source = app.World().Make("Source")->AddComponent<AudioSource>();
        source->SetClip(Ears::Tone("Tone", 1, 200 + 20 * float(i)));
        source->SetLooping(true);
        // Kept low because the sources add up: 32 * 0.03 = 0.96.
        source->SetVolume(0.03f);
        source->Play();
    }
    for (auto _ : state) app.Step();
}
BENCHMARK(MixSources)->Arg(1)->Arg(32)->Unit(benchmark::kMicrosecond);

// What a new sound costs the frame that first plays it, and a known one the next.
void PlayFile(benchmark::State& state) {
    TestApp app;
    AudioClip::Samples song{.channels = 2};
    // Halving i gives both channels of a pair the same value. The wave runs from -10'000 to 9800
    // and repeats after 100 pairs.
    for (int i = 0; i < 2 * 44100 * 5; ++i) song.values.push_back(int16_t(i / 2 % 100 * 200 - 10000));
    const std::string file = WriteVorbis(song);
    const Ref<AudioSource> source = app.World().Make("Source")->AddComponent<AudioSource>();
    const bool isNew = state.range(0);
    source->SetClip(AudioClip::FromVorbis("Song", file));
    for (auto _ : state) {
        // A fresh clip from the same bytes has nothing left over from an earlier play.
        if (isNew) source->SetClip(AudioClip::FromVorbis("Song", file));
        source->Stop();
        source->Play();
    }
}
BENCHMARK(PlayFile)->ArgName("new")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

}  // namespace
