/*
 * Tests an audio manager that plays clips on three channels, for music, effects and voices, each
 * with rules of its own. Playing returns a lease that turns false when its source has gone back to
 * the channel, so the tests watch the leases as well as what ears hears. Run times are chosen
 * around the clips of the shared fixture: 1 s for hello and again, 0.2 s for pop. Mutes, mixer
 * levels, waits and calls with nothing to play are covered too.
 */
#include <cmath>
#include <set>

#include "platform/assets/Assets.h"
#include "platform/tasks/Waits.h"
#include "presentation/audio_manager/Bandstand.h"

using namespace Fenn::AudioManager;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

struct AudioManagerTest : testing::Test, Bandstand {
    // Counts the objects below a channel, idle ones included, so a result of 1 shows that a source
    // was used again.
    size_t Sources(const std::string& channel) { return app.Find("Manager/" + channel)->Children().size(); }
};

}  // namespace

TEST_F(AudioManagerTest, AVoiceInterruptsTheOneBeforeAndNeverLoops) {
    const SourceLease first = manager->Play(hello, AudioType::VO, PlaybackType::QUEUE);
    EXPECT_THAT(ears.Playing(), ElementsAre("hello (VO)"));
    // A loop is asked for, yet the voice falls silent after its one second.
    const SourceLease second = manager->Play(again, AudioType::VO, PlaybackType::LOOP);
    EXPECT_THAT(ears.Playing(), ElementsAre("again (VO)"));
    EXPECT_FALSE(first);
    app.Run(1.4);
    EXPECT_THAT(ears.Playing(), IsEmpty());
    // The lease outlives the clip: it holds 1.4 s after the start and is gone at 1.6 s.
    EXPECT_TRUE(second);
    app.Run(0.2);
    EXPECT_FALSE(second);
    EXPECT_EQ(Sources("VO"), 1u);
}

