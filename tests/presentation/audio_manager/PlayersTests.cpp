#include "platform/assets/Assets.h"
#include "platform/locales/Locales.h"
#include "presentation/audio_manager/AnimationPlayer.h"
#include "presentation/audio_manager/Bandstand.h"
#include "presentation/audio_manager/ColouringAudioPlayer.h"
#include "presentation/audio_manager/LocalisedInactivityAudioPlayer.h"
#include "presentation/audio_manager/LocalisedSoundPlayer.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"
#include "presentation/audio_manager/LocalisedVOPlayer.h"
#include "presentation/audio_manager/SoundPlayer.h"
#include "presentation/audio_manager/ToggleSoundPlayer.h"
#include "support/Outcome.h"

using namespace Fenn::AudioManager;
using testing::ElementsAre;
using testing::IsEmpty;
using Varrow::Tindle::SoundPlayer;
using Varrow::Tindle::ToggleSoundPlayer;

namespace {

struct PlayersTest : testing::Test, Bandstand {
    PlayersTest() {
        for (const auto& [name, seconds] :
             {std::pair("one", 1.0f), {"two", 2.0f}, {"drei", 1.0f}, {"on", 0.2f}})
            app.Put(std::string(name) + ".ogg", Song(seconds));
        app.Put("Lines.data", R"({"$type": "AssetTable", "assets": {
            "One": {"en": "one"}, "Two": {"en": "two"}, "Three": {"de": "drei"}}})");
        app.Put("Locales.data", R"({"$type": "LocaleSettings", "assets": ["Lines"], "locales": [
            {"code": "en", "name": "English"}, {"code": "de", "name": "Deutsch"}]})");
    }

    static LocalisedReference Line(const std::string& entry) { return {"Lines", entry}; }

    void Touch() {
        fingers.Press(Vector2(10, 10));
        app.Step();
        fingers.Lift();
        app.Step();
    }
};

constexpr const char* lines = R"([{"table": "Lines", "entry": "One"}, {"table": "Lines", "entry": "Three"},
                                  {"table": "Lines", "entry": "Two"}])";

}  // namespace

TEST_F(PlayersTest, LocalisedVoicesKeepTheirOrderWithGaps) {
    const auto load = [&](CancellationToken cancellation) {
        const LocalisedVOLoader::References references = {
            Line("One"), Line("Three"), {"Nowhere", "One"}, Line("Two")};
        std::vector<std::string> names;
        for (const auto& clip :
             OutcomeOf(app, LocalisedVOLoader::LoadAudioFilesAsync(references, cancellation)))
            names.push_back(clip ? clip->Name() : "-");
        return names;
    };
    EXPECT_THAT(load({}), ElementsAre("one", "-", "-", "two"));
    The<Locales>().Select(The<Locales>().Find("de"));
    EXPECT_THAT(load({}), ElementsAre("-", "drei", "-", "-"));
    const CancellationSource cancelled;
    cancelled.Cancel();
    EXPECT_THAT(load(cancelled.Token()), ElementsAre("-", "-", "-", "-"));

    const auto byEntry =
        OutcomeOf(app, LocalisedVOLoader::LoadAudioFilesDictionaryAsync({Line("Three")}, {}));
    EXPECT_EQ((*byEntry.Find(TableEntry::IdOf("Three")))->Name(), "drei");
    EXPECT_EQ(FailureOf<ArgumentError>(
                  app, LocalisedVOLoader::LoadAudioFilesDictionaryAsync({Line("Three"), Line("Three")}, {})),
              "The voice 'Three' is listed twice.");
}

TEST_F(PlayersTest, LinesAreSpokenOneAfterTheOtherUntilTheManagerGoes) {
    const auto player = Bring<LocalisedVOPlayer>(
        fmt::format(R"({{"$type": "LocalisedVOPlayer", "localisedAudioClips": {}}})", lines));
    OutcomeOf(app, player->LoadAudioFilesWithCancellation({}));
    OutcomeOf(app, player->LoadAudioFilesWithCancellation({}));
    for (const int outside : {-1, 6}) {
        app.Expect("LocalisedVOPlayer: Play index out of range, can't play VO. (Game Object Name: Guest)");
        player->PlayIndex(outside);
    }
    player->PlayIndex(5);
    EXPECT_THAT(ears.Playing(), ElementsAre("two (VO)"));

    app.Expect("Failed to play sound.");  // the line that the language lacks
    const Task<> all = player->PlayAllInOrderAsync();
    app.Run(0.95);
    EXPECT_THAT(ears.Playing(), ElementsAre("one (VO)"));
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("two (VO)"));
    manager->Object().Destroy();
    app.Run(2);
    EXPECT_EQ(all.Status(), TaskStatus::Completed);
}

