#pragma once

#include <vector>

#include "platform/drawing/Camera.h"
#include "platform/drawing/Overlay.h"
#include "platform/drawing/Renderer.h"
#include "platform/objects/Layers.h"
#include "platform/ui/RectTransform.h"

namespace platform {

class CanvasGroup;
class Graphic;

// Shows the UI below it, over the whole screen. Children lie over their parents, and later siblings over
// earlier ones.
//
// As an overlay it lies above all that cameras draw, and its places in the world are pixels of the screen;
// its sorting order tells it from other overlays. In front of a camera it is drawn among what the camera
// sees.
class Canvas : public Renderer, public Overlay {
public:
    enum class Mode { Overlay, Camera };
    BOOST_DESCRIBE_NESTED_ENUM(Mode, Overlay, Camera)

    Mode GetMode() const { return mode; }
    void SetMode(Mode newMode);
    void SetCamera(Ref<Camera> newCamera);
    Ref<Camera> GetCamera() const;  // none for an overlay, which it is also while its camera is missing

    // Pixels of the screen for a unit of its rectangles: as many as let its reference size fit.
    float ScaleFactor() const;
    Vector2 Size() const;  // units

    // Lays out everything that is stale, at once.
    static void UpdateAll();

    // From the world, where its rectangles are, to pixels of the screen.
    Matrix WorldToScreen() const;

    // The elements under a point of the screen, the frontmost first.
    void AddHits(std::vector<Ref<SceneObject>>& hits, Vector2 screen, LayerMask layers) const;

    Box Bounds() const override;
    int OverlayOrder() const override { return SortingOrder(); }
    void Draw(Painter& painter) override;

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    friend class RectTransform;
    void Fit(RectTransform& rectangle) const;

    // Everything below it in the order of drawing, and who has a say in how it shows.
    struct Group {
        const CanvasGroup* group;
        int above;  // the next one, or -1
    };
    struct ClipArea {
        const RectTransform* rectangle;  // nothing shows outside of it
        int above;
    };
    struct Element {
        Graphic* graphic;
        const RectTransform* rectangle;
        int group;
        int clip;
    };
    void Refresh() const;
    void Gather(const SceneObject& object, int group, int clip) const;
    Rect OnScreen(const RectTransform& rectangle, const Matrix& toScreen) const;

    Mode mode = Mode::Overlay;
    Ref<Camera> camera;
    Vector2 referenceSize = {1280, 800};  // units
    float distance = 10;                  // units of the world from its camera

    mutable uint64_t shape = 0;  // of the world, when the elements were gathered
    mutable std::vector<Group> groups;
    mutable std::vector<ClipArea> clips;
    mutable std::vector<Element> elements;

    BOOST_DESCRIBE_CLASS(Canvas, (Renderer), (SetMode, SetCamera), (),
                         (mode, camera, referenceSize, distance))
};

}  // namespace platform
