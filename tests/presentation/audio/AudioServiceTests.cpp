/*
 * Exercises the service that plays clips on a pool of audio sources, from loading a clip to giving
 * its source back. A play call returns a token at once, while the clip may still have to load, so
 * the tests wait for the token's source or let the app run before they ask ears what is heard. The
 * token then tells when the sound is over, and use counts and held loads show whether the clip was
 * let go. Further tests reach the same service through aliases, localized lines and config
 * entries, and check mutes across two services.
 */
#include <functional>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/locales/Locales.h"
#include "presentation/audio/AudioApp.h"
#include "presentation/audio/AudioStartup.h"
#include "support/Outcome.h"

using namespace Olm_Core::Audio;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Sounds as data would hold them.
class Songbook : public DataAsset {
public:
    std::vector<AudioData> sounds;
    // An entry may be an object, a bare string of table and key, or null; the language test reads
    // all three forms.
    std::vector<LocalizedAudioData> lines;

    BOOST_DESCRIBE_CLASS(Songbook, (DataAsset), (sounds, lines), (), ())
};
PLATFORM_REGISTER(Songbook)

class AudioServiceTest : public testing::Test, protected AudioApp {
protected:
    // Returns when the source is sounding, so that later run times count from the start of the
    // sound and not from the call. Use it just for sounds that do start: the token is used without
    // a null check, and a missing clip would never meet the condition.
    AudioPlayTokenPointer PlayLoaded(const AudioData& sound, bool isLoop = false) {
        const AudioPlayTokenPointer token = service->PlayAudio(sound, isLoop);
        app.RunUntil([&] { return token->audioSource.IsPlaying(); });
        return token;
    }

    // The count is looked up by the clip id of a token, so a token that never plays is made to
    // carry it.
    int Uses(const std::string& clip) {
        return project->Resolve<IAudioClipsUsageContainer>()->GetAudioReferencesUsagesCount(
            AudioPlayToken({.audioClipID = clip}));
    }

    // Counts the loads still held, which is not the same as the uses: a clip played with
    // Unload::Scope stays held after its sound has ended.
    static size_t LoadedAssets() { return The<KeyedAssets>().HeldLoads().size(); }
};

}  // namespace

