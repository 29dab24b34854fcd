#pragma once

#include "app/catalogue/CatalogueInstaller.h"
#include "app/loading/WindowsApp.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "menu/main_menu/MainMenuWindow.h"

// The menu with its own content, and without a remote configuration.
struct MenuApp : WindowsApp {
    using MainMenuWindow = Varrow::Tindle::Windows::MainMenuWindow;
    using Cell = Varrow::Tindle::UI::MainMenu::MainMenuCategoryCell;
    using CategoryCell = Varrow::Tindle::UI::MainMenu::MainMenuScrollCell;

    MenuApp() : WindowsApp(Content::Own) {
        BindAudio();
        BindActivities();
        project.Bind<Varrow::Tindle::Services::AgeVerificationService>();
        project.Bind<Varrow::Tindle::Services::ThemeNameStorageService>();
        app.Open("MainMenu");
        app.Find("Stage")->SetActive(true);
    }

    template <class T>
    static std::shared_ptr<T> Load(const std::string& key) {
        return The<Assets>().Load<T>(key);
    }

    void BindAudio() {
        using namespace Olm_Core::Audio;
        project.BindInterfaces<AudioClipsUsageContainer>();
        project.Bind<AudioConfigsContainer>().With(Load<AudioGroupsListConfig>("AudioGroupsListConfig"),
                                                   Load<AliasesConfig>("AliasesConfig"));
        project.Bind<Olm_Core::Audio::Services::AudioLayersService>().With(Load<AudioLayers>("AudioLayers"));
        project.BindInterfacesAndSelf<Varrow::Tindle::Audio::AudioMixersProvider>().With(
            Load<AudioMixer>("Mixer")->Groups());
        BindAudioService(project, AudioScope::Project, Root("AudioSource"));
    }

    void BindActivities() {
        app.Put("catalogues.template", R"({"components": [{"$type": "CatalogueInstaller",
            "_allActivitiesCatalogue": "Activities-data-Activity",
            "_allCategoriesCatalogue": ["Activities-theme-radodarezo", "Activities-theme-beach", "Activities-theme-train",
                "Activities-theme-rocketship", "Activities-theme-zuzirudizoruri", "Activities-theme-holiday",
                "Activities-theme-gorvel", "Activities-theme-bathtime"],
            "_allTagCatalogues": ["Activities-theme", "Activities-status"]}]})");
        using Olm_Core::EnvCore::Activities::Catalogues::CatalogueInstaller;
        Root("catalogues").Find<CatalogueInstaller>()->InstallBindings(project);
        using namespace Olm_Core::Converter;
        project.Bind<DefaultJsonSerializer, IDataSerializer>().Instance(
            std::make_shared<DefaultJsonSerializer>());
        project.Bind<Olm_Core::LocalStorage::PreferencesStorageService,
                     Olm_Core::LocalStorage::ILocalStorageService>();
        using namespace Varrow::Tindle::Activities;
        project.Bind<ActivityCatalogueProvider>();
        project.BindInterfaces<NoConfig>();
        project.Bind<FeaturedActivityCatalogueProvider>();
        project.Bind<RecentlyPlayedActivityTracker>();
        project.Bind<PlayedNewActivitiesTracker>();
    }

    // As the menu's flow does it.
    void OpenMenu() {
        menu = OutcomeOf(app, windows->OpenAsync<MainMenuWindow>());
        menu->OnActivitySelected().Add(
            [this](MainMenuWindow::ActivityInfo activity) { selected.push_back(activity->Identificator()); });
        const Task<> showing = menu->Show();
        app.RunUntil([&] { return showing.IsDone(); });
    }

    static Spot Middle(const Component& element) {
        const auto corners = element.Object().Find<RectTransform>()->WorldCorners();
        return (corners[0].XY() + corners[2].XY()) / 2;
    }

    // In the strip, whether it is in view or not.
    Ref<CategoryCell> Category(const std::string& tag) {
        for (const auto& cell : menu->Object().FindAllBelow<CategoryCell>())
            if (cell->CategoryTag() == tag) return cell;
        return {};
    }

    // Of the open category.
    std::vector<Ref<Cell>> Cards() { return menu->Object().FindAllBelow<Cell>(); }

    Ref<MainMenuWindow> menu;
    std::vector<std::string> selected;

private:
    using FeaturedConfig = Varrow::Tindle::Configs::MainMenu::IFeaturedCategoryConfig;

    struct NoConfig : Olm_Core::EnvCore::Configs::IConfigProvider<FeaturedConfig> {
        std::shared_ptr<const FeaturedConfig> Current() const override { return nullptr; }
        Listeners<std::shared_ptr<const FeaturedConfig>> OnUpdated() override { return Listeners(updated); }
        Task<> WaitUntilInitialized() override { return {}; }
        Signal<std::shared_ptr<const FeaturedConfig>> updated;
    };
};
