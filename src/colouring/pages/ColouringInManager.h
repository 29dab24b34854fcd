#pragma once

#include <set>

#include "app/loading/SceneLoader.h"
#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "colouring/pages/ColouringAudioManager.h"
#include "colouring/pages/ColouringGameData.h"
#include "colouring/pages/ColouringInputController.h"
#include "colouring/pages/RegionFiller.h"
#include "platform/services/SignalBus.h"

namespace Varrow::Tindle::Colouring {

// Has a child colour in page after page: a touch fills, a drag paints. Each page is a round.
class ColouringInManager : public Behaviour {
public:
    const Colour& FillColour() const { return regionFiller->FillColor(); }
    void SetFillColour(const Colour& colour);  // and says its name
    void SetColours(std::vector<Colour> palette) { colours = std::move(palette); }

    void ShowNextImage();
    void ClearFilledColors();

    // While another page is on its way, only the last one that was asked for is shown.
    Task<> DisplayColouringImage(int pageIndex);

    const Ref<Fenn::Colouring::RegionFiller>& Filler() const { return regionFiller; }

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override { Detach(Begin()); }
    void OnUpdate() override;
    void OnDestroy() override;

private:
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;

    Task<> Begin();
    void ShowPage(int pageIndex);
    void ShowLoading(bool isShown);
    void RoundCompleted();

    void OnPressedAndHold(const SwipeInput& input);
    void OnDragged(const SwipeInput& input);
    void OnReleased(const SwipeInput&);
    void OnRegionFilled();
    void DrawCachedStrokePoints();

    Ref<Camera> mainCamera;  // else the scene's
    std::shared_ptr<Fenn::Colouring::ColouringGameData> colouringGameData;
    int startingPageIndex = 0;
    Ref<Fenn::Colouring::RegionFiller> regionFiller;
    int strokeRadius = 20;                     // pixels of the page
    float strokeDrawingAudioStopDelay = 0.1f;  // seconds
    Fenn::Analytic::ThemeViewEvent theme = {};
    Ref<Fenn::Colouring::ColouringAudioManager> audioManager;
    Ref<SceneObject> _loadingAnimObject;
    Service<SignalBus> signalBus;
    Service<Fenn::Analytic::IAnalyticServiceFactory> analyticServiceFactory;
    Service<Fenn::SceneManagement::LoadingScreen> loadingScreen;

    int _pageIndex = 0;
    std::optional<int> wishedPage;  // to be shown next
    bool isLoading = false;
    Ref<ColouringInputController> inputController;
    std::optional<double> strokeSoundEnd;  // seconds of the game
    std::vector<Vector2Int> cachedDrawStrokePoints;
    uint64_t lastFrameCount = 0;
    Ref<Fenn::Analytic::IAnalyticService> analyticService;
    std::vector<Colour> colours;

    // Of this round.
    int fills = 0;
    int refreshes = 0;
    std::set<std::string> usedColors;

    BOOST_DESCRIBE_CLASS(ColouringInManager, (Behaviour), (ShowNextImage, ClearFilledColors), (),
                         (mainCamera, colouringGameData, startingPageIndex, regionFiller, strokeRadius,
                          strokeDrawingAudioStopDelay, theme, audioManager, _loadingAnimObject, signalBus,
                          analyticServiceFactory, loadingScreen))
};

}  // namespace Varrow::Tindle::Colouring
