/*
 * Holds the GLSL of the built-in shaders and the register in which shaders are found by name. The
 * table below pairs a vertex piece with a fragment piece, and the `out` names of the first must
 * match the `in` names of the second. The "has_" constants and `pixels` are not declared here:
 * `Program` puts them in front. Tables are added while the program loads, and `Find` searches them
 * afterwards.
 */
#include "platform/graphics/Shader.h"

#include <algorithm>
#include <vector>

namespace platform {

// Draws triangles where they are in the world.
static constexpr std::string_view inWorld = R"(
    layout(location = 0) in vec3 position;
    layout(location = 1) in vec4 tint;
    layout(location = 2) in vec2 uv;
    uniform mat4 toWorld, toPicture;
    out vec2 place;
    out vec4 colour;

    void main() {
        place = uv;
        colour = tint;
        gl_Position = vec4((toPicture * (toWorld * vec4(position, 1))).xy, 0, 1);
    }
)";

// Draws triangles where they are in their texture.
static constexpr std::string_view inTexture = R"(
    layout(location = 2) in vec2 uv;
    out vec2 place;

    void main() {
        place = uv;
        gl_Position = vec4(place * 2. - 1., 0, 1);
    }
)";

// Without a texture the vertex colour stands alone. A texel (.5, .5, 1, 1) under the tint (1, .5,
// 0, 1) gives (.5, .25, 0, 1).
static constexpr std::string_view sprite = R"(
    in vec2 place;
    in vec4 colour;
    uniform sampler2D _MainTex;
    out vec4 result;

    void main() { result = has_MainTex ? texture(_MainTex, place) * colour : colour; }
)";

// A discarded pixel writes neither colour nor stencil, which is what makes the stencil follow the
// picture and not its triangles. An alpha equal to `cutoff` still counts as inside.
static constexpr std::string_view mask = R"(
    in vec2 place;
    in vec4 colour;
    uniform sampler2D _MainTex;
    uniform float cutoff;
    out vec4 result;

    void main() {
        result = has_MainTex ? texture(_MainTex, place) * colour : colour;
        if (result.a < cutoff) discard;
    }
)";

// Goes with `inTexture`, whose triangles lie in the target where their texture coordinates say, so
// a mesh that spans 0 to 1 fills it whole.
static constexpr std::string_view copy = R"(
    in vec2 place;
    uniform sampler2D _MainTex;
    out vec4 result;

    void main() { result = pixels(_MainTex, place); }
)";

// "_MaskTex" inside a growing circle, "_MainTex" outside.
static constexpr std::string_view reveal = R"(
    in vec2 place;
    in vec4 colour;
    uniform sampler2D _MainTex, _MaskTex;
    uniform float _MaskRadius, _Feather;
    uniform vec4 _MaskCenter;
    out vec4 result;

    void main() {
        float inside = _MaskRadius - distance(place, _MaskCenter.xy);
        float shown = _Feather > 0. ? clamp(inside / _Feather, 0., 1.) : step(0., inside);
        if (_MaskRadius <= 0.) shown = 0.;
        vec4 below = has_MainTex ? texture(_MainTex, place) : vec4(1);
        vec4 above = has_MaskTex ? texture(_MaskTex, place) : vec4(1);
        result = mix(below, above, shown) * colour;
    }
)";

// Steam on a mirror: it clears in patches that grow, as under a warm breath.
static constexpr std::string_view fog = R"(
    in vec2 place;
    in vec4 colour;
    uniform sampler2D _MainTex;
    uniform float _Level, _Alpha;
    out vec4 result;

    float chance(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }

    float patches(vec2 at) {
        vec2 cell = floor(at), inside = smoothstep(0., 1., at - cell);
        return mix(mix(chance(cell), chance(cell + vec2(1, 0)), inside.x),
                   mix(chance(cell + vec2(0, 1)), chance(cell + vec2(1, 1)), inside.x), inside.y);
    }

    void main() {
        const float softness = .5;
        float thinness = .7 * patches(place * 5.) + .3 * patches(place * 11.);
        float steam = clamp(((1. - _Level) * (1. + softness) - thinness) / softness, 0., 1.);
        result = has_MainTex ? texture(_MainTex, place) * colour : colour;
        result.a *= steam * _Alpha;
    }
)";

// `Sprite`, `Mask` and `Copy` pick the first three by position, so new shaders belong after them.
// The table is static because the register and the pointers from `Find` refer to it without
// copying.
static constexpr Shader shaders[] = {
    {.name = "Default sprite", .vertexCode = {inWorld}, .fragmentCode = {sprite}, .isLaidOver = true},
    {.name = "Sprite mask", .vertexCode = {inWorld}, .fragmentCode = {mask}},
    {.name = "Copy", .vertexCode = {inTexture}, .fragmentCode = {copy}},
    {.name = "Reveal", .vertexCode = {inWorld}, .fragmentCode = {reveal}, .isLaidOver = true},
    {.name = "Fog", .vertexCode = {inWorld}, .fragmentCode = {fog}, .isLaidOver = true},
};
PLATFORM_REGISTER_SHADERS(shaders)

// Filled while the program loads, and only read from then on.
static std::vector<std::span<const Shader>>& Registered() {
    // Local to the function, so that it is built at the first call. Tables in other .cpp files may
    // register before this file's own statics are set up, as the order between files is not fixed.
    static std::vector<std::span<const Shader>> lists;
    return lists;
}

// The result says nothing about success; it lets the macro make the call as the initial value of a
// static constant.
bool Shader::Register(std::span<const Shader> shaders) {
    Registered().push_back(shaders);
    return true;
}

const Shader* Shader::Find(std::string_view name) {
    // When two shaders share a name, the one registered first wins, and between files that order
    // is not fixed. The comparison heeds upper and lower case.
    for (const std::span<const Shader> list : Registered())
        for (const Shader& shader : list)
            if (shader.name == name) return &shader;
    return nullptr;
}

const Shader& Shader::Sprite() { return shaders[0]; }
const Shader& Shader::Mask() { return shaders[1]; }
const Shader& Shader::Copy() { return shaders[2]; }

// Counting starts at 1 so that 0 is left for "no keyword". With the keywords "A" and "B", "B"
// stands at index 1 and gets 2, the number that `Program` writes into the code as its constant.
int Shader::NumberOf(std::string_view keyword) const {
    if (keyword.empty()) return 0;
    const auto found = std::ranges::find(keywords, keyword);
    return found == keywords.end() ? -1 : int(found - keywords.begin()) + 1;
}

}  // namespace platform
