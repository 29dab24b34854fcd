/*
 * Shader code for painting into a mesh's texture, and the table that registers it. Corners are put
 * where they lie in the texture, so each fragment is a pixel of the target. In the decal, the
 * offset from the nearest point of the hit's shape gives colour and coverage, masks and opacity
 * weaken them, and blend mixes what arrives with the old pixel. The fill goes the same way without
 * a shape. Both read the old pixel from _Buffer and not from the target, so the picture has to be
 * in _Buffer before either runs.
 */
#include "colouring/painting/LxBlendMode.h"
#include "platform/graphics/Shader.h"

namespace Smearcore {

// Blend modes are passes, and have the same names here as in `LxBlendMode`.
static constexpr auto blendModes = []<class... Mode>(boost::mp11::mp_list<Mode...>) {
    // Each descriptor carries its enumerator's name, and the array takes its length from their
    // number, so the list of passes grows with the described modes.
    return std::array{std::string_view(Mode::name)...};
}(boost::mp11::mp_rename<boost::describe::describe_enumerators<LxBlendMode::Mode>, boost::mp11::mp_list>());
// Compares only the number: a mode left out of the description would have no pass. A new mode also
// needs its own case in blend and in reach, or it falls to their defaults, which treat its colour
// as a normal and weigh it by alpha.
static_assert(blendModes.size() == LxBlendMode::COUNT);

// The decal code compares keyword with these same names, so they must be renamed in both places.
// With none of them the shape is the single point _Position. A line runs from there to
// _EndPosition; a quad is two triangles that share the edge from _EndPosition to _Position2. The
// two clip variants have the same shapes, but leave out what their start has painted.
static constexpr std::string_view decalKeywords[] = {"LX_LINE", "LX_QUAD", "LX_LINE_CLIP", "LX_QUAD_CLIP"};

// With these values nothing is tinted, weakened or held back: _Coord picks uv0, and _MaskInvert
// turns a mask value v into 0 + 1 * v, where (1, -1) would give 1 - v. Single numbers stand in the
// first component. Clamping keeps a texture's far edge from being filtered in at its border, while
// the tile has to repeat, because tilePoint runs over the world well past 0 to 1.
static constexpr Shader::Preset presets[] = {
    {.property = "_Color", .value = {1, 1, 1, 1}},
    {.property = "_ReplaceColor", .value = {1, 1, 1, 1}},
    {.property = "_Channels", .value = {1, 1, 1, 1}},
    {.property = "_Coord", .value = {1, 0, 0, 0}},
    {.property = "_MaskInvert", .value = {0, 1, 0, 0}},
    {.property = "_Opacity", .value = {1, 0, 0, 0}},
    {.property = "_Kernel", .value = {1, 0, 0, 0}},
    {.property = "_Shape", .wrap = Wrap::Clamp},
    {.property = "_Texture", .wrap = Wrap::Clamp},
    {.property = "_LocalMaskTexture", .wrap = Wrap::Clamp},
    {.property = "_MaskTexture", .wrap = Wrap::Clamp},
    {.property = "_Buffer", .wrap = Wrap::Clamp},
    {.property = "_TileTexture", .wrap = Wrap::Repeat},
};

// Triangles are drawn where "_Coord" says that they are in their texture.
static constexpr std::string_view corners = R"(
    layout(location = 2) in vec2 uv0;
    layout(location = 3) in vec2 uv1;
    layout(location = 4) in vec2 uv2;
    layout(location = 5) in vec2 uv3;
    uniform vec4 _Coord;
    out vec2 place;

    void putCorner() {
        place = uv0 * _Coord.x + uv1 * _Coord.y + uv2 * _Coord.z + uv3 * _Coord.w;
        gl_Position = vec4(place * 2. - 1., 0, 1);
    }
)";

// Lays the mesh out flat: a corner at (0.25, 0.5) in the texture goes to (-0.5, 0) in clip space.
// Where no triangle lies in the chosen coordinates, no fragment is made.
static constexpr std::string_view inTexture = R"(
    void main() { putCorner(); }
)";