TEST_F(AudioManagerTest, NobodySaysTheSameTwiceInARow) {
    const auto speak = [&] {
        return manager->PlayRandom({hello, again, pop}, AudioType::VO, PlaybackType::ONESHOT).Clip();
    };
    std::set<std::shared_ptr<AudioClip>> heard;
    for (int i = 0; i < 20; ++i) {
        const auto line = speak();
        // Calls speak a second time, so each round compares two draws in a row. The set collects
        // the first of each pair, and 20 of them make it very unlikely to miss one of the three
        // clips.
        EXPECT_NE(line, speak());
        heard.insert(line);
    }
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(AudioManagerTest, QueuedVoicesSpeakInOrderAndNobodyInterruptsThem) {
    // The final argument sets these voices apart from those of the first test, which were queued
    // without it and could be interrupted.
    manager->Play(hello, AudioType::VO, PlaybackType::QUEUE, 1, true);
    manager->Play(pop, AudioType::VO, PlaybackType::QUEUE, 1, true);
    app.Step();
    manager->Play(again, AudioType::VO);
    EXPECT_THAT(ears.Playing(), UnorderedElementsAre("hello (VO)", "again (VO)"));
    // Ends the ordinary voice alone; the queue speaks on.
    manager->StopAll();
    EXPECT_THAT(ears.Playing(), ElementsAre("hello (VO)"));
    // Just past the end of hello, when pop has taken over. Another 0.2 s then finishes pop as
    // well.
    app.Run(1.05);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (VO)"));
    app.Run(0.2);
    EXPECT_THAT(ears.Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, ASourceGoesBackOnceAndAsItWas) {
    SourceLease first = manager->Play(pop, AudioType::SFX, PlaybackType::ONESHOT, 0.3f);
    // Pitch and mute are changed so that the next sound would betray a source handed back without
    // a reset.
    first.SetPitch(2);
    first.SetMuted(true);
    app.Run(0.1);
    first.GiveBack();
    EXPECT_THAT(ears.Playing(), IsEmpty());

    // The return that was due for the first sound does not reach the next one.
    const SourceLease second = manager->Play(hello, AudioType::SFX, PlaybackType::LOOP, -1);
    app.Run(2.5);
    EXPECT_EQ(Sources("SFX"), 1u);
    EXPECT_THAT(ears.Playing(), ElementsAre("hello (SFX)"));
    // A volume of -1 leaves the 0.8 of the source's template in place, and the 0.3 of the first
    // sound must not linger.
    EXPECT_FLOAT_EQ(second.Volume(), 0.8f);
    EXPECT_GT(ears.Loudness(), 0.1f);

    manager->Stop(AudioType::SFX);
    EXPECT_FALSE(second);
    // The source looped a moment ago. Silence after 1.2 s shows that the loop did not carry over
    // to a plain play.
    manager->Play(hello, AudioType::SFX);
    app.Run(1.2);
    EXPECT_THAT(ears.Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, AChannelDoesWithoutASourceThatWasDestroyed) {
    const SourceLease first = manager->Play(hello, AudioType::MUSIC, PlaybackType::LOOP);
    // Takes a source away behind the channel's back. Muting and stopping must then pass over the
    // gap and still reach the first one.
    manager->Play(again, AudioType::MUSIC, PlaybackType::LOOP).Source()->Object().Destroy();
    app.Step();
    manager->MuteAudio(AudioType::MUSIC, true);
    manager->StopAll();
    EXPECT_FALSE(first);
    EXPECT_THAT(ears.Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, AMuteHoldsForVoicesToComeAndForMusicThatPlays) {
    manager->Play(hello, AudioType::MUSIC, PlaybackType::LOOP);
    manager->Play(hello, AudioType::SFX, PlaybackType::LOOP);
    for (const AudioType type : {AudioType::MUSIC, AudioType::VO, AudioType::SFX})
        manager->MuteAudio(type, true);
    app.Run(0.2);
    // All three channels are muted, but the effect that was already playing is still heard.
    EXPECT_GT(ears.Loudness(), 0.4f);
    manager->Stop(AudioType::SFX);
    manager->Play(hello, AudioType::VO);
    app.Run(0.2);
    // Music that played and the voice that came after the mute are both silent, though both are
    // still listed as playing.
    EXPECT_NEAR(ears.Loudness(), 0, 0.01);
    EXPECT_EQ(ears.Playing().size(), 2u);
    manager->Stop(AudioType::MUSIC);
    // New music is audible again, so the mute held for the piece that was playing and not for the
    // channel.
    manager->Play(hello, AudioType::MUSIC);
    app.Run(0.2);
    EXPECT_GT(ears.Loudness(), 0.4f);
}

TEST_F(AudioManagerTest, WhoAnswersOnAndOnKeepsNobodyWaiting) {
    const Task<> wait = manager->WaitForSilence({});
    const auto talk = [&](int answers) {
        for (int i = 0; i < answers; ++i) {
            manager->Play(hello, AudioType::VO);
            // Each voice lasts 1 s and is replaced after 0.9 s, so silence never falls. The wait
            // is still open after 4.5 s of this but has given up by 9 s.
            app.Run(0.9);
        }
        return wait.IsDone();
    };
    EXPECT_FALSE(talk(5));
    EXPECT_TRUE(talk(5));
}

TEST_F(AudioManagerTest, EverySceneThatGoesSilencesAll) {
    app.Put("meadow.scene", R"({"objects": []})");
    // This scene is empty and the sounds belong to the manager outside it, yet unloading it must
    // end all three loops.
    const Ref<Scene> meadow = app.Open("meadow", SceneMode::Additive);
    for (const AudioType type : {AudioType::MUSIC, AudioType::VO, AudioType::SFX})
        manager->Play(hello, type, PlaybackType::LOOP);
    EXPECT_EQ(ears.Playing().size(), 3u);
    Detach(app.World().Unload(meadow));
    app.Step();
    EXPECT_THAT(ears.Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, LevelsBecomeDecibels) {
    const auto mixer = The<Assets>().Load<AudioMixer>("Mixer");
    manager->SetMasterVolume(0.5f);
    // Half the level is 20 * log10(0.5), about -6.02 dB. A level below 0 counts as 0 and gives
    // minus infinity.
    EXPECT_NEAR(*mixer->FindParameter("MasterVolume"), -6.02, 0.01);
    manager->SetMusicVolume(-1);
    EXPECT_EQ(*mixer->FindParameter("MusicVolume"), -INFINITY);
    manager->SetSFXVolume(1);
    EXPECT_EQ(*mixer->FindParameter("SFXVolume"), 0);
    // Voices use a straight scale from -80 to 0 dB with the level held between 0 and 1: 0.5 gives
    // -40, and 2 gives 0.
    for (const auto& [level, decibels] : {std::pair(-1.0f, -80.0f), {0.5f, -40.0f}, {2.0f, 0.0f}}) {
        manager->SetVOVolume(level);
        EXPECT_FLOAT_EQ(*mixer->FindParameter("VOVolume"), decibels);
    }
}

TEST_F(AudioManagerTest, WaitsLastAsLongAsTheirClip) {
    const auto odd = Ears::Tone("odd", 1.2345f);
    const Task<> real = manager->PlayAsync(odd, AudioType::SFX, PlaybackType::ONESHOT);
    const CancellationSource cancellation;
    const Task<> cancelled = manager->PlayRandomAsync({odd}, AudioType::SFX, cancellation.Token());
    const Task<> game = manager->PlayAsync(odd, AudioType::SFX, {}, 0.5f);
    // At half speed the one-shot still ends after 1.2345 s of real time, between the checks at 1.2
    // s and 1.25 s. The other wait follows game time and needs about 2.47 s, which the last run
    // passes at 2.55 s.
    The<Clock>().SetTimeScale(0.5);
    app.Run(1.2);
    cancellation.Cancel();
    EXPECT_FALSE(real.IsDone());
    app.Run(0.05);
    EXPECT_TRUE(real.IsDone());
    EXPECT_EQ(cancelled.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(game.IsDone());
    app.Run(1.3);
    EXPECT_TRUE(game.IsDone());
}

TEST_F(AudioManagerTest, NothingToPlayIsSaidAndEndsAtOnce) {
    // One message for each of the five null clips below. The waits must be done on return, as no
    // step is taken.
    for (int i = 0; i < 5; ++i) app.Expect("Failed to play sound.");
    EXPECT_FALSE(manager->Play(nullptr, AudioType::SFX));
    EXPECT_TRUE(manager->PlayAsync(nullptr, AudioType::VO, PlaybackType::ONESHOT).IsDone());
    EXPECT_TRUE(manager->PlayAsync(nullptr, AudioType::VO, {}, 1).IsDone());
    EXPECT_TRUE(manager->PlayRandomAsync({nullptr}, AudioType::VO, PlaybackType::ONESHOT).IsDone());
    EXPECT_TRUE(manager->PlayRandomAsync({nullptr}, AudioType::VO, CancellationToken()).IsDone());
    EXPECT_FALSE(manager->PlayRandom({}, AudioType::SFX, PlaybackType::ONESHOT));
    EXPECT_TRUE(app.HasLogged("AudioClip list is empty."));
    EXPECT_FALSE(manager->Play(pop, AudioType::SFX, PlaybackType::NONE));
    EXPECT_TRUE(app.HasLogged("Unexpected type NONE"));
    EXPECT_FALSE(manager->Play(pop, AudioType::NONE));
    EXPECT_THAT(ears.Playing(), IsEmpty());
}