TEST_F(AudioServiceTest, ALoadedSoundStartsInTheFrameOfTheCall) {
    const AudioPlayTokenPointer first = service->PlayAudio(Sound("pop", Unload::Scope));
    EXPECT_TRUE(first->IsValid());
    const Task<> end = first->GetAwaiter();
    app.RunUntil([&] { return first->audioSource.IsPlaying(); }, 0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    // The awaited task is open 0.15 s after the start and done at 0.25 s, which brackets the end
    // of the short pop.
    app.Run(0.15);
    EXPECT_FALSE(end.IsDone());
    app.Run(0.1);
    EXPECT_TRUE(end.IsDone());
    EXPECT_FALSE(first->IsValid());

    // The clip is still held from the first call because of Unload::Scope, so it needs no new load
    // and is audible after a single step.
    service->PlayAudio(Sound("pop"));
    app.Step();
    EXPECT_GT(ears.Loudness(), 0.05f);
    // Data without a clip gives no token at all, whereas an unknown or empty alias gives a token
    // that is not valid.
    EXPECT_EQ(service->PlayAudio(AudioData()), nullptr);
}

TEST_F(AudioServiceTest, AClipIsUnloadedWhenItsLastUseEnds) {
    PlayLoaded(Sound("pop"));
    app.Run(0.1);
    // Starts about 0.1 s after the first pop, so the two overlap and end one after the other. At
    // 0.25 s the first is over and the count falls from 2 to 1; at 0.4 s both are over and the
    // clip is unloaded.
    PlayLoaded(Sound("pop"));
    EXPECT_EQ(Uses("pop"), 2);
    app.Run(0.15);
    EXPECT_EQ(Uses("pop"), 1);
    EXPECT_EQ(LoadedAssets(), 1u);
    app.Run(0.15);
    EXPECT_EQ(Uses("pop"), 0);
    EXPECT_EQ(LoadedAssets(), 0u);

    // With Unload::Scope the end of the sound does not unload the clip; closing the activity does.
    PlayLoaded(Sound("pop", Unload::Scope));
    app.Run(0.3);
    EXPECT_EQ(LoadedAssets(), 1u);
    activity->Close();
    EXPECT_EQ(LoadedAssets(), 0u);
}

TEST_F(AudioServiceTest, EveryEndGivesTheSourceBackAsItWas) {
    using Ending = std::function<AudioPlayTokenPointer()>;
    // Each entry starts a sound and returns its token, already ended or bound to end by itself.
    // The loop below then asks the same of all of them.
    const std::vector<std::pair<const char*, Ending>> endings = {
        {"finished", [&] { return service->PlayAudio(Sound("pop")); }},
        {"stopped while paused",
         [&] {
             const auto token = PlayLoaded(Sound("song"), true);
             token->Pause();
             // A paused source is not playing, so the stop must not depend on finding it at work.
             service->StopAudio(token);
             return token;
         }},
        {"cancelled",
         [&] {
             const CancellationSource cancellation;
             const auto token = service->PlayAudio(Sound("song"), true, cancellation.Token());
             app.RunUntil([&] { return token->audioSource.IsPlaying(); });
             cancellation.Cancel();
             return token;
         }},
        {"cancelled while it loads",
         [&] {
             const CancellationSource cancellation;
             const auto token = service->PlayAudio(Sound("song"), true, cancellation.Token());
             // No step lies between the call and the cancel, so the request is withdrawn before
             // the song has been waited for.
             cancellation.Cancel();
             return token;
         }},
        {"ended by its owner",
         [&] {
             const auto token = PlayLoaded(Sound("song"));
             service->DisableAudioSource(token);
             return token;
         }},
        {"no such clip",
         [&] {
             // One missing clip is reported twice, by the load and by the controller. The caller
             // still gets a token, which then turns invalid.
             app.Expect("Failed to load asset of type AudioClip");
             app.Expect("[PoolAudioController] PrepareAudioClip completed with Faulted result!");
             return service->PlayAudio(Sound("nothing"));
         }},
        {"no such group",
         [&] {
             app.Expect("[PoolAudioController] PrepareAudioClip completed with Faulted result!");
             // Differs from the SFX group just in its case, so group names must match exactly.
             return service->PlayAudio(Sound("pop", Unload::Scope, "", "Sfx"));
         }},
        {"no such layer",
         [&] {
             // A single play logs this message twice, hence the two expectations.
             app.Expect("audio layer Speach does't exist");
             app.Expect("audio layer Speach does't exist");
             return service->PlayAudio(Sound("pop", Unload::Scope, "Speach"));
         }},
        {"muted",
         [&] {
             // Nothing unmutes the layer again, so the mute has to be taken off the source itself
             // before it returns to the pool.
             layers->MuteAudioLayer("Speech");
             return service->PlayAudio(Sound("pop", Unload::Scope, "Speech"));
         }},
    };
    const Ref<SceneObject> pool = app.Find("ActivityAudioServicePool");
    // The test stops here if the pool has another size, as the later comparisons rest on these
    // five sources.
    ASSERT_EQ(pool->Children().size(), 5u);
    // Nine endings in two rounds make 18 sounds on five sources. Sources must therefore be used
    // again, and whatever one ending leaves behind can show up in a later one.
    for (int round = 0; round < 2; ++round)
        for (const auto& [name, play] : endings) {
            SCOPED_TRACE(name);
            const AudioPlayTokenPointer token = play();
            // Moves the pitch away from 1, so that the check for 1 below can tell a source that
            // was reset from one that was never touched.
            token->audioSource.SetPitch(1.5f);
            app.RunUntil([&] { return !token->IsValid(); });
            // One more step lets a return that comes a frame after the end of the token still
            // count.
            app.Step();
            EXPECT_FALSE(token->audioSource);
            EXPECT_THAT(ears.Playing(), IsEmpty());
            EXPECT_EQ(pool->Children().size(), 5u);
            for (const auto& child : pool->Children()) {
                const Ref<AudioSource> source = child->Find<AudioSource>();
                EXPECT_FALSE(child->IsActive());
                EXPECT_FALSE(source->IsMuted());
                EXPECT_EQ(source->Pitch(), 1);
            }
        }
    EXPECT_EQ(Uses("pop") + Uses("song") + Uses("nothing"), 0);
}

TEST_F(AudioServiceTest, AMutedLayerIsSilentInAllScopesAndForLaterSounds) {
    const Ref<AudioService> projectService = activity->Resolve<AudioService>();
    // If both were the same service, the test would cover one scope twice.
    EXPECT_NE(projectService.Get(), service.Get());
    service->PlayAudio(Sound("song"), true);
    projectService->PlayAudio(Sound("song"), true);
    app.Run(0.1);
    EXPECT_GT(ears.Loudness(), 0.05f);

    // The mute has to reach the two songs that already play, one from each service, and the third
    // that starts afterwards. Muted sounds go on playing, so three are listed while the loudness
    // is near 0.
    layers->MuteAudioLayer("");
    service->PlayAudio(Sound("song"), true);
    app.Run(0.1);
    EXPECT_EQ(ears.Playing().size(), 3u);
    EXPECT_NEAR(ears.Loudness(), 0, 1e-3);

    const AudioPlayTokenPointer speech = PlayLoaded(Sound("song", Unload::Scope, "Speech"));
    app.Step();
    EXPECT_GT(ears.Loudness(), 0.05f);
    // Now the roles are swapped: the three loops are heard again and the speech is silent.
    // Loudness alone cannot show the latter, so the source is asked directly.
    layers->MuteAudioLayer("Speech");
    layers->UnmuteAudioLayer("");
    app.Run(0.1);
    EXPECT_GT(ears.Loudness(), 0.05f);
    EXPECT_TRUE(speech->audioSource.Source()->IsMuted());
}

TEST_F(AudioServiceTest, ASoundCanBeAwaitedWhileItIsPaused) {
    const AudioPlayTokenPointer token = service->PlayAudio(Sound("pop"));
    // The pause comes before the sound has been heard, so it must hold when the clip is ready. A
    // whole second, far longer than the pop, passes without ending the wait.
    token->Pause();
    const Task<> end = token->GetAwaiter();
    app.Run(1);
    EXPECT_FALSE(end.IsDone());
    EXPECT_THAT(ears.Playing(), IsEmpty());
    token->UnPause();
    app.Run(0.1);
    EXPECT_GT(ears.Loudness(), 0.05f);

    const auto controller = activity->Resolve<PoolAudioController>();
    // About half of the pop has been heard by now. Pausing all must hold the rest back for a
    // second, after which 0.2 s is enough to finish it.
    controller->PauseAllAudioPlaybacks();
    app.Run(1);
    EXPECT_FALSE(end.IsDone());
    controller->UnpauseAllAudioPlaybacks();
    app.Run(0.2);
    EXPECT_TRUE(end.IsDone());
    // Waiting for a sound that is over, or on a token that never had one, must not block the
    // caller.
    EXPECT_TRUE(token->GetAwaiter().IsDone());
    EXPECT_TRUE(AudioPlayToken().GetAwaiter().IsDone());
}

TEST_F(AudioServiceTest, OnlyALoopCanBeStoppedBeforeItStarts) {
    // Both sounds are stopped before a step is taken. The loop is never heard, while the pop plays
    // regardless.
    service->StopAudio(service->PlayAudio(Sound("song"), true));
    service->StopAudio(service->PlayAudio(Sound("pop")));
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));

    const AudioPlayTokenPointer others = PlayLoaded(Sound("song"), true);
    // The other service did not start this song, so its stop must leave it alone. A null token is
    // ignored as well.
    activity->Resolve<AudioService>()->StopAudio(others);
    service->StopAudio(nullptr);
    app.Run(0.3);
    EXPECT_THAT(ears.Playing(), ElementsAre("song (SFX)"));
}

