/*
 * Two behaviours that accompany a sticker. One works out a scale from its height whenever
 * Sticker::OnUpdate or another caller asks for it, and the other listens to the drag controller
 * and moves its object between two layers.
 */
#include "activity_framework/base/Layer.h"
#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "engines/sandbox_template/SandboxDataConfig.h"
#include "engines/sandbox_template/Sticker.h"
#include "platform/base/Maths.h"

namespace Olm_Core::Templates::Sandbox {

// Things become smaller towards the horizon.
class StickerScaler : public Behaviour, public Base::Misc::IPerspectiveScaling {
public:
    // The scale at waking stays the base of each calculation, so repeated updates do not shrink an
    // already shrunken sticker.
    void OnWake() override { _startScale = Place().LocalScale(); }

    void UpdateScale(bool animate) override {
        const Vector3 scale = CalculateScale();
        if (scale == Place().LocalScale()) return;
        if (animate)
            ScaleTo(Place(), scale, {.seconds = _lerpScaleTime});
        else
            Place().SetLocalScale(scale);
    }

private:
    void Construct(OptionalService<SandboxDataConfig> config) {
        // A config that is set already is kept; the offered one only fills a gap.
        if (!_sandboxDataConfig) _sandboxDataConfig = config;
    }

    Vector3 CalculateScale() const {
        const float low = _sandboxDataConfig->SandboxScalerLowestPoint();
        const float high = _sandboxDataConfig->SandboxScalerHorizon();
        const float y = Place().Position().y;
        // Equal heights would divide by zero, so they count as the lowest point. With low -4, high
        // 4 and y 0 the way is 0.5, and a factor of 0.8 gives 0.9 of the start scale. Outside the
        // range the nearer end holds.
        const float way = low == high ? 0 : std::clamp((y - low) / (high - low), 0.0f, 1.0f);
        return Lerp(_startScale, _startScale * _maxScaleIncrease, way);
    }

    // A factor on the start scale: below 1 shrinks, above 1 enlarges.
    float _maxScaleIncrease = 0.8f;  // at the horizon
    float _lerpScaleTime = 0.1f;     // seconds
    Ref<SandboxDataConfig> _sandboxDataConfig;
    Vector3 _startScale;

    BOOST_DESCRIBE_CLASS(StickerScaler, (Behaviour), (), (),
                         (_maxScaleIncrease, _lerpScaleTime, _sandboxDataConfig, Construct))
};

// Is on another layer while its sticker is held.
class SetLayerOnStickerDrag : public Behaviour {
    void Init(Service<Base::DragNDrop::DragNDropController> dragNDropController) {
        using Base::DragNDrop::IDraggable;
        // The test for a set sticker matters: an item of another kind casts to null, which would
        // equal an empty field.
        Hear(dragNDropController->DragStarted(), [this](const Ref<IDraggable>& item) {
            if (_sticker && item.As<Sticker>() == _sticker)
                Base::MoveToLayer(Object(), _interactionLayerMask);
        });
        Hear(dragNDropController->DragFinished(),
             [this](const Ref<IDraggable>&) { Base::MoveToLayer(Object(), _defaultLayer); });
    }

    Ref<Sticker> _sticker;
    std::string _defaultLayer = "Default";
    std::string _interactionLayerMask = "Interactable";  // one layer, by its name

    BOOST_DESCRIBE_CLASS(SetLayerOnStickerDrag, (Behaviour), (), (),
                         (_sticker, _defaultLayer, _interactionLayerMask, Init))
};

PLATFORM_REGISTER(StickerScaler, SetLayerOnStickerDrag)

}  // namespace Olm_Core::Templates::Sandbox
