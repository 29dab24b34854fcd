/*
 * Both checks judge a screen point by the first hit alone and answer false when there is none.
 * What lies behind that first hit is not considered, even if it would react.
 */
#include "menu/sounds/InteractionCheckers.h"

#include "core/app/ITouchable.h"
#include "platform/physics/Physics.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventTrigger.h"
#include "platform/ui/HitTest.h"
#include "presentation/audio_manager/SoundPlayer.h"

namespace Varrow::Tindle::Audio {

bool DefaultUIInteractionChecker::IsInteractiveUI(Vector2 screenPosition) {
    const std::vector<Ref<SceneObject>> hits = The<HitTest>().At(screenPosition);
    if (hits.empty()) return false;
    // The hit may be a mere part of a button, such as its label, so the search goes upward from
    // it.
    return hits.front()->FindAbove<Button>() || hits.front()->FindAbove<SoundPlayer>();
}

bool DefaultWorldObjectChecker::IsInteractiveWorldObject(Vector2 screenPosition) {
    const Ref<Camera> camera = Camera::Main();
    // Without a main camera the point cannot be turned into a world position.
    if (!camera) return false;
    const auto hits = The<Physics>().HitsAt(camera->ScreenToWorld(screenPosition).XY());
    if (hits.empty()) return false;
    const SceneObject& object = hits.front().collider->Object();
    // A touchable has the final say: if it is not interactable at present, an event trigger on the
    // same object is not asked.
    if (const auto touchable = object.Find<Fenn::Foundation::ITouchable>()) return touchable->Interactable();
    const auto trigger = object.Find<EventTrigger>();
    return trigger && trigger->Hears(PointerEventKind::Down);
}

}  // namespace Varrow::Tindle::Audio
