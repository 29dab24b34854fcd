/*
 * Plays generated tones and encoded songs through the platform's sound code and checks what can be
 * heard. A test builds a source on a new object, lets simulated time pass by stepping the app, and
 * then asks the ears for loudness or for the names of the running sounds. Time passes only when a
 * test steps the app, so positions can be compared with exact sums of frames. The later tests add
 * mixers read from data files, then clips loaded from Ogg Vorbis files that the tests write
 * themselves.
 */
#include <cmath>
#include <limits>

#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/runtime/Rest.h"
#include "platform/sound/Sound.h"
#include "platform/sound/SourceLease.h"
#include "platform/sound/VorbisWriter.h"
#include "support/Ears.h"

namespace {

struct SoundTest : testing::Test {
    Ref<AudioSource> Source(std::shared_ptr<AudioClip> clip = nullptr) {
        const Ref<AudioSource> source = app.World().Make("Source")->AddComponent<AudioSource>();
        source->SetClip(std::move(clip));
        return source;
    }

    TestApp app;
    // Must stay below app, because members are built in the order of their declaration and this
    // one takes app by reference.
    Ears ears{app};
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(SoundTest, AClipIsHeardInItsFirstFrameAndRunsItsTime) {
    const Ref<AudioSource> source = Source(Ears::Tone("Bell", 0.5f));
    EXPECT_FLOAT_EQ(source->Clip()->Length(), 0.5f);
    app.Step();
    EXPECT_EQ(ears.Loudness(), 0);

    source->Play();
    // With the time scale at 0 the sound still advances by one frame, so playback does not follow
    // scaled game time.
    The<Clock>().SetTimeScale(0);
    app.Step();
    EXPECT_GT(ears.Loudness(), 0.1f);
    EXPECT_NEAR(source->Position(), TestApp::frame, 1e-3);

    app.Run(0.45);
    EXPECT_TRUE(source->IsPlaying());
    // One frame and 0.45 s have been played by now, so another 0.05 s goes past the clip's 0.5 s.
    // The source then stops by itself and its position returns to 0.
    app.Run(0.05);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Position(), 0);
    app.Step();
    EXPECT_EQ(ears.Loudness(), 0);
}

TEST_F(SoundTest, SettingsAreHeard) {
    const Ref<AudioSource> source = Source(Ears::Tone("Hum", 2));
    source->SetLooping(true);
    source->Play();
    // Each call also moves the sound on by 0.1 s. The position checks below depend on how often it
    // was called.
    const auto loudness = [&] {
        app.Run(0.1);
        return ears.Loudness();
    };
    const float full = loudness();
    source->SetVolume(0.5f);
    EXPECT_NEAR(loudness(), full / 2, 0.01);
    // A volume above the range is clamped to 1, not refused, so the sound is as loud as at the
    // start.
    source->SetVolume(7);
    EXPECT_EQ(source->Volume(), 1);
    EXPECT_NEAR(loudness(), full, 0.01);
    source->SetMuted(true);
    EXPECT_NEAR(loudness(), 0, 1e-3);
    source->SetMuted(false);

    source->Pause();
    // Four measurements of 0.1 s have run, so this is about 0.4 s. The measurement during the
    // pause must leave it unchanged.
    const float position = source->Position();
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_NEAR(loudness(), 0, 1e-3);
    EXPECT_EQ(source->Position(), position);
    source->Play();
    EXPECT_NEAR(loudness(), full, 0.01);
    EXPECT_NEAR(source->Position(), position + 0.1f, 0.01);

    source->SetPitch(2);
    app.Run(1);
    // At pitch 2 one second covers two seconds of the clip. From about 0.4 the position goes to
    // 0.5 and then to 2.5, and the clip's length of 2 is taken off, which leaves 0.5.
    EXPECT_NEAR(source->Position(), position + 2.1f - 2, 0.01) << "a loop starts again at 0";
}

TEST_F(SoundTest, ASoundPlayedOnceLiesOverTheRunningOne) {
    const Ref<AudioSource> source = Source(Ears::Tone("Song", 1));
    source->Play();
    source->PlayOnce(Ears::Tone("Plop", 0.2f));
    EXPECT_EQ(ears.Playing(), (Names{"Song", "Plop"}));
    // 0.3 s is longer than the 0.2 s of the second tone but shorter than the 1 s of the first, so
    // just one of them has ended.
    app.Run(0.3);
    EXPECT_EQ(ears.Playing(), Names{"Song"});
    source->PlayOnce(Ears::Tone("Plop", 0.2f));
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, WhatIsSwitchedOffIsSilentAndForgetsWhatItPlayed) {
    const Ref<AudioSource> source = Source(Ears::Tone("Song", 1));
    source->Play();
    source->Object().SetActive(false);
    // Playing on an inactive object has no effect and is not remembered either: after it is
    // switched on again, the source is still silent.
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->Object().SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, SoundRestsWhileTheAppIsPaused) {
    const Ref<AudioSource> source = Source(Ears::Tone("Song", 1));
    source->Play();
    The<Notices>().SetPaused(true);
    app.Run(2);
    The<Notices>().SetPaused(false);
    app.Step();
    // Two seconds passed during the pause, twice the length of the clip, yet the position shows
    // only the one frame after it.
    EXPECT_NEAR(source->Position(), TestApp::frame, 1e-3);
}

TEST_F(SoundTest, LoopsGoOnThroughAnotherDevice) {
    const auto play = [&](const std::string& name, bool loops) {
        const Ref<AudioSource> source = Source(Ears::Tone(name, 1));
        source->SetLooping(loops);
        source->SetMuted(true);  // nobody wants to hear a test
        source->Play();
        return source;
    };
    play("Song", true);
    play("Bell", false);
    const Ref<AudioSource> paused = play("Engine", true);
    paused->Pause();

    // Changing the output twice replaces the device and comes back to the rendered one that the
    // ears listen to. The running loop is taken along, while the sound that plays just once is
    // dropped.
    The<Sound>().SetOutput(Sound::Output::Speakers);
    The<Sound>().SetOutput(Sound::Output::Rendered);
    EXPECT_EQ(ears.Playing(), Names{"Song"});
    // A paused loop survives the change as well, but it is not listed as playing until it is
    // resumed.
    paused->Unpause();
    EXPECT_EQ(ears.Playing(), (Names{"Song", "Engine"}));
}

TEST_F(SoundTest, AnEndedLeaseCannotTouchTheNextSound) {
    const Ref<AudioSource> source = Source(Ears::Tone("Plop", 1));
    source->SetVolume(0.8f);
    // What is set through a lease reaches the source itself, but only for as long as the lease
    // lasts. The 0.8 set before lending is what the source must have again afterwards.
    const SourceLease first = source->Lend();
    first.SetVolume(0.1f);
    first.SetLooping(true);
    first.Play();

    // Switching the object off ends the lease, and with it go the volume of 0.1 and the looping
    // that were set through it.
    source->Object().SetActive(false);  // as pools do
    source->Object().SetActive(true);
    EXPECT_FALSE(first);
    EXPECT_EQ(source->Volume(), 0.8f);
    EXPECT_FALSE(source->IsLooping());

    int returned = 0;
    SourceLease second = source->Lend([&] { ++returned; });
    second.Play();
    // The first lease has ended, so these calls must do nothing, although the same source now
    // plays for the second lease. Without that, an old holder could stop or detune a sound that
    // belongs to somebody else.
    first.Stop();
    first.SetPitch(3);
    EXPECT_TRUE(second.IsPlaying());
    EXPECT_EQ(source->Pitch(), 1);

    // Copies share one lease: giving back the second one ends this copy too. Giving back twice is
    // allowed and runs the callback once.
    const SourceLease copy = second;
    second.GiveBack();
    second.GiveBack();
    EXPECT_EQ(returned, 1);
    EXPECT_FALSE(copy);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, AMixerIsHeardThroughItsGroups) {
    app.Put("Mixer.data",
            R"({"$type": "AudioMixer", "groups": [{"name": "Master", "parameter": "MasterVolume",
        "groups": [{"name": "Music", "parameter": "MusicVolume", "volume": -20}, {"name": "SFX"}]}]})");
    app.Put("radio.template", R"({"name": "Radio", "components": [
        {"$type": "AudioSource", "group": "Mixer/Music", "loop": true, "volume": 0.5}]})");
    const Ref<AudioSource> radio = app.Copy("radio")->Find<AudioSource>();
    EXPECT_EQ(radio->Volume(), 0.5f);
    EXPECT_TRUE(radio->IsLooping());
    // The template's own volume of 0.5 is raised to 1, so that the group's setting is the only
    // thing that makes the sound quiet.
    radio->SetVolume(1);
    radio->SetClip(Ears::Tone("Song", 1));
    radio->Play();
    EXPECT_EQ(ears.Playing(), Names{"Song (Music)"});
    const auto loudness = [&] {
        app.Run(0.1);
        return ears.Loudness();
    };
    const float quiet = loudness();

    const auto mixer = The<Assets>().Load<AudioMixer>("Mixer");
    EXPECT_EQ(mixer->FindParameter("MusicVolume"), -20);
    EXPECT_TRUE(mixer->SetParameter("MusicVolume", 0));
    // Mixer values are decibels: -20 dB is a factor of 10^(-20/20) = 0.1, so going to 0 dB makes
    // the sound ten times as loud.
    EXPECT_NEAR(loudness(), quiet * 10, 0.02);
    // Minus infinity is a legal value and means silence. It is set on the outer group, so it also
    // reaches the music group inside.
    EXPECT_TRUE(mixer->SetParameter("MasterVolume", -std::numeric_limits<float>::infinity()));
    EXPECT_NEAR(loudness(), 0, 1e-3);

    // Parameters are found by their own names, not by the name of the group. An unknown one gives
    // false or an empty result, whereas NaN is refused with an exception.
    EXPECT_FALSE(mixer->SetParameter("Music", 0));
    EXPECT_FALSE(mixer->FindParameter("SFXVolume"));
    EXPECT_THROW(static_cast<void>(mixer->SetParameter("MasterVolume", NAN)), ArgumentError);

    app.Put("odd.template",
            R"({"name": "Odd", "components": [{"$type": "AudioSource", "group": "Mixer/Musik"}]})");
    try {
        app.Copy("odd");
        // FAIL reports that no exception came. The message of the expected one must suggest the
        // group whose name is nearest to the misspelt one.
        FAIL() << "A group that is not there was found.";
    } catch (const FormatError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("did you mean 'Music'?"));
    }
}