// The world, as the brush and its masks see it.
static constexpr std::string_view decalPlaces = R"(
    layout(location = 0) in vec3 position;
    uniform vec4 _Position;
    uniform mat4 toWorld, _Matrix, _TileMatrix, _MaskMatrix;
    out vec3 shapePoint;
    out vec2 tilePoint, maskPoint;

    void main() {
        putCorner();
        vec4 world = toWorld * vec4(position, 1);
        // The brush's own depth serves, not the page's.
        float depth = (inverse(_Matrix) * vec4(_Position.xyz, 1)).z;
        shapePoint = (_Matrix * vec4(world.xy, depth, 1)).xyz;
        tilePoint = (inverse(_TileMatrix) * world).xy;
        maskPoint = (_MaskMatrix * world).xy;
    }
)";

// Shared by the decal and the fill: how each pass mixes the old pixel with the colour S.
static constexpr std::string_view blending = R"(
    in vec2 place;
    uniform sampler2D _Buffer, _ReplaceTexture, _LocalMaskTexture;
    uniform vec4 _BufferSize, _Channels, _ReplaceColor, _LocalMaskChannel;
    uniform float _Kernel, _Opacity;
    out vec4 result;

    vec4 oldPixel() {
        ivec2 size = textureSize(_Buffer, 0);
        return texelFetch(_Buffer, clamp(ivec2(place * vec2(size)), ivec2(0), size - 1), 0);
    }

    vec4 replacement() {
        return has_ReplaceTexture ? _ReplaceColor * pixels(_ReplaceTexture, place) : _ReplaceColor;
    }

    // Not filtered, or colours would not arrive as they are.
    float localMask() {
        if (!has_LocalMaskTexture) return 1.;
        ivec2 size = textureSize(_LocalMaskTexture, 0);
        ivec2 pixel = clamp(ivec2(place * vec2(size)), ivec2(0), size - 1);
        return clamp(dot(texelFetch(_LocalMaskTexture, pixel, 0), _LocalMaskChannel), 0., 1.);
    }

    // Straight alpha; `none` where both are transparent.
    vec4 over(vec4 top, vec4 bottom, vec4 none) {
        float rest = bottom.a * (1. - top.a), alpha = top.a + rest;
        return alpha > 0. ? vec4((top.rgb * top.a + bottom.rgb * rest) / alpha, alpha) : none;
    }

    vec3 toNormal(vec3 colour) { return colour * 2. - 1.; }
    vec4 fromNormal(vec3 normal, float alpha) {
        return vec4(normal * inversesqrt(max(dot(normal, normal), 1e-12)) * .5 + .5, alpha);
    }

    const bool putsBack = pass == REPLACE_ORIGINAL || pass == REPLACE_CUSTOM ||
                          pass == NORMAL_REPLACE_ORIGINAL || pass == NORMAL_REPLACE_CUSTOM;

    // The mean of the old pixel and its neighbours, or the old pixel from where the colour points.
    vec4 moved(vec4 colour) {
        vec2 way = _Kernel / _BufferSize.xy;
        int count = pass == BLUR ? 9 : 1;
        vec4 sum = vec4(0);
        for (int i = 0; i < count; ++i) {
            vec2 steps = pass == BLUR ? vec2(i % 3 - 1, i / 3 - 1) : -toNormal(colour.rgb).xy;
            sum += textureLod(_Buffer, place + steps * way, 0.);
        }
        return sum / float(count);
    }

    // What arrives in this pass when the brush has this colour; `alpha` is its opacity.
    vec4 arriving(vec4 colour, out float alpha) {
        if (putsBack) colour = replacement();
        alpha = colour.a;
        if (pass == BLUR || pass == FLOW) colour = moved(colour);
        return colour;
    }

    // D is the old pixel, S what arrives, and k how much of it; a is the same with its opacity.
    vec4 blend(vec4 D, vec4 S, float k, float a) {
        if (k <= 0.) return D;
        switch (pass) {
            case ALPHA_BLEND: return over(vec4(S.rgb, a), D, D);
            case ALPHA_BLEND_INVERSE: return over(D, vec4(S.rgb, a), D);
            case PREMULTIPLIED: return vec4(S.rgb * k, a) + D * (1. - a);
            case ADDITIVE: return D + S * k;
            case ADDITIVE_SOFT: return D + S * k * (1. - D);
            case SUBTRACTIVE: return D - S * k;
            case SUBTRACTIVE_SOFT: return D - S * k * D;
            case REPLACE:
            case REPLACE_ORIGINAL:
            case REPLACE_CUSTOM: return mix(D, S, k);
            case MULTIPLY_INVERSE_RGB: return vec4(D.rgb * (1. - S.rgb * a), D.a);
            case BLUR:
            case FLOW: return mix(D, S, a);
            case NORMAL_BLEND:
                return fromNormal(vec3(toNormal(D.rgb).xy + toNormal(S.rgb).xy * a, toNormal(D.rgb).z), D.a);
            case MIN: return mix(D, min(D, S), k);
            case MAX: return mix(D, max(D, S), k);
            default:  // normals replaced
                return fromNormal(mix(toNormal(D.rgb), toNormal(S.rgb), a), D.a);
        }
    }
)";

