/*
 * Copies images between render textures and pixel textures. ToTexture2D reads the rendered pixels
 * back and uploads them to the result, whereas ToRenderTexture leaves the copying to Graphics.
 */
#include "core/drawing/TextureExtension.h"

#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation::TextureExtension {

std::shared_ptr<PixelTexture> ToTexture2D(const RenderTexture& renderTexture) {
    std::shared_ptr<PixelTexture> texture;
    ToTexture2D(renderTexture, texture);
    return texture;
}

void ToTexture2D(const RenderTexture& renderTexture, std::shared_ptr<PixelTexture>& texture2D) {
    // A texture of the right size is reused, so its old pixels are overwritten for everyone who
    // shares it; otherwise the caller's pointer moves to a new one.
    if (!texture2D || texture2D->Size() != renderTexture.Size())
        texture2D = std::make_shared<PixelTexture>(renderTexture.Size());
    texture2D->SetPixels(renderTexture.Read());
    texture2D->Upload();
    texture2D->SetName("ToTexture2D " + renderTexture.Name());
}

std::shared_ptr<RenderTexture> ToRenderTexture(const platform::Texture& texture) {
    const auto copy = std::make_shared<RenderTexture>(RenderTexturePlan{.size = texture.Size()});
    copy->SetName("ToRenderTexture " + texture.Name());
    The<Graphics>().Copy(texture, *copy);
    return copy;
}

}  // namespace Fenn::Foundation::TextureExtension
