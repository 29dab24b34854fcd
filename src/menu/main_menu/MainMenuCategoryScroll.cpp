/*
 * Builds the category views and passes calls on to them. Setup makes the featured view and then
 * one for each configured category that has a catalogue; the recently played view joins on its
 * first update. MakeView creates them all hidden, and OpenCategory shows the one whose tag
 * matches. Setup has to come before UpdateRecentlyPlayedCategory, which hands on the window stored
 * there.
 */
#include "menu/main_menu/MainMenuCategoryScroll.h"

#include "menu/main_menu/MainMenuWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuCategoryScroll)

namespace Varrow::Tindle::UI::MainMenu {

void MainMenuCategoryScroll::Setup(Ref<Windows::MainMenuWindow> mainMenuWindow) {
    _mainMenuWindow = mainMenuWindow;
    const MainMenuCategoryViewData& featured = _mainMenuConfig->FeaturedCategoryViewData();
    MakeView(featured, _mainMenuConfig->FeaturedCategoryIndex())
        ->Setup(_mainMenuWindow, featured.categoryTag, FeaturedActivities());

    // A tag without a catalogue gets no view. The others are appended, so they keep the order of
    // the configuration.
    for (const MainMenuCategoryViewData& data : _mainMenuConfig->CategoriesViewData())
        if (const auto catalogue = _tagActivityCatalogueProvider->GetCatalogue(data.categoryTag))
            MakeView(data, _categoryViews.size())
                ->Setup(_mainMenuWindow, data.categoryTag, catalogue->Items().AsEnumerable());
}

MainMenuCategoryView::ActivityList MainMenuCategoryScroll::FeaturedActivities() {
    // The call collects the activities and tells whether that worked; the list is read from the
    // provider only after it returns true.
    if (_featuredActivityCatalogueProvider->TryCollectFeatureActivities()) {
        Log::Info("Featured category set from remote config");
        return _featuredActivityCatalogueProvider->FeaturedActivities();
    }
    Log::Info("Featured category failed to set from remote config. Use fallback");
    return _mainMenuConfig->FeaturedCategoryCatalogue().Items().AsEnumerable();
}

Ref<MainMenuCategoryView> MainMenuCategoryScroll::MakeView(const MainMenuCategoryViewData& data,
                                                           size_t index) {
    const Ref<SceneObject> copy =
        _diContainer->Copy(data.view->Root(), {.parent = _categoriesContainer.Get()});
    const Ref<MainMenuCategoryView> view = copy->Find<MainMenuCategoryView>();
    view->Hide();
    // The index is cut to the current count: 5 with three views inserts at 3, the end, where an
    // uncut one would point past the vector.
    _categoryViews.insert(_categoryViews.begin() + ptrdiff_t(std::min(index, _categoryViews.size())), view);
    return view;
}

void MainMenuCategoryScroll::UpdateRecentlyPlayedCategory() {
    const MainMenuCategoryViewData& data = _mainMenuConfig->RecentlyPlayedCategoryViewData();
    // Made once and then refilled. Cells that get the same activity again keep their pictures, so
    // repeated updates are cheap for them.
    if (!_recentlyPlayedCategoryView)
        _recentlyPlayedCategoryView = MakeView(data, _mainMenuConfig->RecentlyPlayedCategoryIndex());
    _recentlyPlayedCategoryView->Setup(_mainMenuWindow, data.categoryTag,
                                       _recentlyPlayedActivityTracker->GetRecentlyPlayedActivities());
}

void MainMenuCategoryScroll::OpenCategory(const std::string& categoryTag) {
    // A tag that no view has hides them all.
    for (const auto& view : _categoryViews) view->CategoryTag() == categoryTag ? view->Show() : view->Hide();
}

// The place holds until the next insertion: once the recently played view goes in at 1, the view
// found at 1 before is at 2.
int MainMenuCategoryScroll::FindIndex(const std::string& categoryTag) const {
    const auto found =
        std::ranges::find(_categoryViews, categoryTag,
                          [](const auto& view) -> const std::string& { return view->CategoryTag(); });
    return found == _categoryViews.end() ? -1 : int(found - _categoryViews.begin());
}

bool MainMenuCategoryScroll::HasPictures() const {
    // Hidden views count too, and with no views the answer is true.
    return std::ranges::all_of(_categoryViews, [](const auto& view) { return view->HasPictures(); });
}

void MainMenuCategoryScroll::RefreshStatus() {
    for (const auto& view : _categoryViews) view->RefreshStatus();
}

void MainMenuCategoryScroll::UpdateNewActivitiesStatus() {
    for (const auto& view : _categoryViews) view->UpdateNewActivitiesStatus();
}

}  // namespace Varrow::Tindle::UI::MainMenu
