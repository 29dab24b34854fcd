#pragma once

#include "app/catalogue/ActivityCatalogueProvider.h"
#include "app/catalogue/PlayedNewActivitiesTracker.h"
#include "core/resources/ResourceAccessToken.h"
#include "menu/main_menu/GiftTweener.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "presentation/audio/AudioService.h"

namespace Varrow::Tindle::Windows {
class MainMenuWindow;
}

namespace Varrow::Tindle::UI::MainMenu {

// The picture card of an activity. A new one is wrapped as a gift: the first tap opens it, the next one
// starts the activity.
class MainMenuCategoryCell : public Behaviour {
public:
    using ActivityInfo = std::shared_ptr<Olm_Core::EnvCore::Activities::IActivityInfo>;

    // A card without an activity does nothing.
    void Setup(ActivityInfo activityInfo, Ref<Windows::MainMenuWindow> mainMenuWindow);

    void Show() { _container->SetActive(true); }
    void Hide() { _container->SetActive(false); }
    bool IsShown() const { return _container->IsSwitchedOn(); }

    bool HasPicture() const { return !_activityInfo || _image->IsEnabled(); }

    void SetState(const std::string& status);  // one of the `CatalogueTags`
    bool IsStatus(const std::string& status) const { return _status == status; }

    void RefreshStatus();            // from the catalogue
    void UpdateNewActivityStatus();  // its gift may have been opened elsewhere

    void OnEnable() override;

private:
    Task<> Init();
    void UpdateState();
    void UpdateGift();
    void OpenGift();
    void OnClick();

    Ref<SceneObject> _container;
    Ref<Image> _image;
    Ref<SceneObject> _activeState;
    Ref<SceneObject> _unlockableState;
    Ref<SceneObject> _unavailableState;
    Ref<Category::GiftTweener> _gift;  // lies over all states until it has burst open
    Ref<Button> _button;
    Ref<Windows::MainMenuWindow> _mainMenuWindow;
    ActivityInfo _activityInfo;
    std::string _catalogueStatus;
    std::string _status;
    Service<Activities::ActivityCatalogueProvider> _activityCatalogueProvider;
    Service<Olm_Core::Audio::AudioService> _audioService;
    Service<Activities::PlayedNewActivitiesTracker> _playedNewActivitiesTracker;
    Service<Olm_Core::ResourceManagement::ResourceAccessToken> _resourceAccessToken;

    BOOST_DESCRIBE_CLASS(MainMenuCategoryCell, (Behaviour), (), (),
                         (_container, _image, _activeState, _unlockableState, _unavailableState, _gift,
                          _button, _activityCatalogueProvider, _audioService, _playedNewActivitiesTracker,
                          _resourceAccessToken))
};

}  // namespace Varrow::Tindle::UI::MainMenu
