#pragma once

#include "activities/sled_hill/SlopeItem.h"
#include "activities/sled_hill/SlopePlacementMarker.h"
#include "activities/sled_hill/TobogganGameAudioManager.h"
#include "platform/drawing/Camera.h"
#include "platform/motion/Ease.h"
#include "presentation/input/InputReader.h"
#include "presentation/utils/ActionBasedInactivityHandler.h"

namespace Varrow::Tindle::Toboggan {

// While it is enabled, a child builds a track: for one spot after the other it taps a piece of the panel, or
// drags it out. Each time that it is enabled the hill is empty again.
class SlopeManager : public Behaviour {
public:
    Listeners<> OnPlacementCompleted() { return Listeners(placementCompleted); }

    void OnWake() override;
    void OnEnable() override;
    void OnUpdate() override { inactivityHandler->Tick(The<Clock>().Delta()); }
    void OnDisable() override { inactivityHandler->Stop(); }

private:
    using TapInput = Fenn::Input::Gestures::TapInput;
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;
    using SlopeType = Slope::SlopeType;

    void PresentChoices();
    std::vector<std::shared_ptr<Slope>> DrawSlopes() const;
    void PlaceSlope(const SlopeItem& slopeItem);
    void MovePanel(float height, void (SlopeManager::*arrived)());
    void OnPanelShown() { slopePlaced = false; }
    void OnPanelHidden();

    void OnTapped(const TapInput& tap);
    void OnDragged(const SwipeInput& swipe);
    void OnReleased(const SwipeInput& swipe);
    Vector2 InWorld(Vector2 screen) const { return mainCamera->ScreenToWorld(screen).XY(); }
    Ref<SlopeItem> FindSlopeItem(Vector2 screen) const;

    float inactivityTimeout = 5;  // seconds without a new piece
    int interactionSortOrder = 0;
    Ref<SceneObject> uiPanel;  // dropped on its collider, a piece goes back
    float panelHiddenPosition = -1;
    float panelShowDuration = 1;  // seconds
    Ease ease = Ease::Linear;
    float panelStartingY = 1;
    std::vector<Ref<SlopeItem>> slopeOptions;
    std::shared_ptr<AudioClip> presentUI_SFXClip;
    std::shared_ptr<AudioClip> hideUI_SFXClip;
    std::shared_ptr<AudioClip> slopePlacedSFXClip;
    std::vector<std::shared_ptr<Slope>> slopes;
    std::vector<Ref<SlopePlacementMarker>> placementMarkers;  // in the order in which they are filled
    Ref<TobogganGameAudioManager> audioManager;
    Service<Fenn::Input::InputReader> inputReader;

    Ref<Camera> mainCamera;
    Ref<Collider> uiPanelCollider;
    std::shared_ptr<Fenn::Utils::Inactivity::ActionBasedInactivityHandler> inactivityHandler;
    std::vector<Ref<SceneObject>> placedSlopes;  // by spot
    size_t currentSlopeIndex = 0;
    bool slopePlaced = false;          // until the panel is back
    Ref<SlopeItem> selectedSlopeItem;  // in the child's hand
    Signal<> placementCompleted;

    BOOST_DESCRIBE_CLASS(SlopeManager, (Behaviour), (), (),
                         (inactivityTimeout, interactionSortOrder, uiPanel, panelHiddenPosition,
                          panelShowDuration, ease, panelStartingY, slopeOptions, presentUI_SFXClip,
                          hideUI_SFXClip, slopePlacedSFXClip, slopes, placementMarkers, audioManager,
                          inputReader))
};

}  // namespace Varrow::Tindle::Toboggan
