/*
 * Shows one activity as a card and decides what a tap on it does. Setup stores the activity and
 * loads its picture in the background, while RefreshStatus asks the catalogue and the tracker for
 * its status. All status changes run through SetState, which switches the state objects, the gift
 * and the button's listener together. Opening a gift frees the card at once, and the box bursts
 * above it.
 */
#include "menu/main_menu/MainMenuCategoryCell.h"

#include "app/services/AudioAliases.h"
#include "menu/main_menu/MainMenuWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuCategoryCell)

namespace Varrow::Tindle::UI::MainMenu {

namespace CatalogueTags = Activities::CatalogueTags;

void MainMenuCategoryCell::Setup(ActivityInfo activityInfo, Ref<Windows::MainMenuWindow> mainMenuWindow) {
    _mainMenuWindow = mainMenuWindow;
    Show();
    // The same activity keeps its loaded picture. A null one goes on, so that Init takes the old
    // picture away.
    if (activityInfo == _activityInfo && activityInfo) return;
    _activityInfo = std::move(activityInfo);
    if (_activityInfo) Object().SetName(_activityInfo->Identificator());
    Detach(Init());
}

// There is no picture until it has been loaded, and the one before it is given back.
Task<> MainMenuCategoryCell::Init() {
    // An enabled image stands for a loaded picture. It is disabled right after, so a second Init
    // during the load does not release the same sprite twice.
    if (_image->IsEnabled() && _image->GetSprite()) _resourceAccessToken->ReleaseAsset(_image->GetSprite());
    _image->SetEnabled(false);
    const ActivityInfo activity = _activityInfo;
    if (!activity) co_return;
    const std::shared_ptr<Sprite> icon = co_await Olm_Core::ResourceManagement::LoadAssetAsync<Sprite>(
        _resourceAccessToken, activity->IconReference(), Lifetime());
    // Setup may have put in another activity during the load; this picture is then out of date and
    // goes back unused.
    if (activity != _activityInfo) {
        _resourceAccessToken->ReleaseAsset(icon);
        co_return;
    }
    _image->SetSprite(icon);
    _image->SetEnabled(true);
}

void MainMenuCategoryCell::RefreshStatus() {
    if (!_activityInfo || !IsShown()) return;
    _catalogueStatus = _activityCatalogueProvider->GetActivityCatalogueByTag(_activityInfo->Identificator(),
                                                                             CatalogueTags::Status);
    // A new activity that has been played already shows as free, not as a gift.
    const bool isGift = _catalogueStatus == CatalogueTags::NewStatus &&
                        !_playedNewActivitiesTracker->IsPlayed(*_activityInfo);
    SetState(isGift ? CatalogueTags::NewStatus : CatalogueTags::FreeStatus);
}

void MainMenuCategoryCell::UpdateNewActivityStatus() {
    if (_activityInfo && IsStatus(CatalogueTags::NewStatus) &&
        _playedNewActivitiesTracker->IsPlayed(*_activityInfo))
        SetState(CatalogueTags::FreeStatus);
}

// A box that was bursting when the card went out of view is gone.
void MainMenuCategoryCell::OnEnable() {
    UpdateNewActivityStatus();
    if (_gift && IsStatus(CatalogueTags::FreeStatus)) _gift->Object().SetActive(false);
}

void MainMenuCategoryCell::SetState(const std::string& status) {
    _status = status;
    UpdateState();
}

void MainMenuCategoryCell::UpdateState() {
    const bool isFree = IsStatus(CatalogueTags::FreeStatus);
    const bool isNew = IsStatus(CatalogueTags::NewStatus);
    _activeState->SetActive(isFree);
    _unlockableState->SetActive(isNew);
    _unavailableState->SetActive(IsStatus(CatalogueTags::ComingSoon));
    UpdateGift();

    // Hear adds a listener on each update. Without this a free card refreshed twice would start
    // its activity twice, and an opened gift would still answer to OpenGift.
    _button->RemoveAllListeners();
    _button->SetInteractable(isFree || isNew);
    if (isFree) Hear(_button->Clicked(), &MainMenuCategoryCell::OnClick);
    if (isNew) Hear(_button->Clicked(), &MainMenuCategoryCell::OpenGift);
}

void MainMenuCategoryCell::UpdateGift() {
    if (!_gift) return;
    _gift->Object().SetActive(IsStatus(CatalogueTags::NewStatus));
    if (!IsStatus(CatalogueTags::NewStatus)) return;
    // Init also clears the tweener's flags, so the box can be opened again after a refresh.
    _gift->Init(nullptr, [gift = _gift](bool) { gift->Object().SetActive(false); });
}

void MainMenuCategoryCell::OpenGift() {
    // This comes first because it hides the gift through UpdateGift. The box is then shown again
    // for its burst; in the other order, hiding it would cancel the animation.
    SetState(CatalogueTags::FreeStatus);
    if (_gift) {
        _gift->Object().SetActive(true);
        _gift->StartUnlockAnimation();
    }
    _audioService->PlayAudio(Audio::AudioAliases::MainMenu_SFX::Audio_MainMenu_Gift);
    // Tracked before the window is told, since UpdateNewActivityStatus asks the tracker whether a
    // gift is still closed.
    _playedNewActivitiesTracker->TrackActivity(*_activityInfo);
    _mainMenuWindow->UpdateNewActivitiesStatus();
}

void MainMenuCategoryCell::OnClick() {
    if (!_activityInfo) return;
    Log::Info("[MainMenuCategoryCell] OnClick: " + _activityInfo->Identificator());
    _mainMenuWindow->StartActivity(_activityInfo);
}

}  // namespace Varrow::Tindle::UI::MainMenu
