#include "core/drawing/TextureExtension.h"

#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Foundation::TextureExtension {

std::shared_ptr<platform::PixelTexture> ToTexture2D(const platform::RenderTexture& renderTexture) {
    std::shared_ptr<platform::PixelTexture> texture;
    ToTexture2D(renderTexture, texture);
    return texture;
}

void ToTexture2D(const platform::RenderTexture& renderTexture,
                 std::shared_ptr<platform::PixelTexture>& texture2D) {
    if (!texture2D || texture2D->Size() != renderTexture.Size())
        texture2D = std::make_shared<platform::PixelTexture>(renderTexture.Size());
    texture2D->SetPixels(renderTexture.Read());
    texture2D->Upload();
    texture2D->SetName("ToTexture2D " + renderTexture.Name());
}

std::shared_ptr<platform::RenderTexture> ToRenderTexture(const platform::Texture& texture) {
    const auto copy =
        std::make_shared<platform::RenderTexture>(platform::RenderTexturePlan{.size = texture.Size()});
    copy->SetName("ToRenderTexture " + texture.Name());
    platform::The<platform::Graphics>().Copy(texture, *copy);
    return copy;
}

}  // namespace Fenn::Foundation::TextureExtension
