#pragma once

#include "core/Words.h"
#include "platform/drawing/Camera.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/objects/Layers.h"
#include "platform/objects/SceneObject.h"

namespace LX::Common::LxHelper {

// What is drawn at once goes into this texture, until the end; then into the one before.
void BeginActive(std::shared_ptr<RenderTexture> renderTexture);
void EndActive();

struct Active {
    explicit Active(std::shared_ptr<RenderTexture> renderTexture) { BeginActive(std::move(renderTexture)); }
    ~Active() { EndActive(); }
};

// All random choices up to the end come from this seed; without one, from the next of a running series.
void BeginSeed(int seed);
void BeginSeed();
void EndSeed();

// As pixels that the program can read; none when there is no texture. A size below 1 is the texture's own.
std::shared_ptr<PixelTexture> GetReadableCopy(const std::shared_ptr<Texture>& texture,
                                              PixelFormat format = PixelFormat::Rgba8,
                                              Mips mipMaps = Mips::None, int width = 0, int height = 0);

// The app works in gamma space, where colours stay as they are.
inline Colour ToLinear(const Colour& colour) { return colour; }

inline float Reciprocal(float v) { return v == 0 ? 0 : 1 / v; }
inline bool IndexInMask(int index, LayerMask mask) { return mask.Has(index); }

// The camera itself, else the one on the object, else the main camera.
Ref<Camera> GetCamera(Ref<Camera> camera, const SceneObject* object = nullptr);

}  // namespace LX::Common::LxHelper
