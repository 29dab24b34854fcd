#pragma once

#include <span>

#include "platform/base/Vectors.h"

namespace Olm_Core::Utils {

// Where something comes to lie in a heap, so that it and all others can be seen: where it was wished, or the
// next place beside the others, within the width of what holds them. With no room left it looks out behind
// those that it would cover, where these are the lowest.
Box FindRoomInHeap(Box thing, std::span<const Box> heap, const Box& holder);

}  // namespace Olm_Core::Utils
