#include "platform/graphics/Shader.h"

#include <algorithm>

#include "platform/graphics/ShaderCode.h"

namespace platform {

static constexpr std::string_view decalKeywords[] = {"LX_LINE", "LX_QUAD", "LX_LINE_CLIP", "LX_QUAD_CLIP"};
constexpr int blendModes = 19;

static constexpr Shader shaders[] = {
    {.name = "Default sprite", .vertexCode = code::inWorld, .fragmentCode = code::sprite, .isLaidOver = true},
    {.name = "Sprite mask", .vertexCode = code::inWorld, .fragmentCode = code::mask},
    {.name = "Copy", .vertexCode = code::inTexture, .fragmentCode = code::copy},
    {.name = "Reveal", .vertexCode = code::inWorld, .fragmentCode = code::reveal, .isLaidOver = true},
    {.name = "Fog", .vertexCode = code::inWorld, .fragmentCode = code::fog, .isLaidOver = true},
    {.name = "Hidden/Daubery/LxDecal2D",
     .vertexCode = code::decalPlaces,
     .fragmentCode = code::decal,
     .passCount = blendModes,
     .keywords = decalKeywords},
    {.name = "Hidden/Smearcore/LxFill",
     .vertexCode = code::inTexture,
     .fragmentCode = code::fill,
     .passCount = blendModes},
    {.name = "Hidden/Smearcore/LxReplace", .vertexCode = code::inTexture, .fragmentCode = code::replace},
    {.name = "Hidden/Smearcore/LxBlit", .vertexCode = code::inTexture, .fragmentCode = code::blit},
    {.name = "Hidden/Smearcore/LxWhite", .vertexCode = code::inTexture, .fragmentCode = code::white},
    {.name = "Hidden/Smearcore/LxPremultiply",
     .vertexCode = code::inTexture,
     .fragmentCode = code::premultiply},
    {.name = "Hidden/Smearcore/LxNormal", .vertexCode = code::inTexture, .fragmentCode = code::normal},
    {.name = "Hidden/Smearcore/LxReplaceChannels",
     .vertexCode = code::inTexture,
     .fragmentCode = code::replaceChannels},
    {.name = "Hidden/Smearcore/LxRenderDepth",
     .vertexCode = code::inTexture,
     .fragmentCode = code::white,
     .passCount = 0},
};

const Shader* Shader::Find(std::string_view name) {
    const auto found = std::ranges::find(shaders, name, &Shader::name);
    return found == std::end(shaders) ? nullptr : found;
}

const Shader& Shader::Sprite() { return shaders[0]; }
const Shader& Shader::Mask() { return shaders[1]; }
const Shader& Shader::Copy() { return shaders[2]; }

int Shader::NumberOf(std::string_view keyword) const {
    if (keyword.empty()) return 0;
    const auto found = std::ranges::find(keywords, keyword);
    return found == keywords.end() ? -1 : int(found - keywords.begin()) + 1;
}

}  // namespace platform
