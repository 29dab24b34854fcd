#pragma once

#include "sticker_sandbox/stickers/Sticker.h"

namespace Varrow::Tindle {

// Tells everybody, by a name, that its sticker is being dragged or has been let go.
class AnimationEventEmitter : public Behaviour {
public:
    using Sticker = Fenn::Sandbox::Stickers::Sticker;

    static Listeners<const std::string&, Sticker&> OnEvent();  // of all emitters

    void OnWake() override;
    void OnDestroy() override { StopDragRoutine(); }

private:
    void OnDragStarted(Sticker& sticker, Vector2 position);
    void OnReleased(Sticker& sticker);
    void StopDragRoutine();
    Routine RepeatDragEvent();
    void Raise(const std::string& name);

    std::string _dragEvent;  // none: says nothing
    std::string _releaseEvent;
    float _dragEventInterval = 0;  // seconds; 0: in every frame
    Ref<Sticker> _sticker;
    std::shared_ptr<RoutineRun> _dragRoutine;

    BOOST_DESCRIBE_CLASS(AnimationEventEmitter, (Behaviour), (), (),
                         (_dragEvent, _releaseEvent, _dragEventInterval))
};

}  // namespace Varrow::Tindle
