#include "platform/description/Register.h"
#include "platform/locales/Locales.h"
#include "platform/pointer/Keys.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/Image.h"
#include "presentation/audio/AudioService.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

// Those who speak, and the flag that tells which language.

namespace Show {

// Speaks through the scene's audio manager, and learns its lines anew with every language.
class Bird : public Behaviour {
public:
    void Say(int32_t line) {
        if (size_t(line) < clips.size()) audioManager->Play(clips[size_t(line)], AudioManager::AudioType::VO);
    }

    void OnWake() override {
        The<Locales>().SelectedChanged().Add(this, [this](Ref<Locale>) { Detach(Learn()); });
        Detach(Learn());
    }

private:
    using AudioManager = Fenn::AudioManager::AudioManager;

    Task<> Learn() {
        clips = co_await Fenn::AudioManager::LocalisedVOLoader::LoadAudioFilesAsync(lines, Lifetime());
    }

    std::vector<LocalisedReference> lines;
    Service<AudioManager> audioManager;
    Fenn::AudioManager::AudioClips clips;

    BOOST_DESCRIBE_CLASS(Bird, (Behaviour), (Say), (), (lines, audioManager))
};
PLATFORM_REGISTER(Bird)

// Speaks through the audio service.
class Frog : public Behaviour {
public:
    void Say(int32_t line) { audioService->PlayAudio(lines.at(size_t(line))); }

private:
    std::vector<Olm_Core::Audio::LocalizedAudioData> lines;
    Service<Olm_Core::Audio::LocalizedAudioService> audioService;

    BOOST_DESCRIBE_CLASS(Frog, (Behaviour), (Say), (), (lines, audioService))
};
PLATFORM_REGISTER(Frog)

// Shows the selected language, and goes on to the next one.
class Flag : public Behaviour {
public:
    void Next() {
        auto& locales = The<Locales>();
        const auto& all = locales.Available();
        const auto selected = std::ranges::find(all, locales.Selected());
        locales.Select(all[size_t(selected - all.begin() + 1) % all.size()]);
    }

    void OnWake() override {
        The<Locales>().SelectedChanged().Add(this, &Flag::Show);
        Show(The<Locales>().Selected());
    }

private:
    void Show(Ref<Locale> locale) {
        const auto& all = The<Locales>().Available();
        face->SetSprite(flags.at(size_t(std::ranges::find(all, locale) - all.begin())));
    }

    Ref<Image> face;
    std::vector<std::shared_ptr<Sprite>> flags;  // in the order of the languages

    BOOST_DESCRIBE_CLASS(Flag, (Behaviour), (Next), (), (face, flags))
};
PLATFORM_REGISTER(Flag)

// Shows and hides something with a key.
class KeySwitch : public Behaviour {
public:
    void OnUpdate() override {
        if (The<Keys>().Get(key).WentDown()) shows->SetActive(!shows->IsSwitchedOn());
    }

private:
    std::string key = "F1";
    Ref<SceneObject> shows;

    BOOST_DESCRIBE_CLASS(KeySwitch, (Behaviour), (), (), (key, shows))
};
PLATFORM_REGISTER(KeySwitch)

}  // namespace Show
