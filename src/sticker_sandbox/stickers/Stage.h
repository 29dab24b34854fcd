#pragma once

#include "platform/scenes/Template.h"

namespace Fenn::Sandbox::Stickers {

// The root of the activity that a component plays in, or none. What is made for no one in particular belongs
// there, gets its services there, and goes with it.
SceneObject* StageOf(const Component& component);

Ref<SceneObject> PutOnStage(const Template& original, Vector3 position, const Component& maker);

}  // namespace Fenn::Sandbox::Stickers