TEST_F(AudioServiceTest, AnActivityIsLeftQuietly) {
    const AudioPlayTokenPointer playing = PlayLoaded(Sound("song"), true);
    const AudioPlayTokenPointer loading = service->PlayAudio(Sound("pop"));
    const Task<> end = loading->GetAwaiter();
    // Ends one sound that plays and one that still loads. Validity and use counts are checked
    // before the next step, so closing must settle them at once.
    activity->Close();
    EXPECT_FALSE(playing->IsValid());
    EXPECT_FALSE(loading->IsValid());
    EXPECT_EQ(Uses("song") + Uses("pop"), 0);
    // Neither a leftover token nor a change of layer may reach the sources of the closed activity.
    playing->Pause();
    layers->MuteAudioLayer("Speech");
    app.Run(0.1);
    EXPECT_TRUE(end.IsDone());
    EXPECT_THAT(ears.Playing(), IsEmpty());
    EXPECT_EQ(LoadedAssets(), 0u);
    EXPECT_EQ(app.Find("ActivityAudioServicePool"), nullptr);
}

TEST_F(AudioServiceTest, AliasesStandForSounds) {
    service->PlayAudio("Audio_pop");
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)")) << "the later config counts";
    app.Run(0.2);

    // An unknown alias is logged but still answered with a token, so callers can ask it whether it
    // is valid.
    app.Expect("unknown alias Audio_plop");
    const AudioPlayTokenPointer unknown = service->PlayAudio("Audio_plop", "Speech");
    EXPECT_FALSE(unknown->IsValid());
    EXPECT_FALSE(service->PlayAudio("")->IsValid());

    // A missing group does not refuse the sound; the token comes back with a volume of 0.
    app.Expect("'audioGroupName' Choir is not found");
    const AudioPlayTokenPointer silent = service->PlayAudio("Audio_song");
    EXPECT_EQ(silent->clipVolume, 0);
}

