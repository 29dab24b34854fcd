/*
 * Puts an object on the layer of the given name; an unknown name throws before the object is
 * changed.
 */
#pragma once

#include "platform/objects/Layers.h"

namespace Olm_Core::Templates::Base {

inline void MoveToLayer(SceneObject& object, const std::string& name) {
    const int layer = The<Layers>().Find(name);
    if (layer < 0) throw ArgumentError(fmt::format("There is no layer '{}' for {}", name, object.Name()));
    object.SetLayer(layer);
}

}  // namespace Olm_Core::Templates::Base
