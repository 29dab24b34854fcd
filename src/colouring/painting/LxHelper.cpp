/*
 * Wraps state that has to be put back after use, namely the render target and the random
 * generator, and finds readable pixels and cameras. Both kinds of Begin call nest, and each End
 * undoes the latest Begin, so they must come in pairs.
 */
#include "colouring/painting/LxHelper.h"

#include "platform/graphics/Graphics.h"
#include "platform/runtime/Random.h"

namespace LX::Common {

void LxHelper::BeginActive(std::shared_ptr<RenderTexture> renderTexture) {
    The<Graphics>().PushTarget(std::move(renderTexture));
}
void LxHelper::EndActive() { The<Graphics>().PopTarget(); }

// The saved generator states form a stack, last in, first out.
struct Seeds {
    uint32_t running = 0;
    std::vector<Random::Engine> before;
};

void LxHelper::BeginSeed(int seed) {
    The<Seeds>().before.push_back(The<Random>().Save());
    The<Random>().Seed(uint32_t(seed));
}

void LxHelper::BeginSeed() {
    // Draws before the state is saved, so EndSeed returns to a generator that has already moved
    // on, and the next call does not draw the same number again.
    The<Seeds>().running += uint32_t(The<Random>().Whole(INT32_MIN, INT32_MAX));
    BeginSeed(int(The<Seeds>().running));
}

void LxHelper::EndSeed() {
    std::vector<Random::Engine>& before = The<Seeds>().before;
    if (before.empty()) throw StateError("No seed has begun.");
    The<Random>().Restore(before.back());
    before.pop_back();
}

std::shared_ptr<PixelTexture> LxHelper::GetReadableCopy(const std::shared_ptr<Texture>& texture,
                                                        PixelFormat format, Mips mipMaps, int width,
                                                        int height) {
    if (!texture || !texture->HasPixels() || format == PixelFormat::Alpha8) return nullptr;
    const Vector2Int size{width < 1 ? texture->Size().x : width, height < 1 ? texture->Size().y : height};
    // The copy takes the wanted size on its way through this page: width 256 with height 0 keeps
    // the texture's own height.
    RenderTexture page({.size = size});
    The<Graphics>().Copy(*texture, page);
    const auto copy = std::make_shared<PixelTexture>(size, format, mipMaps);
    copy->SetPixels(page.Read());
    copy->Upload();
    return copy;
}

Ref<Camera> LxHelper::GetCamera(Ref<Camera> camera, const SceneObject* object) {
    if (!camera && object) camera = object->Find<Camera>();
    return camera ? camera : Camera::Main();
}

}  // namespace LX::Common
