/*
 * Keeps the views of all categories in one ordered list and opens them by tag. The featured and
 * configured views come from Setup, the recently played one from its own update, and after that
 * the list treats them alike. The window is stored so that it can be handed to the views, whose
 * cards report taps to it.
 */
#pragma once

#include "app/catalogue/FeaturedActivityCatalogueProvider.h"
#include "app/catalogue/RecentlyPlayedActivityTracker.h"
#include "menu/main_menu/MainMenuCategoryView.h"
#include "menu/main_menu/MainMenuConfig.h"

namespace Varrow::Tindle::UI::MainMenu {

// The room below the strip: a view for each category, of which the open one is shown.
class MainMenuCategoryScroll : public Behaviour {
public:
    void Setup(Ref<Windows::MainMenuWindow> mainMenuWindow);
    void UpdateRecentlyPlayedCategory();

    void OpenCategory(const std::string& categoryTag);
    int FindIndex(const std::string& categoryTag) const;  // -1 when there is none

    bool HasPictures() const;
    void RefreshStatus();
    // Asks only the tracker, whereas RefreshStatus reads the catalogue again.
    void UpdateNewActivitiesStatus();

private:
    using TagActivityCatalogueProvider =
        Olm_Core::EnvCore::Activities::Catalogues::TagActivityCatalogueProvider;

    MainMenuCategoryView::ActivityList FeaturedActivities();
    // The returned view is hidden and still needs its Setup.
    Ref<MainMenuCategoryView> MakeView(const MainMenuCategoryViewData& data, size_t index);

    Ref<SceneObject> _categoriesContainer;
    std::shared_ptr<MainMenuConfig> _mainMenuConfig;
    Service<TagActivityCatalogueProvider> _tagActivityCatalogueProvider;
    Service<Container> _diContainer;
    Service<Activities::RecentlyPlayedActivityTracker> _recentlyPlayedActivityTracker;
    Service<Activities::FeaturedActivityCatalogueProvider> _featuredActivityCatalogueProvider;
    Ref<Windows::MainMenuWindow> _mainMenuWindow;
    // In the order that FindIndex counts, with the recently played view among them.
    std::vector<Ref<MainMenuCategoryView>> _categoryViews;
    // Null until the first update, which is how that update knows to make it.
    Ref<MainMenuCategoryView> _recentlyPlayedCategoryView;

    BOOST_DESCRIBE_CLASS(MainMenuCategoryScroll, (Behaviour), (), (),
                         (_categoriesContainer, _mainMenuConfig, _tagActivityCatalogueProvider, _diContainer,
                          _recentlyPlayedActivityTracker, _featuredActivityCatalogueProvider))
};

}  // namespace Varrow::Tindle::UI::MainMenu
