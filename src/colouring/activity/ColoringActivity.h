#pragma once

#include "activity_framework/base/Operation.h"
#include "backend/analytics/IAnalyticServiceFactory.h"
#include "colouring/activity/AssetLoading.h"
#include "colouring/activity/ColoringWindow.h"
#include "menu/main_menu/ThemeNameStorageService.h"
#include "presentation/windows/WindowManager.h"

namespace Activities::Coloring {

using Daubery::ColoringBook::ColoringBook;
using Daubery::ColoringBook::ToolType;

// A colouring book: arrows turn its pages, and an empty sheet can take their place.
//
// Its end reads what was painted. It therefore sits on the root of the activity's objects, whose steps come
// before theirs.
class ColoringActivity : public Olm_Core::EnvCore::Activities::Activity,
                         public Daubery::ColoringBook::IColoringActivity {
public:
    // Once, when the window is open.
    void Init();

    void ShowPreviousImage() { TurnPage(-1); }
    void ShowNextImage() { TurnPage(1); }
    void BlankCanvasEnabledHandler();
    void OnRefreshButtonClickedHandler() { ++_refreshesCount; }

    bool BlankCanvasActive() const override { return _blankCanvasActive; }
    void OnFingerDownHandler(bool isDown, ToolType tool) override;
    void OnToolSelectedHandler(ToolType tool) override;

    void OnDestroy() override;

protected:
    Task<> Process(CancellationToken cancellationToken) override;

private:
    void SetUpWindow();
    Task<> LoadAllAssets();
    void TurnPage(int step);
    Task<> LoadAnotherPage();
    Task<> LoadColoringSprite(int index);
    Task<std::shared_ptr<Sprite>> TryLoadSprite(int index);
    Task<> FetchAnalyticService();
    void SendRoundCompleteAnalyticEvent();

    Ref<Olm_Core::Templates::Base::Operations::Operation> _activityBootOperation;
    std::shared_ptr<::Coloring::AssetLoading::ColoringImagesAsset> _coloringImagesData;
    Service<ColoringBook> _coloringBook;
    Service<ColoringSoundsController> _soundsController;
    Service<Olm_Core::UI::WindowManager> _windowManager;
    Service<Olm_Core::ResourceManagement::ResourceAccessToken> _resourceAccessToken;
    Service<Olm_Core::EnvCore::Activities::Stats::IActivityRoundsTracker> _activityRoundsTracker;
    Service<Fenn::Analytic::IAnalyticServiceFactory> _analyticServiceFactory;
    OptionalService<Varrow::Tindle::Services::ThemeNameStorageService> _themeNameStorage;

    Ref<ColoringWindow> _coloringWindow;
    std::shared_ptr<::Coloring::AssetLoading::ColoringSpritesLoader> _spritesLoader;
    std::shared_ptr<Sprite> _currentSprite;  // none: the empty sheet
    int _currentSpritesAmount = 0;
    int _pageIndex = 0;
    bool _blankCanvasActive = false;
    Ref<Fenn::Analytic::IAnalyticService> _analyticService;
    std::vector<Colour> _usedColors;  // different ones
    std::string _currentThemeTag = "undefined";
    int _refreshesCount = 0;

    BOOST_DESCRIBE_CLASS(ColoringActivity, (Activity),
                         (Init, ShowPreviousImage, ShowNextImage, BlankCanvasEnabledHandler,
                          OnRefreshButtonClickedHandler),
                         (),
                         (_activityBootOperation, _coloringImagesData, _coloringBook, _soundsController,
                          _windowManager, _resourceAccessToken, _activityRoundsTracker,
                          _analyticServiceFactory, _themeNameStorage))
};

// Offers the book and its sounds to the activity and its window.
class ColoringInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Ref<ColoringSoundsController> _soundsController;
    Ref<ColoringBook> _coloringBook;

    BOOST_DESCRIBE_CLASS(ColoringInstaller, (Installer), (), (), (_soundsController, _coloringBook))
};

// Has the window's two buttons for the sheet wipe it and put an empty one in its place. On a phone the
// activity hears them, too, and only the wiping is left to do.
class ColoringSheetButtons : public Behaviour {
public:
    void Bind();  // when the window is open

private:
    Service<ColoringBook> _coloringBook;
    Service<Olm_Core::UI::WindowManager> _windowManager;

    BOOST_DESCRIBE_CLASS(ColoringSheetButtons, (Behaviour), (Bind), (), (_coloringBook, _windowManager))
};

}  // namespace Activities::Coloring
