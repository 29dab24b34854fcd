/*
 * Turns the drag and release of a sticker into named events on one signal that all emitters share.
 * The start of a drag raises its event at once and starts a routine that repeats it until the
 * release or the emitter's end. Empty names raise nothing. Without a sticker the emitter switches
 * itself off before listening, so Raise() can rely on having one.
 */
#include "sticker_sandbox/wagons/AnimationEventEmitter.h"

PLATFORM_REGISTER(Varrow::Tindle::AnimationEventEmitter)

namespace Varrow::Tindle {

namespace {

struct EmittedEvents {
    Signal<const std::string&, AnimationEventEmitter::Sticker&> signal;
};

}  // namespace

Listeners<const std::string&, AnimationEventEmitter::Sticker&> AnimationEventEmitter::OnEvent() {
    return Listeners(The<EmittedEvents>().signal);
}

void AnimationEventEmitter::OnWake() {
    _sticker = Object().Find<Sticker>();
    if (!_sticker) return SetEnabled(false);
    Hear(_sticker->OnDragStarted(), &AnimationEventEmitter::OnDragStarted);
    Hear(_sticker->OnRelease(), &AnimationEventEmitter::OnReleased);
}

void AnimationEventEmitter::Raise(const std::string& name) {
    if (!name.empty()) The<EmittedEvents>().signal.Raise(name, *_sticker);
}

void AnimationEventEmitter::OnDragStarted(Sticker&, Vector2) {
    // Two drag starts in a row would otherwise leave two routines repeating the event.
    StopDragRoutine();
    if (_dragEvent.empty()) return;
    Raise(_dragEvent);
    _dragRoutine = StartRoutine(RepeatDragEvent());
}

Routine AnimationEventEmitter::RepeatDragEvent() {
    while (true) {
        if (_dragEventInterval > 0)
            co_await Delay(_dragEventInterval);
        else
            co_await NextFrame();
        Raise(_dragEvent);
    }
}

void AnimationEventEmitter::OnReleased(Sticker&) {
    StopDragRoutine();
    Raise(_releaseEvent);
}

void AnimationEventEmitter::StopDragRoutine() {
    if (_dragRoutine) _dragRoutine->Stop();
}

}  // namespace Varrow::Tindle
