/*
 * Tests a component that plays a song and tells listeners a number when the song reaches certain
 * times. The fixture stores a silent song of one second and binds the event manager, BringSong
 * adds one with the settings of the test, and a Dancer writes down what it is told. Runs are cut
 * to end between the event times, so the list of steps shows order, repetition and gaps. Localized
 * songs and the reading of older handler data are checked as well.
 */
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "presentation/audio_manager/Bandstand.h"
#include "presentation/audio_manager/MusicEventListener.h"
#include "support/Outcome.h"

using namespace Fenn::AudioEvents;
using Fenn::AudioManager::Bandstand;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Dancer : public Varrow::Tindle::Sandbox::MusicEventListener {
public:
    void OnAudioEventEventTriggered(int eventID) override { steps.push_back(eventID); }
    // Makes the inherited last event visible to a test, which shows what the listener knew before
    // it was told anything.
    int FirstStep() const { return lastEvent; }

    std::vector<int> steps;

    BOOST_DESCRIBE_CLASS(Dancer, (Varrow::Tindle::Sandbox::MusicEventListener), (), (), ())
};
PLATFORM_REGISTER(Dancer)

struct MusicEventTest : testing::Test, Bandstand {
    MusicEventTest() {
        app.Put("song.ogg", Song(1));
        // Looks for the song's manager in the world when asked, so a test has to bring the song
        // before its dancer.
        project.Bind<MusicEventManager>().From([this](const Request&) {
            return std::static_pointer_cast<MusicEventManager>(
                app.World().Find<MusicEventManager>()->shared_from_this());
        });
    }

    // The text follows a comma inside the object, so it must hold at least one setting and no
    // outer braces.
    Ref<MusicEventManager> BringSong(const std::string& more) {
        return Bring<MusicEventManager>(R"({"$type": "MusicEventManager", "audioClip": "song",
            "audioType": "MUSIC", )" + more +
                                        "}");
    }
};

}  // namespace

TEST_F(MusicEventTest, TheBeatsOfASongAreToldInEveryRound) {
    const Ref<MusicEventManager> song = BringSong(R"("playbackType": "LOOP", "playOnAwake": false,
        "initialEventIndex": 9, "audioEvents": [{"eventTime": 0, "eventIndex": 1},
        {"eventTime": 0.5, "eventIndex": 2}, {"eventTime": 0.5, "eventIndex": 3}])");
    // Set before the dancer exists, so the dancer has to fetch the 7 on arrival.
    song->SetLastEvent(7);
    const Ref<Dancer> dancer = Bring<Dancer>(R"({"$type": "Dancer"})");
    EXPECT_EQ(dancer->FirstStep(), 7);
    app.Expect("No music set for MusicEventManager before playing reverting to non-localise audio clip");
    song->StartAudio();
    // The initial index is told within the call that starts the song; the event at time 0 waits
    // for the first run.
    EXPECT_THAT(dancer->steps, ElementsAre(9));
    app.Run(0.45);
    EXPECT_THAT(dancer->steps, ElementsAre(9, 1));
    // Moves from 0.45 s to 0.55 s and so past both events at 0.5 s, which are told in the order of
    // the data.
    app.Run(0.1);
    EXPECT_THAT(dancer->steps, ElementsAre(9, 1, 2, 3));
    EXPECT_EQ(song->LastEvent(), 3);
    // Deaf from 0.55 s to 1.55 s, the dancer misses the whole second round. Enabled again, it
    // hears 1 at 2 s and 2 and 3 at 2.5 s, with nothing made up for.
    dancer->SetEnabled(false);
    app.Run(1);
    dancer->SetEnabled(true);
    app.Run(1);
    EXPECT_THAT(dancer->steps, ElementsAre(9, 1, 2, 3, 1, 2, 3));
    manager->StopAll();
    // A full round after the stop adds no step to the seven.
    app.Run(1);
    EXPECT_EQ(dancer->steps.size(), 7u);
}

TEST_F(MusicEventTest, ASongMayStartBeforeItsChannelHasWoken) {
    // The fixture's manager has to go first, because the scene brings its own. The song stands
    // before it in the scene and so comes first, and must still be heard after two seconds.
    manager->Object().Destroy();
    app.Step();
    app.Put("dance.scene", R"({"objects": [
        {"name": "Song", "components": [{"$type": "MusicEventManager", "audioClip": "song", "audioType": "MUSIC",
                                         "playbackType": "LOOP"}]},
        {"template": "Manager"}]})");
    app.Open("dance");
    app.Run(2);
    EXPECT_THAT(ears.Playing(), ElementsAre("song (Music)"));
}

TEST_F(MusicEventTest, EventsLieWithinTheirSong) {
    const Ref<MusicEventManager> song = BringSong(R"("playbackType": "LOOP",
        "audioEvents": [{"eventTime": -3, "eventIndex": -3}])");
    const Ref<Dancer> dancer = Bring<Dancer>(R"({"$type": "Dancer"})");
    app.Run(0.1);
    // The data says -3, but a negative index is told as 0.
    EXPECT_THAT(dancer->steps, ElementsAre(0));
    // The new events replace the old while the song plays. The first is told as 0 and the second
    // as 4, while the one at 12 s, beyond the end of the song, is not told in this short run.
    song->UpdateEvents({{-1, -1}, {0, 4}, {12, 5}});
    app.Run(0.1);
    EXPECT_THAT(dancer->steps, ElementsAre(0, 0, 4));
}

TEST_F(MusicEventTest, ASongOfTheLanguageIsPlayedOnceItIsLoaded) {
    app.Put("lied.ogg", Song(1));
    app.Put("Songs.data", R"({"$type": "AssetTable", "assets": {"Dance": {"de": "lied"}}})");
    app.Put("Locales.data", R"({"$type": "LocaleSettings", "locales": [{"code": "de", "name": "Deutsch"}],
                               "assets": ["Songs"]})");
    const Ref<MusicEventManager> song = BringSong(R"("playbackType": "ONESHOT", "playOnAwake": false,
        "localizedAudio": {"table": "Songs", "entry": "Dance"})");
    const CancellationSource cancelled;
    // Cancelled before the load begins, which must fail the first attempt without spoiling the
    // second.
    cancelled.Cancel();
    FailureOf<OperationCancelled>(app, song->LoadLocalisedMusic(cancelled.Token()));
    OutcomeOf(app, song->LoadLocalisedMusic({}));
    // Started after the load, so the German clip is heard in place of the plain one that BringSong
    // sets.
    song->StartAudio();
    EXPECT_THAT(ears.Playing(), ElementsAre("lied (Music)"));
}

TEST(MusicEventHandlerTest, OlderDataIsRead) {
    const auto handler =
        ReadJsonAs<MusicEventHandler>(R"({"eventIDs": [2, 5], "isTrigger": true, "triggerNumber": 0})");
    EXPECT_TRUE(handler.InteractTrigger());
    // A trigger number of 0 in the data is read as 1.
    EXPECT_EQ(handler.TriggerNumber(), 1);
    EXPECT_TRUE(handler.ContainsEventID(5));
    EXPECT_FALSE(handler.ContainsEventID(0));
}
