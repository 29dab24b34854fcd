/*
 * Builds scene objects from JSON templates and checks by ear what their sound components do when a
 * button is clicked, a trigger is touched, a body enters a volume, or nothing but time passes.
 * Objects are copied with the activity's injector, the app is then run for a fraction of a second,
 * and ears is asked which clips sound in which mixer group. Expected log messages are announced
 * before the call that causes them. The later tests take away the object, the activity, the scene
 * or the app while a sound is under way.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/description/Register.h"
#include "platform/services/Installer.h"
#include "presentation/audio/AudioApp.h"
#include "presentation/audio/AudioPlayers.h"

using namespace Olm_Core::Audio;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Gives a scene its own copy of the project's audio bindings. The last test needs it because its
// objects come from a scene file and not from Make, which hands over the activity's injector.
class StageInstaller : public Installer {
public:
    void InstallBindings(Container& container) override { AudioApp::BindProject(container); }

    BOOST_DESCRIBE_CLASS(StageInstaller, (Installer), (), (), ())
};
PLATFORM_REGISTER(StageInstaller)

class AudioPlayersTest : public testing::Test, protected AudioApp {
protected:
    // The components are the inside of a JSON array, so several can be passed with commas between
    // them. The counter keeps the keys apart (thing 1, thing 2), so a second template does not
    // replace the first. The object's name, Thing, turns up in the expected messages.
    Ref<SceneObject> Make(const std::string& components) {
        const std::string key = "thing " + std::to_string(++made);
        app.Put(key + ".template", R"({"name": "Thing", "components": [)" + components + "]}");
        return app.Copy(key, {.injector = activity.get()});
    }

    int made = 0;
};

}  // namespace

TEST_F(AudioPlayersTest, AButtonSoundsAtEveryClick) {
    const Ref<SceneObject> bell = Make(R"({"$type": "Button"}, {"$type": "UISoundPlayer",
        "_audioData": {"_audioConfig": "New", "_audioIndex": 0},
        "_eventAction": {"$type": "ButtonClickedEventAction", "_targetButton": "."}})");
    bell->Find<Button>()->Click();
    app.Run(0.1);
    // The first pop is still sounding after 0.1 s, so a second click must add a sound and not
    // restart the first.
    bell->Find<Button>()->Click();
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)", "pop (SFX)"));
    const auto player = bell->Find<AudioPlayers::AudioPlayer>();
    player->StopAudio();
    // Two stops leave one of the two pops, so a repeated stop must not go on to the other sound.
    player->StopAudio();
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
}

TEST_F(AudioPlayersTest, ATriggerSoundsAtTheKindOfTouchThatItNames) {
    const Ref<SceneObject> drum = Make(R"({"$type": "EventTrigger"}, {"$type": "UISoundPlayer",
        "_audioData": {"_audioConfig": "New", "_audioIndex": 0},
        "_eventAction": {"$type": "EventTriggerAction", "_eventTriggerType": "Down", "_targetTrigger": "."}})");
    PointerEvent touch;
    drum->Find<EventTrigger>()->Tell(PointerEventKind::Up, touch);
    // Running on after the wrong kind of touch matters, since a sound that starts a little late
    // would otherwise go unnoticed.
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), IsEmpty());
    drum->Find<EventTrigger>()->Tell(PointerEventKind::Down, touch);
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
}

TEST_F(AudioPlayersTest, WhatIsMissingIsTold) {
    // Both messages come from one copy: the player has no audio data and its action has no button.
    // The object is made all the same, and asking it to play gives null.
    app.Expect("[UISoundPlayer] Awake failed, cuz AudioConfig is null or empty on Thing");
    app.Expect("ButtonClickedEventAction cannot be created without '_targetButton'");
    const Ref<SceneObject> bell =
        Make(R"({"$type": "UISoundPlayer", "_eventAction": {"$type": "ButtonClickedEventAction"}})");
    app.Expect("[UISoundPlayer] Audio Clip is not set!");
    EXPECT_EQ(bell->Find<AudioPlayers::AudioPlayer>()->PlayAudio(), nullptr);
    // With a config but no index another message is due. The blank before the closing quote
    // belongs to the text.
    app.Expect("[UISoundPlayer] Awake failed, cuz '_audioData.AudioClipID ' has not been set on Thing");
    Make(R"({"$type": "UISoundPlayer", "_audioData": {"_audioConfig": "New"}})");
}

TEST_F(AudioPlayersTest, APlaceSoundsWhileTheListenerIsThere) {
    const Ref<SceneObject> pond = Make(R"({"$type": "AudioSource", "volume": 0.3},
        {"$type": "BoxCollider", "trigger": true}, {"$type": "AmbientSoundPlayer", "_isLoopSound": true,
        "_invokeType": "OnVolumeEnterPlaying", "_audioData": {"_audioConfig": "New", "_audioIndex": 0}})");
    // The stranger and the child share this body, so the listener component is the only difference
    // between silence and sound.
    const std::string body = R"({"$type": "Body", "type": "Kinematic"}, {"$type": "CircleCollider"})";
    const Ref<SceneObject> stranger = Make(body);
    app.Run(0.2);
    EXPECT_THAT(ears.Playing(), IsEmpty());

    const Ref<SceneObject> child = Make(body + R"(, {"$type": "PlayerAudioListiner"})");
    app.Run(0.5);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    // Moving nine units away takes the child out of the box, which has to end the loop. The pond
    // must then have its volume of 0.3 from the data again and still be active.
    child->Place().SetPosition({9, 0, 0});
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), IsEmpty());
    EXPECT_EQ(pond->Find<AudioSource>()->Volume(), 0.3f);
    EXPECT_TRUE(pond->IsActive());
}

TEST_F(AudioPlayersTest, APlaceCanSoundAlways) {
    const Ref<SceneObject> brook = Make(R"({"$type": "AudioSource"},
        {"$type": "AmbientSoundPlayer", "_isLoopSound": true, "_audioData": {"_audioConfig": "New", "_audioIndex": 0}})");
    // Half a second outlasts a single pop, so hearing it now shows that it loops, and that it
    // began without a trigger.
    app.Run(0.5);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    EXPECT_EQ(brook->Find<AudioPlayers::AmbientSoundPlayer>()->GetAudioSource(), brook->Find<AudioSource>());
    brook->Destroy();
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), IsEmpty());
}

TEST_F(AudioPlayersTest, AnActivityCanEndBeforeItsPlaces) {
    const Ref<SceneObject> brook = Make(R"({"$type": "AudioSource"},
        {"$type": "AmbientSoundPlayer", "_isLoopSound": true, "_audioData": {"_audioConfig": "New", "_audioIndex": 0}})");
    app.Run(0.1);
    // The order is the point here: the player is destroyed after the activity that served it, and
    // its teardown must cope with that.
    activity->Close();
    EXPECT_THAT(ears.Playing(), IsEmpty());
    brook->Destroy();
    app.Step();
}

TEST_F(AudioPlayersTest, SceneAndAppCanEndInTheMiddleOfASound) {
    app.Put("stage.scene", R"({"objects": [{"name": "Stage", "components": [
        {"$type": "SceneContext", "installers": ["Stage#StageInstaller"]}, {"$type": "StageInstaller"},
        {"$type": "AudioSource"}, {"$type": "AmbientSoundPlayer", "_isLoopSound": true,
         "_audioData": {"_audioConfig": "New", "_audioIndex": 0}}]}]})");
    app.Open("stage");
    app.Run(0.5);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    app.Open("stage");
    // Opened twice without a step between, so the first of these stages goes before it has run.
    // One loop in the end means that no earlier stage left its own behind.
    app.Open("stage");
    app.Run(0.5);
    EXPECT_THAT(ears.Playing(), ElementsAre("pop (SFX)"));
    service->PlayAudio("Audio_pop");
    // One step leaves this sound barely begun when the app quits, next to the stage's loop.
    app.Step();
    app.Quit();
}