// The positions are in the brush's space, like shapePoint, and the brush reaches from -1 to 1 on
// each axis; an offset of (0.5, 0, 0) reads _Shape at (0.75, 0.5). For joined segments, covered
// works out what is still lacking. Say REPLACE has f = 0.5, the start covers 0.5 and the whole 1:
// the pixel has already gone 0.25 of the way, so (1 - 0.5) / 0.75 = 0.667 is left, k is 0.333, and
// 1 - 0.75 * 0.667 = 0.5, just what one full cover gives. A quad's start is its edge from
// _Position to _EndPosition.
static constexpr std::string_view decal = R"(
    in vec3 shapePoint;
    in vec2 tilePoint, maskPoint;
    uniform sampler2D _Shape, _Texture, _TileTexture, _MaskTexture;
    uniform vec4 _Position, _EndPosition, _Position2, _EndPosition2;
    uniform vec4 _Color, _ShapeChannel, _MaskChannel, _MaskStretch, _MaskInvert;
    uniform float _TileOpacity;

    const bool isJoined = keyword == LX_LINE_CLIP || keyword == LX_QUAD_CLIP;

    vec3 onSegment(vec3 p, vec3 a, vec3 b) {
        vec3 way = b - a;
        float length2 = dot(way, way);
        return length2 > 0. ? a + way * clamp(dot(p - a, way) / length2, 0., 1.) : a;
    }

    vec3 nearer(vec3 p, vec3 a, vec3 b) { return dot(p - a, p - a) <= dot(p - b, p - b) ? a : b; }

    vec3 onTriangle(vec3 p, vec3 a, vec3 b, vec3 c) {
        vec3 n = cross(b - a, c - a);
        float size = dot(n, n);
        if (size > 0.) {
            vec3 foot = p - n * (dot(p - a, n) / size);
            if (dot(cross(b - a, foot - a), n) >= 0. && dot(cross(c - b, foot - b), n) >= 0. &&
                dot(cross(a - c, foot - c), n) >= 0.) return foot;
        }
        return nearer(p, onSegment(p, a, b), nearer(p, onSegment(p, b, c), onSegment(p, c, a)));
    }

    vec3 nearestOfShape(vec3 p) {
        vec3 a = _Position.xyz, b = _EndPosition.xyz;
        if (keyword == LX_LINE || keyword == LX_LINE_CLIP) return onSegment(p, a, b);
        if (keyword == LX_QUAD || keyword == LX_QUAD_CLIP) {
            vec3 c = _Position2.xyz, d = _EndPosition2.xyz;
            return nearer(p, onTriangle(p, a, b, c), onTriangle(p, b, c, d));
        }
        return a;
    }

    float coverage(vec3 q) {
        float shape = has_Shape ? dot(textureLod(_Shape, q.xy * .5 + .5, 0.), _ShapeChannel) : 1.;
        return max(abs(q.x), max(abs(q.y), abs(q.z))) <= 1. ? shape : 0.;
    }

    float worldMask() {
        if (!has_MaskTexture) return 1.;
        vec2 reach = abs(maskPoint) * _MaskStretch.xy;
        float v = dot(texture(_MaskTexture, maskPoint + .5), _MaskChannel);
        return clamp(_MaskInvert.x + _MaskInvert.y * (max(reach.x, reach.y) <= 1. ? v : 0.), 0., 1.);
    }

    vec4 brushColour(vec3 q) {
        vec4 colour = has_Texture ? _Color * texture(_Texture, q.xy * .5 + .5) : _Color;
        return has_TileTexture ? colour * mix(vec4(1), texture(_TileTexture, tilePoint), _TileOpacity) : colour;
    }

    // How far this pass takes the old pixel to the new colour under full cover; adding never arrives.
    float reach(float f, float alpha) {
        switch (pass) {
            case ADDITIVE:
            case SUBTRACTIVE: return 0.;
            case ADDITIVE_SOFT:
            case SUBTRACTIVE_SOFT:
            case REPLACE:
            case REPLACE_ORIGINAL:
            case REPLACE_CUSTOM:
            case MIN:
            case MAX: return f;
            default: return f * alpha;
        }
    }

    // Coverage, less what the start of a joined segment has painted already: joints are not painted twice.
    float covered(vec3 q, float f, float alpha) {
        vec3 a = _Position.xyz;
        vec3 start = keyword == LX_LINE_CLIP ? a : onSegment(shapePoint, a, _EndPosition.xyz);
        vec2 c = vec2(0);  // of all, and of the start
        for (int i = 0; i < (isJoined ? 2 : 1); ++i) c[i] = coverage(i == 0 ? q : shapePoint - start);

        float rest = 1. - reach(f, alpha) * c[1];
        return rest > 0. ? max(0., (c[0] - c[1]) / rest) : 0.;
    }

    void main() {
        vec3 q = shapePoint - nearestOfShape(shapePoint);
        float alpha;
        vec4 S = arriving(brushColour(q), alpha);
        float f = localMask() * worldMask() * _Opacity;
        float k = covered(q, f, alpha) * f;
        vec4 D = oldPixel();
        result = clamp(D + _Channels * (blend(D, S, k, k * alpha) - D), 0., 1.);
    }
)";