TEST_F(SoundTest, TheDisplayMayGoDarkToMusicButNotToABand) {
    app.Put("Mixer.data", R"({"$type": "AudioMixer", "groups": [
        {"name": "Music", "isBackground": true}, {"name": "Band"}]})");
    const auto mixer = The<Assets>().Load<AudioMixer>("Mixer");
    const Ref<AudioSource> source = Source(Ears::Tone("Song", 1));
    source->SetLooping(true);
    source->Play();
    source->SetGroup(mixer->FindGroup("Music"));
    The<Rest>().HearTouch();
    The<Notices>().SetPaused(true);
    // A single frame of 601 s. The app is paused meanwhile, so the time counts as rest since the
    // touch while the song stands still.
    app.Step(601);
    The<Notices>().SetPaused(false);
    app.Step();
    EXPECT_TRUE(The<Rest>().IsLong());
    // The same song keeps playing, and only its group changes. Without isBackground a running
    // sound counts as activity, and the rest is no longer long in the next frame.
    source->SetGroup(mixer->FindGroup("Band"));
    app.Step();
    EXPECT_FALSE(The<Rest>().IsLong());
}

TEST_F(SoundTest, MusicIsSofterWhileSomebodySpeaks) {
    app.Put("Mixer.data", R"({"$type": "AudioMixer", "groups": [
        {"name": "Music", "yieldsTo": "Speech", "yieldsBy": 6}, {"name": "Speech", "parameter": "SpeechVolume"}]})");
    const auto mixer = The<Assets>().Load<AudioMixer>("Mixer");
    const auto music = mixer->FindGroup("Music");
    const Ref<AudioSource> speaker = Source(Ears::Tone("Hello", 1));
    speaker->SetGroup(mixer->FindGroup("Speech"));
    const auto softestWhileItSpeaks = [&] {
        // Three seconds let an earlier speech of 1 s end and the music return to exactly 1. The
        // speech is then measured at 0.9 s, while it is still running.
        app.Run(3);
        EXPECT_EQ(music->Gain(), 1);
        speaker->Play();
        app.Run(0.9);
        return music->Gain();
    };
    // yieldsBy is in decibels: 10^(-6/20) is about 0.5.
    EXPECT_NEAR(softestWhileItSpeaks(), 0.5, 0.01);
    app.Run(0.5);
    EXPECT_LT(music->Gain(), 0.9f) << "it takes its time to come back";
    // Speech that cannot be heard must not lower the music, whether its source is muted or its
    // group is turned down to -80 dB.
    speaker->SetMuted(true);
    EXPECT_EQ(softestWhileItSpeaks(), 1);
    speaker->SetMuted(false);
    EXPECT_TRUE(mixer->SetParameter("SpeechVolume", -80));
    EXPECT_EQ(softestWhileItSpeaks(), 1);

    app.Put("Odd.data", R"({"$type": "AudioMixer", "groups": [{"name": "Music", "yieldsTo": "Speach"}]})");
    EXPECT_THROW(The<Assets>().Load<AudioMixer>("Odd"), Error);
}

