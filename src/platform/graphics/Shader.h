#pragma once

#include <span>
#include <string_view>

namespace platform {

// How the graphics card colours pixels. There is a fixed set of them.
struct Shader {
    // None when no shader has this name.
    static const Shader* Find(std::string_view name);

    // Texture times colour: for all that has no material.
    static const Shader& Sprite();

    // Marks where a sprite is opaque enough.
    static const Shader& Mask();

    // "_MainTex" as it is, over the whole target.
    static const Shader& Copy();

    // Which of the keywords this is, from 1; 0 for an empty name, -1 for one that the shader does not have.
    int NumberOf(std::string_view keyword) const;

    std::string_view name;
    std::string_view vertexCode;
    std::string_view fragmentCode;
    int passCount = 1;
    std::span<const std::string_view> keywords = {};

    // Whether its colour is laid over what is there, by its alpha. The others replace it.
    bool isLaidOver = false;
};

}  // namespace platform
