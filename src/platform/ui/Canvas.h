#pragma once

#include <vector>

#include "platform/drawing/Camera.h"
#include "platform/drawing/Overlay.h"
#include "platform/drawing/Renderer.h"
#include "platform/ui/RectTransform.h"

namespace platform {

class CanvasGroup;
class Graphic;

// Shows the UI below it, over the whole screen. Children lie over their parents, and later siblings over
// earlier ones.
//
// As an overlay it lies above all that cameras draw, and its places in the world are pixels of the screen. In
// front of a camera it is drawn among the camera's renderers, by sorting layer and order.
class Canvas : public Renderer, private Overlay {
public:
    enum class Mode { Overlay, Camera };
    BOOST_DESCRIBE_NESTED_ENUM(Mode, Overlay, Camera)

    Mode GetMode() const { return mode; }
    void SetMode(Mode newMode);
    Ref<Camera> GetCamera() const;  // none for an overlay
    void SetCamera(Ref<Camera> newCamera);

    float ScaleFactor() const;  // pixels of the screen for a unit of its rectangles

    // Lays out everything that is stale, at once.
    static void UpdateAll();

    // From the world, where its rectangles are, to pixels of the screen.
    Matrix WorldToScreen() const;

    Box Bounds() const override;

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    Mode mode = Mode::Overlay;
    Ref<Camera> camera;
    Vector2 referenceSize = {1280, 800};  // units that fit on the screen at least
    float distance = 10;                  // units from its camera

    BOOST_DESCRIBE_CLASS(Canvas, (Renderer), (), (), (mode, camera, referenceSize, distance))
};

}  // namespace platform
