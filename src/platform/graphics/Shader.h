#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/graphics/Material.h"

namespace platform {

// How the graphics card colours pixels. There is a fixed set of them, found by name.
class Shader {
public:
    // None when no shader has this name.
    static const Shader* Find(std::string_view name);

    const std::string_view name;
    const std::string_view vertexCode;
    const std::string_view fragmentCode;
    const int passCount = 1;
    const std::span<const std::string_view> keywords = {};

    // Whether its colour is laid over what is there, by its alpha. Others replace it.
    const bool isLaidOver = false;
};

}  // namespace platform