TEST_F(PlayersTest, WhoeverHasGoneSpeaksNoFurtherLine) {
    const auto player = Bring<LocalisedVOPlayer>(R"({"$type": "LocalisedVOPlayer",
        "localisedAudioClips": [{"table": "Lines", "entry": "One"}, {"table": "Lines", "entry": "Two"}]})");
    OutcomeOf(app, player->LoadAudioFilesWithCancellation({}));
    player->PlayAllInOrder();
    player->Object().Destroy();
    app.Run(0.9);
    EXPECT_THAT(ears.Playing(), ElementsAre("one (VO)"));
    app.Run(0.2);
    EXPECT_THAT(ears.Playing(), IsEmpty());
}

TEST_F(PlayersTest, OnlyOneOfThemPlaysOverItself) {
    const std::string fields = fmt::format(R"("localisedAudioClips": {}, "audioType": "SFX",
        "playbackType": "ONESHOT"}})",
                                           R"([{"table": "Lines", "entry": "One"}])");
    const auto eager = Bring<LocalisedClipsPlayer>(R"({"$type": "LocalisedSoundPlayer", )" + fields);
    const auto patient =
        Bring<LocalisedClipsPlayer>(R"({"$type": "SoundPlayerAvailableAfterPlay", )" + fields);
    eager->Play();
    EXPECT_THAT(ears.Playing(), IsEmpty());  // not loaded yet
    app.Run(0.2);
    for (const auto& [player, sounds] : {std::pair(eager, 2u), {patient, 1u}}) {
        player->Play();
        player->Play();
        EXPECT_EQ(ears.Playing().size(), sounds);
        player->Stop();
        EXPECT_EQ(ears.Playing().size(), sounds - 1);
        player->Play();
        EXPECT_EQ(ears.Playing().size(), sounds);
        manager->StopAll();
    }
    manager->Object().Destroy();
    app.Step();
    eager->Play();
    patient->Play();
}

TEST_F(PlayersTest, AnIdleChildIsSpokenToLessAndLess) {
    Bring<LocalisedInactivityAudioPlayer>(R"({"$type": "LocalisedInactivityAudioPlayer",
        "inactivityClips": [{"table": "Lines", "entry": "One"}]})");
    app.Run(3);
    Touch();
    app.Run(4.8);
    EXPECT_THAT(ears.Playing(), IsEmpty());
    for (const double pause : {10, 20}) {
        app.Run(0.4);
        EXPECT_THAT(ears.Playing(), ElementsAre("one (VO)"));
        app.Run(pause - 0.5);
        EXPECT_THAT(ears.Playing(), IsEmpty());
    }
    manager->Object().Destroy();
    app.Run(6);
}

TEST_F(PlayersTest, ASpokenPromptAnimatesForItsLength) {
    app.Put("Moves.data", R"({"$type": "AnimatorController",
        "parameters": [{"name": "Seconds", "kind": "Float"}, {"name": "Talk", "kind": "Trigger"}],
        "layers": [{"name": "Base", "states": [{"name": "Idle"}, {"name": "Talk"}],
                    "fromAny": [{"to": "Talk", "when": [{"parameter": "Talk"}]}]}]})");
    const auto animator = Bring<Animator>(R"(
        {"$type": "Animator", "controller": "Moves"},
        {"$type": "AnimTriggerFromAudio", "animator": ".", "animDurationParameterName": "Seconds",
         "animTriggerParameterName": "Talk"},
        {"$type": "InactivityAudioPlayer", "inactivityAudioClips": ["two"], "inactivityTimeout": 1,
         "OnAudioPlayed": [{"on": ".", "call": "AnimTriggerFromAudio.PlayAnim"}]})");
    app.Run(1.1);
    EXPECT_FLOAT_EQ(animator->GetFloat("Seconds"), 2);
    EXPECT_TRUE(animator->CurrentState().IsCalled("Talk"));
}

