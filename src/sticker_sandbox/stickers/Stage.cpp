/*
 * Finds the object of an ObjectContext above a component and puts copies of templates under it.
 * Without such a context the copy gets a null parent.
 */
#include "sticker_sandbox/stickers/Stage.h"

namespace Fenn::Sandbox::Stickers {

SceneObject* StageOf(const Component& component) {
    const Ref<ObjectContext> context = component.Object().FindAbove<ObjectContext>();
    return context ? &context->Object() : nullptr;
}

Ref<SceneObject> PutOnStage(const Template& original, Vector3 position, const Component& maker) {
    return The<World>().Copy(original.Root(), {.parent = StageOf(maker), .position = position});
}

}  // namespace Fenn::Sandbox::Stickers
