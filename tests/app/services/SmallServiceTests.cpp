#include "app/services/AppVersionHelper.h"
#include "app/services/AudioMixerController.h"
#include "app/services/AudioServiceExtensions.h"
#include "app/services/ImageSequencer.h"
#include "app/services/LocalizationService.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "presentation/audio/AudioApp.h"
#include "support/Outcome.h"

using namespace Varrow::Tindle;

TEST(LocalizationServiceTest, ThePickedLanguageComesBackAtTheNextStart) {
    TestApp app;
    const auto start = [&] {
        app.Put("Locales.data", R"({"$type": "LocaleSettings", "locales": [{"code": "en", "name": "English"},
            {"code": "de", "name": "Deutsch"}]})");
        const auto serializer = std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>();
        const auto storage = std::make_shared<Olm_Core::LocalStorage::PreferencesStorageService>(serializer);
        const auto service = std::make_shared<Varrow::Tindle::Services::LocalizationService>(storage);
        return std::tuple(service, storage, serializer);
    };
    {
        const auto [service, storage, serializer] = start();
        const Ref<Locale> german = The<Locales>().Find("de");
        EXPECT_EQ(service->CurrentLocale(), nullptr);
        EXPECT_EQ(The<Locales>().Selected()->Code(), "en");
        int told = 0;
        service->OnLocaleChanged().Add([&](Ref<Locale> locale) { told += locale->Code() == "de"; });
        service->SetLocale(german);
        service->SetLocale(german);
        EXPECT_EQ(told, 1);
        EXPECT_EQ(The<Preferences>().FindText("PlayerPrefsSelectedLocale"), "de");
    }
    app.Restart();
    {
        const auto [service, storage, serializer] = start();
        EXPECT_EQ(The<Locales>().Selected()->Code(), "de");
        EXPECT_TRUE(service->IsCurrentLocale(The<Locales>().Find("de")));
    }
}

TEST(AudioMixerControllerTest, SetsMutesRestoresAndFades) {
    TestApp app;
    app.Put("Mixer.data", R"({"$type": "AudioMixer", "groups": [
        {"name": "Music", "parameter": "MusicVolume", "volume": -6}, {"name": "Bells", "parameter": "Bells"}]})");
    app.Put("Layers.data", R"({"$type": "AudioLayers", "layers": ["Speech"]})");
    const auto mixer = The<Assets>().Load<AudioMixer>("Mixer");
    const auto layers = std::make_shared<Olm_Core::Audio::Services::AudioLayersService>(
        The<Assets>().Load<Olm_Core::Audio::AudioLayers>("Layers"));
    const auto controller = std::make_shared<Audio::AudioMixerController>(mixer, layers);
    const auto decibels = [&](const char* name) { return *mixer->FindParameter(name); };

    for (const auto& [volume, expected] :
         std::map<float, float>{{0, -60}, {0.0005f, -60}, {0.5f, -6.02f}, {2, 0}})
        EXPECT_NEAR(Audio::AudioMixerController::CalculateVolumeInDecibels(volume), expected, 0.01f);

    controller->ChangeAudioGroupVolume("MusicVolume", 1);
    controller->SetMixerVolumeMuteState("MusicVolume", true);
    controller->SetMixerVolumeMuteState("Bells", true);
    EXPECT_EQ(decibels("MusicVolume"), -80);
    EXPECT_EQ(decibels("Bells"), -80);
    controller->SetMixerVolumeMuteState("MusicVolume", false);
    controller->SetMixerVolumeMuteState("Bells", false);
    EXPECT_EQ(decibels("MusicVolume"), -6);
    EXPECT_EQ(decibels("Bells"), 0);

    app.Expect("Cannot find audio exposed parameter with name Drums");
    controller->ChangeAudioGroupVolume("Drums", 1);
    EXPECT_TRUE(controller->FadeVolume("Drums", 1, 1).IsDone());

    The<Clock>().SetTimeScale(0);
    const Task<> fade = controller->FadeVolume("Bells", 0, 1);
    app.Run(0.5);
    EXPECT_NEAR(decibels("Bells"), -6, 0.5f);
    app.Run(0.6);
    EXPECT_TRUE(fade.IsDone());
    EXPECT_NEAR(decibels("Bells"), -60, 0.01f);

    controller->MuteAll(true);
    EXPECT_TRUE(layers->GetLayerState(""));
}

TEST(AppVersionHelperTest, AShortHashIsGivenAsItIs) {
    TestApp app;
    const auto data = std::make_shared<Fenn::AppVersionHelper::BuildCommitHashData>();
    const Fenn::AppVersionHelper::BuildCommitHashHelper helper(data);
    for (const auto& [hash, shown] :
         std::map<std::string, std::string>{{"", ""}, {"572b8", "572b8"}, {"572b835ad01", "572b835"}}) {
        data->SetHash(hash);
        EXPECT_EQ(helper.GetCommitHash(), shown);
    }
}

TEST(AudioServiceExtensionsTest, PlaysOneOfSeveralSoundsOrNothing) {
    Olm_Core::Audio::AudioApp audio;
    using namespace Utils::AudioServiceExtensions;
    EXPECT_FALSE(PlayRandom(*audio.service, std::vector<Olm_Core::Audio::AudioData>()));
    const std::vector sounds = {audio.Sound("song")};
    const auto playing = PlayRandomAsync(*audio.service, sounds);
    audio.app.Run(0.8);
    EXPECT_FALSE(playing.IsDone());
    EXPECT_THAT(audio.ears.Playing(), testing::SizeIs(1));
    EXPECT_TRUE(OutcomeOf(audio.app, playing, 0.5));
}

TEST(ImageSequencerTest, ShowsItsPicturesRoundAndRound) {
    TestApp app;
    for (const char* file : {"red.sprite", "blue.sprite"})
        app.Put(file, std::string("{\"width\": 1, \"height\": 1}\n") + std::string(4, '\xff'));
    app.Put("pictures.template", R"({"rect": {}, "components": [{"$type": "Image"},
        {"$type": "ImageSequencer", "_image": ".", "_sequence": ["red", "blue"], "_interval": 0.5}]})");
    const Ref<Image> image = app.Copy("pictures")->Find<Image>();
    std::string story;
    for (int i = 0; i < 3; ++i) {
        app.Run(0.25);
        story += image->GetSprite()->Name() + " ";
        app.Run(0.25);
    }
    EXPECT_EQ(story, "red blue red ");
}