TEST_F(PlayersTest, AnAnimationPlaysInPlaceOfTheLast) {
    for (const int x : {1, 2})
        app.Put(fmt::format("pose{}.data", x), fmt::format(R"({{"$type": "AnimationClip", "length": 1,
            "tracks": [{{"field": "position", "keys": [[0, [{}, 0]]]}}]}})",
                                                           x));
    const auto player = Bring<Fenn::Animation::Runtime::AnimationPlayer>(R"({"$type": "Animator"},
        {"$type": "AnimationPlayer", "clip": "pose1", "controller": "."})");
    player->Play();
    app.Step();
    EXPECT_EQ(player->Place().LocalPosition().x, 1);
    player->Play(The<Assets>().Load<AnimationClip>("pose2"));
    app.Step();
    EXPECT_EQ(player->Place().LocalPosition().x, 2);
}

TEST_F(PlayersTest, ASoundPlayerStartsByOneFlagButNotByBoth) {
    const auto bring = [&](const std::string& flags) {
        manager->StopAll();
        const auto player = Bring<SoundPlayer>(R"({"$type": "SoundPlayer", "audioClips": ["one", "one"],
            "audioType": "SFX", "playbackType": "LOOP")" +
                                               flags + "}");
        app.Step();
        return player;
    };
    bring(R"(, "playOnAwake": true)");
    EXPECT_EQ(ears.Playing().size(), 1u);
    bring(R"(, "playOnEnable": true)");
    EXPECT_EQ(ears.Playing().size(), 1u);
    bring(R"(, "playOnAwake": true, "playOnEnable": true)");
    EXPECT_THAT(ears.Playing(), IsEmpty());

    const Ref<SoundPlayer> player = bring("");
    player->SetVolume(0.5f);
    EXPECT_TRUE(app.HasLogged("No audio source on sound player"));
    for (const bool enable : {false, true, false, true}) {
        player->Toggle(enable);
        EXPECT_EQ(ears.Playing().size(), enable ? 1u : 0u);
    }
}

TEST_F(PlayersTest, ASwitchSoundsOnAndOff) {
    const auto player = Bring<ToggleSoundPlayer>(R"({"$type": "ToggleSoundPlayer", "onClip": "one",
        "offClip": "two", "audioType": "VO", "playbackType": "ONESHOT"})");
    for (const char* sound : {"one (VO)", "two (VO)", "one (VO)"}) {
        player->ToggleSound();
        EXPECT_THAT(ears.Playing(), ElementsAre(sound));
    }
}

TEST_F(PlayersTest, AColouringPageIsSpokenAlongWith) {
    for (const char* name : {"welcome", "choose", "fill", "praise", "brush"})
        app.Put(std::string(name) + ".ogg", Song(0.5f));
    const auto page = Bring<ColouringAudioPlayer>(R"({"$type": "ColouringAudioPlayer",
        "inactivityAudioClips": ["welcome"], "colourSelectionRequiredAudioClips": ["choose"],
        "colourFillRequiredAudioClips": ["fill"], "repeatedColourFillsAudioClips": ["praise"],
        "strokeDrawAudioClip": "brush"})");
    app.Step();
    const auto idle = [&] {
        Touch();
        app.Run(5.1);
        return ears.Playing();
    };
    EXPECT_THAT(idle(), ElementsAre("welcome (VO)"));
    EXPECT_THAT(idle(), ElementsAre("choose (VO)"));
    page->OnColourSelected();
    EXPECT_THAT(idle(), ElementsAre("fill (VO)"));
    page->OnColourFilled();
    EXPECT_THAT(idle(), ElementsAre("choose (VO)"));
    page->Reset();
    EXPECT_THAT(idle(), ElementsAre("welcome (VO)"));

    manager->StopAll();
    for (const bool isPraised : {false, false, true, false, false, true}) {
        page->IncreaseColourFillCount();
        EXPECT_EQ(ears.Playing().size(), isPraised ? 1u : 0u);
        manager->StopAll();
    }

    page->PlayStrokeDraw();
    page->PlayStrokeDraw();
    EXPECT_THAT(ears.Playing(), ElementsAre("brush (SFX)"));
    page->StopStrokeDraw();
    page->StopStrokeDraw();
    EXPECT_THAT(ears.Playing(), IsEmpty());

    page->PlayStrokeDraw();
    page->Object().Destroy();
    app.Step();
    EXPECT_THAT(ears.Playing(), IsEmpty());
}