TEST_F(AudioServiceTest, SpeechIsThatOfTheSelectedLanguage) {
    app.Put("Locales.data", R"({"$type": "LocaleSettings", "assets": ["Voices"],
        "locales": [{"code": "en", "name": "English"}, {"code": "de", "name": "Deutsch"}]})");
    app.Put("Voices.data", R"({"$type": "AssetTable", "assets": {
        "Hello": {"en": "pop", "de": "hallo"}, "Bye": {"en": "pop"}}})");
    app.Put("Book.data", R"({"$type": "Songbook", "lines": [
        {"_line": "Voices/Hello", "_audioLayer": "Speech"}, "Voices/Hello", "Voices/Bye", "Noises/Hello", null]})");
    const std::vector<LocalizedAudioData> lines = Load<Songbook>("Book")->lines;
    auto& locales = The<Locales>();
    // The language is chosen after the lines were read, so the clip has to be looked up when it is
    // played: Voices/Hello gives hallo and not pop.
    locales.Select(locales.Find("de"));
    EXPECT_EQ(service->PlayAudio(lines[0])->audioLayerName, "Speech");
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("hallo (VO)"));

    // A bare string names just the line, so no layer comes with it.
    EXPECT_EQ(service->PlayAudio(lines[1])->audioLayerName, "");
    // Bye exists in English alone. With German selected there is no fallback, but a message and no
    // token.
    app.Expect("Entry with key 'Bye' not found in table 'Voices'.");
    EXPECT_EQ(service->PlayAudio(lines[2]), nullptr);
    app.Expect("AssetTable 'Noises' not found.");
    EXPECT_EQ(service->PlayAudio(lines[3]), nullptr);
    app.Expect("The data names no line.");
    EXPECT_EQ(service->PlayAudio(lines[4]), nullptr);
}

TEST_F(AudioServiceTest, DataNamesAnEntryOfAConfig) {
    app.Put("Book.data", R"({"$type": "Songbook", "sounds": [
        {"_audioConfig": "New", "_audioIndex": 0, "_audioLayer": "Speech"}, {"_audioConfig": "New", "_audioIndex": 1},
        {"_audioConfig": "New", "_audioIndex": -1}, {"_audioConfig": "New"}, {}]})");
    const std::vector<AudioData> sounds = Load<Songbook>("Book")->sounds;
    const AudioPlayTokenPointer token = service->PlayAudio(sounds[0]);
    EXPECT_EQ(token->audioLayerName, "Speech");
    // The data names no volume, so 0.5 has to come from the entry of the config.
    EXPECT_EQ(token->clipVolume, 0.5f);
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    // An index past the entries, a negative one, a missing one and empty data all give null.
    for (size_t i = 1; i < sounds.size(); ++i) EXPECT_EQ(service->PlayAudio(sounds[i]), nullptr) << i;
    // Having a config and having a clip are separate questions: this entry names the config but no
    // index.
    EXPECT_TRUE(sounds[3].IsAudioGroupConfigSet());
    EXPECT_FALSE(sounds[4].IsAudioGroupConfigSet());
}

TEST_F(AudioServiceTest, ClipsCanBeLoadedInAdvance) {
    app.Put("startup.template", R"({"name": "Startup", "components": [
        {"$type": "AudioStartup", "_preloadConfigs": ["Old", "New"]}]})");
    const Ref<AudioStartup> startup = app.Copy("startup")->Find<AudioStartup>();
    AudioConfigList configs, later;
    EXPECT_TRUE(startup->TryUnpack(configs));
    // The configs can be unpacked once. A second attempt returns false and leaves its list empty.
    EXPECT_FALSE(startup->TryUnpack(later));
    EXPECT_EQ(later.Count(), 0u);

    const Ref<IAudioClipsLoader> loader = activity->Resolve<IAudioClipsLoader>();
    OutcomeOf(app, loader->PreloadAudioClipsFromConfigs(configs));
    service->PlayAudio("Audio_pop");
    // Heard without a single step, since the clips were loaded beforehand.
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    // Unloading lets the clips go at once, although the pop has just begun.
    loader->UnloadAudioConfig(configs);
    EXPECT_EQ(LoadedAssets(), 0u);
}
