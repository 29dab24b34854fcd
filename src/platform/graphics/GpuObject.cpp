#include "platform/graphics/GpuObject.h"

#include <GLES3/gl3.h>

#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

namespace platform {

GpuObject::GpuObject(uint32_t name, End end) : name(name), end(end), context(The<Graphics>().Life()) {}

GpuObject MakeBuffer() {
    GLuint name = 0;
    glGenBuffers(1, &name);
    return GpuObject(name, [](uint32_t name) { glDeleteBuffers(1, &name); });
}

GpuObject MakeLayout() {
    GLuint name = 0;
    glGenVertexArrays(1, &name);
    return GpuObject(name, [](uint32_t name) { glDeleteVertexArrays(1, &name); });
}

}  // namespace platform
