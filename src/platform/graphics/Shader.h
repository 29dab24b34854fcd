#pragma once

#include <array>
#include <optional>
#include <span>
#include <string_view>

#include <boost/preprocessor/cat.hpp>

#include "platform/graphics/Texture.h"

// Makes shaders known by their names, from the .cpp file that has their code:
//
//     static constexpr Shader shaders[] = {{.name = "Fog", .vertexCode = {inWorld}, .fragmentCode = {fog}}};
//     PLATFORM_REGISTER_SHADERS(shaders)
#define PLATFORM_REGISTER_SHADERS(shaders)                                     \
    [[maybe_unused]] static const bool BOOST_PP_CAT(registered, __COUNTER__) = \
        ::platform::Shader::Register(shaders);

namespace platform {

// How the graphics card colours pixels.
//
// In the code, names that begin with "_" are properties, and "has_Shape" tells whether the texture "_Shape"
// is set. `pass` and `keyword` are compared with the names that the shader gives them. Attribute 0 is the
// position, 1 the colour, 2 to 5 are the texture coordinates. `pixels(texture, place)` reads colours as they
// are where pixels lie on pixels.
struct Shader {
    // None when no shader has this name.
    static const Shader* Find(std::string_view name);

    // Texture times colour: for all that has no material.
    static const Shader& Sprite();

    // Marks where a sprite is opaque enough.
    static const Shader& Mask();

    // "_MainTex" as it is, over the whole target.
    static const Shader& Copy();

    // They must last as long as the program.
    static bool Register(std::span<const Shader> shaders);

    // Which of the keywords this is, from 1; 0 for an empty name, -1 for one that the shader does not have.
    int NumberOf(std::string_view keyword) const;

    // What several shaders share, and what follows it.
    using Code = std::array<std::string_view, 2>;

    struct Preset {
        std::string_view property;
        Vector4 value = {};             // of a number that nobody has set
        std::optional<Wrap> wrap = {};  // of a texture, whatever its own is
    };

    static constexpr std::string_view onlyPass[1] = {};

    std::string_view name;
    Code vertexCode;
    Code fragmentCode;
    std::span<const std::string_view> passes = onlyPass;
    std::span<const std::string_view> keywords = {};
    std::span<const Preset> presets = {};

    // Whether its colour is laid over what is there, by its alpha. The others replace it.
    bool isLaidOver = false;
};

}  // namespace platform