// The decal's passes over the whole target. Each channel moves by "_Minimum" at least, or a slow fade would
// stop short of its end in 8 bits.
static constexpr std::string_view fill = R"(
    uniform sampler2D _Texture;
    uniform vec4 _Color, _Minimum;

    void main() {
        float alpha;
        vec4 S = arriving(has_Texture ? _Color * pixels(_Texture, place) : _Color, alpha);
        float k = localMask() * _Opacity;
        vec4 D = oldPixel();
        vec4 step = blend(D, S, k, k * alpha) - D;
        if (k > 0.) {
            vec4 way = clamp(blend(D, S, 1., alpha), 0., 1.) - D;
            step = any(greaterThan(_Minimum, vec4(0))) ? sign(way) * min(max(abs(step), _Minimum), abs(way)) : step;
        }
        result = clamp(D + _Channels * step, 0., 1.);
    }
)";

// Takes no account of the old pixel or of _Channels: all four channels are written, alpha
// included. Without a texture, the colour stands alone.
static constexpr std::string_view replace = R"(
    in vec2 place;
    uniform sampler2D _Texture;
    uniform vec4 _Color;
    out vec4 result;

    void main() { result = has_Texture ? pixels(_Texture, place) * _Color : _Color; }
)";

// One place serves for both writing and reading, so the picture stays where it was; only what the
// mesh covers is copied.
static constexpr std::string_view blit = R"(
    in vec2 place;
    uniform sampler2D _Buffer;
    out vec4 result;

    void main() { result = pixels(_Buffer, place); }
)";