TEST_F(SoundTest, WhatIsBrokenOffFades) {
    AudioClip::Samples hum{.rate = 8000};
    // A sawtooth of 20 samples from -10000 to 9000, which is 400 Hz at this rate, for 11 seconds.
    for (int i = 0; i < 8000 * 11; ++i) hum.values.push_back(int16_t(i % 20 * 1000 - 10000));
    app.Put("song.ogg", WriteVorbis(hum));
    const auto framesToSilence = [&](std::shared_ptr<AudioClip> clip) {
        const Ref<AudioSource> source = Source(std::move(clip));
        source->Play();
        app.Run(0.1);
        source->Object().Destroy();
        int frames = 0;
        // Steps until nothing is left to hear. A loss of 0.2 or more within one frame would be a
        // hard cut, which is heard as a click.
        for (float before = ears.Loudness(); before > 0; ++frames) {
            app.Step();
            EXPECT_GT(ears.Loudness(), before - 0.2f) << frames;
            before = ears.Loudness();
        }
        return frames;
    };
    // The generated tone fades within 0.05 s and the song loaded from a file within 0.4 s, each
    // with two frames of tolerance.
    EXPECT_NEAR(framesToSilence(Ears::Tone("Bell", 1)), 0.05 / TestApp::frame, 2);
    EXPECT_NEAR(framesToSilence(The<Assets>().Load<AudioClip>("song")), 0.4 / TestApp::frame, 2);
}

