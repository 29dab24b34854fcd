#pragma once

#include "platform/description/Type.h"

namespace platform {

// Takes a value so much of the way, 0 to 1, to another one of its type.
using Mixer = void (*)(void* value, const void* other, float t);

// None for what cannot be mixed: names, switches, pictures.
Mixer FindMixer(const std::type_info& type);

void Assign(void* value, const void* other, const ValueForm& form);

}  // namespace platform
