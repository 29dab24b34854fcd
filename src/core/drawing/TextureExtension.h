#pragma once

#include <memory>

#include "platform/graphics/PixelTexture.h"
#include "platform/graphics/RenderTexture.h"

namespace Fenn::Foundation::TextureExtension {

// What stands in a render texture now, as pixels that the program can read.
std::shared_ptr<PixelTexture> ToTexture2D(const RenderTexture& renderTexture);

// Into a texture that is there already; one of another size is replaced.
void ToTexture2D(const RenderTexture& renderTexture, std::shared_ptr<PixelTexture>& texture2D);

// A copy that can be drawn into.
std::shared_ptr<RenderTexture> ToRenderTexture(const platform::Texture& texture);

}  // namespace Fenn::Foundation::TextureExtension