TEST_F(SoundTest, ALongFileIsUnpackedWhileItPlays) {
    AudioClip::Samples noise{.rate = 22050, .channels = 2};
    // The values of both channels alternate, so i / 2 is the sample frame and both sides are
    // alike. 50 frames to a wave at 22050 give 441 Hz.
    for (int i = 0; i < 2 * 22050 * 6; ++i) noise.values.push_back(int16_t(i / 2 % 50 * 400 - 10000));
    app.Put("song.ogg", WriteVorbis(noise));
    const Ref<AudioSource> source = Source(The<Assets>().Load<AudioClip>("song"));
    EXPECT_NEAR(source->Clip()->Length(), 6, 1e-3);
    source->SetLooping(true);
    source->Play();
    app.Step();
    const float first = ears.Loudness();
    EXPECT_GT(first, 0.05f);
    app.Step(5.5);  // one long frame
    EXPECT_NEAR(ears.Loudness(), first, 0.05);
    EXPECT_NEAR(source->Position(), 5.5f + TestApp::frame, 1e-2);
    // 5.5 s and 1 s make 6.5 s, and the file of 6 s starts again on the way, which leaves 0.5 s
    // and the first frame.
    app.Step(1);
    EXPECT_NEAR(source->Position(), 0.5f + TestApp::frame, 1e-2);
    EXPECT_NEAR(ears.Loudness(), first, 0.05);
}

