/*
 * Lets scene data drive the camera: operations zoom it, choose whom it follows, place an object at
 * its edge or have it show the windows, and one more stores a position in a variable. Those for
 * the camera reach it through an injected service when they are played. All but the zoom do their
 * work at once in Do; the zoom returns a task for its tween. AutoCameraTarget needs no operation
 * and sets the follow target in Construct.
 */
#include "activity_framework/variables/Variables.h"
#include "presentation/camera/CameraProvider.h"
#include "presentation/windows/WindowManager.h"

namespace Olm_Core::Templates::Base {

using namespace EnvCore::CameraControl;

namespace Operations {

// Changes the size of the view over time, so it overrides Execute and not Do. _zoom is the size to
// end at, not a factor: with _zoom 3, a view of size 5 goes to 3.
class CameraZoomOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        const TweenPlan plan = {.seconds = _duration, .ease = _ease};
        const Ref<VirtualCamera> view = _cameraController->VirtualCamera();
        // The camera itself is zoomed only if there is no virtual one; otherwise the change goes
        // to the lens of the virtual camera.
        if (!view) return ZoomTo(*_cameraController->Camera(), _zoom, plan).Ended(std::move(ct));
        VirtualCamera& lens = *view;
        // The two functions read and write the size through a reference to the lens and hold
        // nothing of this operation.
        return TweenValue(
                   lens, [&lens] { return lens.LensSize(); }, _zoom,
                   [&lens](float size) { lens.SetLensSize(size); }, plan)
            .Ended(std::move(ct));
    }

    float _zoom = 0;      // half of the view's height, in units
    float _duration = 0;  // seconds
    Ease _ease = Ease::Linear;
    Service<ICameraController> _cameraController;

    BOOST_DESCRIBE_CLASS(CameraZoomOperation, (Operation), (), (),
                         (_zoom, _duration, _ease, _cameraController))
};

// Puts its own object at a corner of what the camera shows, or in the middle of an edge.
class SetCameraBoundsPositionOperation : public Operation {
public:
    // Upper and Low go by y, Left and Right by x; a Center value names the edge in whose middle
    // the point lies.
    enum class CornerBounds {
        UpperLeftCorner,
        LowLeftCorner,
        UpperRightCorner,
        LowRightCorner,
        CenterLeft,
        CenterRight,
        CenterUpper,
        CenterLow,
    };
    BOOST_DESCRIBE_NESTED_ENUM(CornerBounds, UpperLeftCorner, LowLeftCorner, UpperRightCorner, LowRightCorner,
                               CenterLeft, CenterRight, CenterUpper, CenterLow)

    void SetPosition() {
        const Ref<Camera> camera = _cameraProvider->GetCameraController()->Camera();
        // Extents reach from the middle to the edges: a camera at (2, 1) with extents (8, 5) gives
        // the corners (-6, -4) and (10, 6).
        const Vector2 middle = camera->Place().Position().XY();
        // The offset is added in world directions, not away from the edge: a positive x leads out
        // of the view at the right edge, but into it at the left.
        Place().SetPosition(BoundedPosition(middle - camera->Extents(), middle + camera->Extents()) +
                            _offset);
    }

private:
    void Do() override { SetPosition(); }

    // The middles are right for a view around the origin.
    Vector2 BoundedPosition(Vector2 low, Vector2 high) const {
        // With low (-8, -5) and high (8, 5), UpperLeftCorner gives (-8, 5), and CenterLeft gives
        // (-8, 0), as 5 - |-5| is 0.
        switch (_snapPosition) {
            case CornerBounds::UpperLeftCorner:
                return {low.x, high.y};
            case CornerBounds::LowLeftCorner:
                return low;
            case CornerBounds::UpperRightCorner:
                return high;
            case CornerBounds::LowRightCorner:
                return {high.x, low.y};
            case CornerBounds::CenterLeft:
                return {low.x, high.y - std::abs(low.y)};
            case CornerBounds::CenterRight:
                return {high.x, high.y - std::abs(low.y)};
            case CornerBounds::CenterUpper:
                return {high.x - std::abs(low.x), high.y};
            case CornerBounds::CenterLow:
                return {high.x - std::abs(low.x), low.y};
        }
        // The cases above cover the whole enum, so only a number outside it gets here; the object
        // then lands on the offset alone.
        return {};
    }

    CornerBounds _snapPosition = CornerBounds::UpperLeftCorner;
    Vector2 _offset;
    Service<CameraProvider> _cameraProvider;

    BOOST_DESCRIBE_CLASS(SetCameraBoundsPositionOperation, (Operation), (SetPosition), (),
                         (_snapPosition, _offset, _cameraProvider))
};

// Whom the camera follows from now on.
class SetCameraTargetOperation : public OperationWithTarget {
    // Called only when a target was found; without one the camera's follow target is left as it
    // was.
    void DoOn(Transform& target) override { _cameraController->SetFollowTarget(&target); }

    // Kept with the data, and without effect.
    Vector2 _targetPosition;
    float _duration = 0;
    Ease _ease = Ease::InOutSine;

    Service<ICameraController> _cameraController;

    BOOST_DESCRIBE_CLASS(SetCameraTargetOperation, (OperationWithTarget), (), (),
                         (_targetPosition, _duration, _ease, _cameraController))
};

// Draws the windows among the things that the camera shows.
class SetCanvasToWorldScreenOperation : public Operation {
    void Do() override {
        // This is the window manager's own canvas, so the change outlasts the operation; nothing
        // here puts the former settings back.
        const Ref<platform::Canvas> canvas = _windowManager->Canvas();
        canvas->SetMode(platform::Canvas::Mode::Camera);
        canvas->SetCamera(_cameraController->Camera());
        canvas->SetSortingLayer(_sortingLayer);
        canvas->SetSortingOrder(_sortingOrder);
    }

    std::string _sortingLayer = "Foreground";
    int32_t _sortingOrder = 0;
    Service<UI::WindowManager> _windowManager;
    Service<ICameraController> _cameraController;

    BOOST_DESCRIBE_CLASS(SetCanvasToWorldScreenOperation, (Operation), (), (),
                         (_sortingLayer, _sortingOrder, _windowManager, _cameraController))
};

// Writes down where something stands.
class CacheTransformPositionOperation : public Operation {
    void Do() override {
        // A snapshot at the time of playing: later moves do not reach the variable, and if either
        // reference is missing nothing is written.
        if (_transform && _vector3Variable) _vector3Variable->SetValue(_transform->Position());
    }

    Ref<Transform> _transform;
    Ref<Variables::Vector3Variable> _vector3Variable;

    BOOST_DESCRIBE_CLASS(CacheTransformPositionOperation, (Operation), (), (), (_transform, _vector3Variable))
};

PLATFORM_REGISTER(CameraZoomOperation, SetCameraBoundsPositionOperation, SetCameraTargetOperation,
                  SetCanvasToWorldScreenOperation, CacheTransformPositionOperation)

}  // namespace Operations

namespace CameraControl {

// The camera follows it from the beginning.
class AutoCameraTarget : public Behaviour {
    void Construct(Service<ICameraController> cameraController) {
        // The controller comes as an argument and is not kept, since the target is set just once
        // here; a SetCameraTargetOperation played later replaces it.
        cameraController->SetFollowTarget(&Place());
    }

    BOOST_DESCRIBE_CLASS(AutoCameraTarget, (Behaviour), (), (), (Construct))
};

PLATFORM_REGISTER(AutoCameraTarget)

}  // namespace CameraControl

}  // namespace Olm_Core::Templates::Base
