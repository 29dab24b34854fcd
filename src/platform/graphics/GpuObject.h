#pragma once

#include <cstdint>
#include <memory>
#include <utility>

namespace platform {

// Something on the graphics card, by the name that it has there. It goes with its owner, or before it with
// the context; from then on it reads as none.
class GpuObject {
public:
    using End = void (*)(uint32_t name);

    GpuObject() = default;
    GpuObject(uint32_t name, End end);
    GpuObject(GpuObject&& other) noexcept { *this = std::move(other); }
    GpuObject& operator=(GpuObject&& other) noexcept {
        std::swap(name, other.name);
        std::swap(end, other.end);
        std::swap(context, other.context);
        return *this;
    }
    ~GpuObject() {
        if (*this) end(name);
    }

    explicit operator bool() const { return name != 0 && !context.expired(); }
    uint32_t Name() const { return context.expired() ? 0 : name; }

private:
    uint32_t name = 0;
    End end = nullptr;
    std::weak_ptr<const void> context;
};

GpuObject MakeBuffer();
GpuObject MakeLayout();  // which parts of a buffer are what

}  // namespace platform
