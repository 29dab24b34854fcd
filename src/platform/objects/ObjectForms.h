#pragma once

#include "platform/description/Forms.h"
#include "platform/objects/Layers.h"

// Include this where a class with such fields is registered.

namespace platform {

int ReadLayer(Reader& reader);  // by name or number

template <>
struct Form<LayerMask> {
    static void Read(LayerMask& value, Reader& reader);
    static void Write(const LayerMask& value, Writer& writer);
};

}  // namespace platform