// Writes 1 to all channels wherever the mesh lies in the chosen coordinates, which marks the
// pixels it covers.
static constexpr std::string_view white = R"(
    out vec4 result;

    void main() { result = vec4(1); }
)";

// The tint comes first, so its alpha counts too: (1, 0.5, 0, 0.5) under a white of alpha 0.5 gives
// alpha 0.25 and the colour (0.25, 0.125, 0). A fully transparent pixel loses its colour
// altogether.
static constexpr std::string_view premultiply = R"(
    in vec2 place;
    uniform sampler2D _Texture;
    uniform vec4 _Color;
    out vec4 result;

    void main() {
        result = has_Texture ? texture(_Texture, place) * _Color : _Color;
        result.rgb *= result.a;
    }
)";

// Brings normals back to length 1: (1, 0.5, 1) stands for (1, 0, 1) and becomes about (0.854, 0.5,
// 0.854). Without a texture the result is the flat normal, (0.5, 0.5, 1). The floor of 1e-12 keeps
// a zero normal from dividing by zero; it stays (0.5, 0.5, 0.5).
static constexpr std::string_view normal = R"(
    in vec2 place;
    uniform sampler2D _Texture;
    out vec4 result;

    void main() {
        vec3 normal = has_Texture ? texture(_Texture, place).rgb * 2. - 1. : vec3(0, 0, 1);
        result = vec4(normal * inversesqrt(max(dot(normal, normal), 1e-12)) * .5 + .5, 1);
    }
)";

// Builds each channel from a texture of its own. The dot product selects: _ChannelR = (0, 1, 0, 0)
// puts the green of _TextureR into red. Several ones add up and are not averaged. A missing
// texture gives 1, so alpha is opaque without one. The four selectors have no preset.
static constexpr std::string_view replaceChannels = R"(
    in vec2 place;
    uniform sampler2D _TextureR, _TextureG, _TextureB, _TextureA;
    uniform vec4 _ChannelR, _ChannelG, _ChannelB, _ChannelA;
    out vec4 result;

    void main() {
        result = vec4(has_TextureR ? dot(texture(_TextureR, place), _ChannelR) : 1.,
                      has_TextureG ? dot(texture(_TextureG, place), _ChannelG) : 1.,
                      has_TextureB ? dot(texture(_TextureB, place), _ChannelB) : 1.,
                      has_TextureA ? dot(texture(_TextureA, place), _ChannelA) : 1.);
    }
)";

// All but the decal cover a texture.
static constexpr Shader Covering(std::string_view name, const Shader::Code& code,
                                 std::span<const std::string_view> passes = Shader::onlyPass) {
    // corners goes first because inTexture calls putCorner, which GLSL wants declared before its
    // use. All these shaders get the whole list of presets, though each uses only some of the
    // properties.
    return {.name = name,
            .vertexCode = {corners, inTexture},
            .fragmentCode = code,
            .passes = passes,
            .presets = presets};
}

static constexpr Shader shaders[] = {
    {.name = "Hidden/Daubery/LxDecal2D",
     .vertexCode = {corners, decalPlaces},
     .fragmentCode = {blending, decal},
     .passes = blendModes,
     .keywords = decalKeywords,
     .presets = presets},
    Covering("Hidden/Smearcore/LxFill", {blending, fill}, blendModes),
    Covering("Hidden/Smearcore/LxReplace", {replace}),
    Covering("Hidden/Smearcore/LxBlit", {blit}),
    Covering("Hidden/Smearcore/LxWhite", {white}),
    Covering("Hidden/Smearcore/LxPremultiply", {premultiply}),
    Covering("Hidden/Smearcore/LxNormal", {normal}),
    Covering("Hidden/Smearcore/LxReplaceChannels", {replaceChannels}),
    Covering("Hidden/Smearcore/LxRenderDepth", {white}, {}),  // pages have no depth
};
// The tables above are static, so whatever refers to them stays valid while the program runs.
PLATFORM_REGISTER_SHADERS(shaders)

}  // namespace Smearcore
