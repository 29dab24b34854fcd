/*
 * Lists the enabled models, finds those near a point and swaps the textures that their renderers
 * show. The renderer is looked up when the model is enabled; without one, a model is not found and
 * shows no texture.
 */
#include "colouring/painting/LxModel.h"

#include "colouring/painting/LxInstances.h"
#include "colouring/painting/LxPaintableTexture.h"

PLATFORM_REGISTER(Smearcore::LxModel)

namespace Smearcore {

void LxModel::OnEnable() {
    The<LxInstances<LxModel>>().Add(*this);
    CacheRenderer();
    The<LxSerialization<LxModel>>().Register(*this, hash);
}
void LxModel::OnDisable() { The<LxInstances<LxModel>>().Remove(*this); }

void LxModel::CacheRenderer() { cachedRenderer = Object().Find<Renderer>(); }

void LxModel::FindOverlap(Vector3 position, float radius, LayerMask layerMask,
                          std::vector<Ref<LxModel>>& found) {
    The<LxInstances<LxModel>>().ForEach([&](LxModel& model) {
        if (!layerMask.Has(model.Object().Layer()) || !model.cachedRenderer) return;
        const Box bounds = model.cachedRenderer->Bounds();
        // Measured against the sphere around the box, so a model may be found although its box is
        // just out of reach.
        if (Distance(position, bounds.centre) >= bounds.extents.Length() + radius) return;
        if (!model.IsActivated()) model.Activate();
        found.push_back(&model);
    });
}

void LxModel::ApplyTexture(const LxSlot& slot, const std::shared_ptr<Texture>& texture) {
    // Setting the texture that is there already would copy the overrides for nothing.
    if (!cachedRenderer || cachedRenderer->Overrides().GetTexture(Property(slot.Name)) == texture) return;
    Properties properties = cachedRenderer->Overrides();
    properties.SetTexture(Property(slot.Name), texture);
    cachedRenderer->SetOverrides(std::move(properties));
}

std::shared_ptr<Texture> LxModel::GetExistingTexture(const LxSlot& slot) const {
    const Material* const material = cachedRenderer ? cachedRenderer->GetMaterial().get() : nullptr;
    return material ? std::const_pointer_cast<Texture>(material->GetTexture(Property(slot.Name))) : nullptr;
}

void LxModel::ScaleSize(int& width, int& height) const {
    // Without a base scale the size stays, which also avoids a division by zero. From a base of
    // (1, 1, 1) to a scale of (2, 2, 2), 512 becomes 1024.
    if (baseScale == Vector3()) return;
    const float growth = Place().LocalScale().Length() / baseScale.Length();
    width = int(std::ceil(float(width) * growth));
    height = int(std::ceil(float(height) * growth));
}

}  // namespace Smearcore