TEST_F(SoundTest, ASongIsRepeatedWithoutAGap) {
    AudioClip::Samples hum{.rate = 8000};
    for (int i = 0; i < 8000 * 11; ++i) hum.values.push_back(int16_t(i % 20 * 1000 - 10000));
    app.Put("song.ogg", WriteVorbis(hum));
    const Ref<AudioSource> source = Source(The<Assets>().Load<AudioClip>("song"));
    source->SetLooping(true);
    source->Play();
    app.Run(0.1);
    const float full = ears.Loudness();
    // Starts at 2 because 0.1 s has already run. Up to 24.9 s the song of 11 s begins again twice,
    // at 11 and at 22, and a gap there would show as a drop in loudness.
    for (int tenths = 2; tenths < 250; ++tenths) {
        app.Run(0.1);
        EXPECT_NEAR(ears.Loudness(), full, 0.05) << tenths;
        EXPECT_NEAR(source->Position(), std::fmod(float(tenths) / 10, 11.0f), 0.02);
    }
    source->SetLooping(false);
    // The last position was about 2.9 s, so the remaining 8.1 s end within these 12 s.
    app.Run(12);
    EXPECT_FALSE(source->IsPlaying());
}

// A sound card plays on while the app is busy with one long frame.
TEST_F(SoundTest, ASoundKeepsItsPlaceWhileItWaitsForMore) {
    const auto play = [&](const std::string& name, float seconds) {
        AudioClip::Samples silence;
        silence.values.resize(size_t(float(silence.rate) * seconds));
        app.Put(name + ".ogg", WriteVorbis(silence));
        const Ref<AudioSource> source = Source(The<Assets>().Load<AudioClip>(name));
        source->SetLooping(true);
        source->Play();
        return source;
    };
    const Ref<AudioSource> song = play("song", 12), brush = play("brush", 0.5f);
    std::vector<float> heard(2 * Sound::renderRate);
    // Renders straight from the OpenAL device, without a step of the app, so nothing can supply
    // more of the song in the meantime. The buffer has room for two values in each of the
    // renderRate sample frames.
    alcRenderSamplesSOFT(alcGetContextsDevice(alcGetCurrentContext()), heard.data(), Sound::renderRate);
    const float reached = song->Position();
    EXPECT_GE(reached, 0.5f);
    // The first frame afterwards must continue from the place that was reached, neither starting
    // over nor skipping what was missed.
    app.Step();
    EXPECT_NEAR(song->Position(), reached + TestApp::frame, 1e-2);
    app.Run(1);
    EXPECT_TRUE(brush->IsPlaying());
}

TEST_F(SoundTest, ADamagedFileIsSilentWithOneLine) {
    app.Put("broken.ogg", "OggS, or so it says");
    // Loading succeeds even though the content is no Ogg file. The damage shows as this one
    // announced log line, a length of 0 and a source that does not stay playing.
    app.Expect("The sound 'broken' cannot be played");
    const Ref<AudioSource> source = Source(The<Assets>().Load<AudioClip>("broken"));
    source->Play();
    app.Step();
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Clip()->Length(), 0);
}
