#pragma once

#include "platform/ui/Label.h"

namespace Varrow::Tindle {

// Pauses the game when frames have been slow for a while, until a grown-up has read why. All its times are
// unscaled. Without a popup that can be closed it does nothing.
class LowFPSPause : public Behaviour {
public:
    void PauseGame();
    void ResumeGame();
    void OnCloseButtonClicked();

    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    void Measure(float seconds);
    void Report();

    float fpsThreshold = 15;  // frames a second; below it a frame is slow
    int32_t consecutiveFramesThreshold = 5;
    Ref<SceneObject> popupPanel;
    Ref<Label> body;
    Ref<SceneObject> closeButton;
    float gracePeriod = 2;  // seconds behind a pause in which nothing is measured
    float deltaTime = 0;    // smoothed
    int32_t lowFPSCount = 0;
    float totalLowFPS = 0;
    bool isPaused = false;
    float graceTimer = 0;

    BOOST_DESCRIBE_CLASS(LowFPSPause, (Behaviour), (OnCloseButtonClicked), (),
                         (fpsThreshold, consecutiveFramesThreshold, popupPanel, body, closeButton,
                          gracePeriod))
};

}  // namespace Varrow::Tindle
