#include "platform/drawing/Renderer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::Renderer)

namespace platform {

void Renderer::SetMaterial(std::shared_ptr<Material> shared) {
    material = std::move(shared);
    isOwnMaterial = false;
}

Material& Renderer::OwnMaterial() {
    if (!isOwnMaterial)
        material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    isOwnMaterial = true;
    return *material;
}

}  // namespace platform
