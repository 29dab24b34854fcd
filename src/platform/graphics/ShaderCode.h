/*
 * Pieces of GLSL for drawing sprites and for painting into textures. A vertex piece hands over
 * `place` and more by name: those that read `colour` go with `inWorld`, and `decal` goes with
 * `decalPlaces`. The version, the precisions, the "has_" constants, `pass` and `keyword` have to
 * stand in front. `TINDLE_PIXELS` must come before `TINDLE_BLENDING`, which calls `pixels`. In the
 * decal and the fill, `arriving` finds the colour S and its opacity, and `blend` mixes it with the
 * old pixel D. As D is read from "_Buffer", that must be another texture than the target, or GL
 * leaves the result undefined.
 */
#pragma once

#include <string_view>

// What the graphics card runs. Names that begin with "_" are properties, and "has_X" tells whether the
// texture "_X" is set (Program.h). Attribute 0 is the position, 1 the colour, 2 to 5 are the texture
// coordinates.
namespace platform::code {

// Draws triangles where they are in the world.
constexpr std::string_view inWorld = R"(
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
constexpr std::string_view inTexture = R"(
    layout(location = 2) in vec2 uv0;
    layout(location = 3) in vec2 uv1;
    layout(location = 4) in vec2 uv2;
    layout(location = 5) in vec2 uv3;
    uniform vec4 _Coord;
    out vec2 place;

    void main() {
        place = uv0 * _Coord.x + uv1 * _Coord.y + uv2 * _Coord.z + uv3 * _Coord.w;
        gl_Position = vec4(place * 2. - 1., 0, 1);
    }
)";

// The tint also multiplies the alpha: a texel of alpha .5 under a tint of alpha .5 comes out at
// .25. The colour is not multiplied by its alpha, so whoever lays it over a picture has to do that
// in the blending. Reads `colour`, which of the vertex pieces here only `inWorld` hands over.
constexpr std::string_view sprite = R"(
    in vec2 place;
    in vec4 colour;
    uniform sampler2D _MainTex;
    out vec4 result;

    void main() { result = has_MainTex ? texture(_MainTex, place) * colour : colour; }
)";

constexpr std::string_view mask = R"(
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

// Where pixels lie on pixels, the colour is fetched as it is: filters round, and pages are copied again and
// again.
#define TINDLE_PIXELS \
    R"(
    vec4 pixels(sampler2D from, vec2 at) {
        vec2 pixel = at * vec2(textureSize(from, 0));
        vec4 between = texture(from, at);
        bool isOnPixel = all(lessThan(abs(fract(pixel) - .5) + abs(fwidth(pixel) - 1.), vec2(.02)));
        return isOnPixel ? texelFetch(from, clamp(ivec2(pixel), ivec2(0), textureSize(from, 0) - 1), 0) : between;
    }
    )"

constexpr std::string_view copy = TINDLE_PIXELS R"(
    in vec2 place;
    uniform sampler2D _MainTex;
    out vec4 result;

    void main() { result = pixels(_MainTex, place); }
)";

// "_MaskTex" inside a growing circle, "_MainTex" outside.
constexpr std::string_view reveal = R"(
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
constexpr std::string_view fog = R"(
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

// Shared by the decal and the fill: how each pass mixes the old pixel with the colour S.
#define TINDLE_BLENDING \
    R"(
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

    // The mean of the old pixel and its neighbours, or the old pixel from where the colour points.
    vec4 moved(vec4 colour) {
        vec2 way = _Kernel / _BufferSize.xy;
        int count = pass == 11 ? 9 : 1;
        vec4 sum = vec4(0);
        for (int i = 0; i < count; ++i) {
            vec2 steps = pass == 11 ? vec2(i % 3 - 1, i / 3 - 1) : -toNormal(colour.rgb).xy;
            sum += textureLod(_Buffer, place + steps * way, 0.);
        }
        return sum / float(count);
    }

    // What arrives in this pass when the brush has this colour; `alpha` is its opacity.
    vec4 arriving(vec4 colour, out float alpha) {
        if (pass == 8 || pass == 9 || pass == 15 || pass == 16) colour = replacement();
        alpha = colour.a;
        if (pass == 11 || pass == 14) colour = moved(colour);
        return colour;
    }

    // D is the old pixel, S what arrives, and k how much of it; a is the same with its opacity.
    vec4 blend(vec4 D, vec4 S, float k, float a) {
        if (k <= 0.) return D;
        switch (pass) {
            case 0: return over(vec4(S.rgb, a), D, D);
            case 1: return over(D, vec4(S.rgb, a), D);
            case 2: return vec4(S.rgb * k, a) + D * (1. - a);
            case 3: return D + S * k;
            case 4: return D + S * k * (1. - D);
            case 5: return D - S * k;
            case 6: return D - S * k * D;
            case 7:
            case 8:
            case 9: return mix(D, S, k);
            case 10: return vec4(D.rgb * (1. - S.rgb * a), D.a);
            case 11:
            case 14: return mix(D, S, a);
            case 12: return fromNormal(vec3(toNormal(D.rgb).xy + toNormal(S.rgb).xy * a, toNormal(D.rgb).z), D.a);
            case 17: return mix(D, min(D, S), k);
            case 18: return mix(D, max(D, S), k);
            default: return fromNormal(mix(toNormal(D.rgb), toNormal(S.rgb), a), D.a);  // 13, 15, 16
        }
    }
    )"

// The world, as the brush and its masks see it.
constexpr std::string_view decalPlaces = R"(
    layout(location = 0) in vec3 position;
    layout(location = 2) in vec2 uv0;
    layout(location = 3) in vec2 uv1;
    layout(location = 4) in vec2 uv2;
    layout(location = 5) in vec2 uv3;
    uniform vec4 _Coord, _Position;
    uniform mat4 toWorld, _Matrix, _TileMatrix, _MaskMatrix;
    out vec2 place;
    out vec3 shapePoint;
    out vec2 tilePoint, maskPoint;

    void main() {
        place = uv0 * _Coord.x + uv1 * _Coord.y + uv2 * _Coord.z + uv3 * _Coord.w;
        gl_Position = vec4(place * 2. - 1., 0, 1);
        vec4 world = toWorld * vec4(position, 1);
        // The brush's own depth serves, not the page's.
        float depth = (inverse(_Matrix) * vec4(_Position.xyz, 1)).z;
        shapePoint = (_Matrix * vec4(world.xy, depth, 1)).xyz;
        tilePoint = (inverse(_TileMatrix) * world).xy;
        maskPoint = (_MaskMatrix * world).xy;
    }
)";

// `q` is the way from the nearest point of the stroke (a point, a line or two triangles) to this
// pixel, in the brush's space, where the brush fills -1 to 1. The constants `line` to `quadClip`
// must match the order of the shader's keywords. Joined strokes paint only what their start lacks.
// In pass 7, with strength f = .5, full coverage and .5 at the start, the start has already given
// .25; `covered` returns .5 / .75 = .667, so k is .333, and .25 + .75 * .333 makes .5, as if
// painted once.
constexpr std::string_view decal = TINDLE_PIXELS TINDLE_BLENDING R"(
    in vec3 shapePoint;
    in vec2 tilePoint, maskPoint;
    uniform sampler2D _Shape, _Texture, _TileTexture, _MaskTexture;
    uniform vec4 _Position, _EndPosition, _Position2, _EndPosition2;
    uniform vec4 _Color, _ShapeChannel, _MaskChannel, _MaskStretch, _MaskInvert;
    uniform float _TileOpacity;

    const int line = 1, quad = 2, lineClip = 3, quadClip = 4;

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
        if (keyword == line || keyword == lineClip) return onSegment(p, a, b);
        if (keyword == quad || keyword == quadClip) {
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

    // Coverage, less what the start of a joined segment has painted already: joints are not painted twice.
    float covered(vec3 q, float f, float alpha) {
        bool isJoined = keyword >= lineClip;
        vec3 a = _Position.xyz;
        vec3 start = keyword == lineClip ? a : onSegment(shapePoint, a, _EndPosition.xyz);
        vec2 c = vec2(0);  // of all, and of the start
        for (int i = 0; i < (isJoined ? 2 : 1); ++i) c[i] = coverage(i == 0 ? q : shapePoint - start);

        bool usesAlpha = pass <= 2 || (pass >= 10 && pass <= 16);
        float g = pass == 3 || pass == 5 ? 0. : usesAlpha ? f * alpha : f;
        float rest = 1. - g * c[1];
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
constexpr std::string_view fill = TINDLE_PIXELS TINDLE_BLENDING R"(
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

// Nothing of the old picture is mixed in, and without a texture "_Color" alone fills the target.
// `pixels` fetches exactly only if the sizes agree: a texture 4 wide on 4 pixels has its second
// pixel at 1.5 with a step of 1, so texel 1 arrives unfiltered. On 8 pixels the step is .5, and
// the filtered colour is taken instead.
constexpr std::string_view replace = TINDLE_PIXELS R"(
    in vec2 place;
    uniform sampler2D _Texture;
    uniform vec4 _Color;
    out vec4 result;

    void main() { result = has_Texture ? pixels(_Texture, place) * _Color : _Color; }
)";

// Unlike `replace`, it has no colour to fall back on and does not ask whether "_Buffer" is set, so
// the caller has to set it. Keep the source as large as the target where the copy must be exact:
// otherwise `pixels` filters, and each further copy would blur and round the picture a little
// more.
constexpr std::string_view blit = TINDLE_PIXELS R"(
    in vec2 place;
    uniform sampler2D _Buffer;
    out vec4 result;

    void main() { result = pixels(_Buffer, place); }
)";

// Takes nothing from the vertex stage but the position, so it fits each of the vertex pieces here.
// It writes 1 to all four channels, alpha included, wherever triangles lie; pixels outside them
// keep what they had, so the target has to be cleared first if only the shape of the mesh should
// show.
constexpr std::string_view white = R"(
    out vec4 result;

    void main() { result = vec4(1); }
)";

// The colour is multiplied by the alpha after "_Color" has changed it: a texel (1, .5, 0, .5) with
// "_Color" (1, 1, 1, .5) first becomes (1, .5, 0, .25) and then (.25, .125, 0, .25). Run it once
// per picture, as a second time would darken it by the alpha again. Where the alpha is 0 the
// colour is lost for good.
constexpr std::string_view premultiply = R"(
    in vec2 place;
    uniform sampler2D _Texture;
    uniform vec4 _Color;
    out vec4 result;

    void main() {
        result = has_Texture ? texture(_Texture, place) * _Color : _Color;
        result.rgb *= result.a;
    }
)";

// Normals are kept as colours, with -1 to 1 stored as 0 to 1. Filtering averages neighbours and
// shortens them, so the length is brought back to 1: (.5, .5, .75) means (0, 0, .5) and is written
// as (.5, .5, 1). The lower limit of 1e-12 keeps a normal of length 0 from dividing by zero.
// `toNormal` and `fromNormal` in the blending use the same coding, so change them together.
constexpr std::string_view normal = R"(
    in vec2 place;
    uniform sampler2D _Texture;
    out vec4 result;

    void main() {
        vec3 normal = has_Texture ? texture(_Texture, place).rgb * 2. - 1. : vec3(0, 0, 1);
        result = vec4(normal * inversesqrt(max(dot(normal, normal), 1e-12)) * .5 + .5, 1);
    }
)";

// Each channel of the result has its own texture, and the weights say what to take from it:
// "_ChannelR" of (0, 0, 1, 0) puts that texture's blue into red, and .25 four times takes the mean
// of its channels. A channel without a texture becomes 1, so leaving out "_TextureA" makes the
// picture opaque. The sums are not clamped here; a target with 8 bits per channel cuts them to 0
// to 1.
constexpr std::string_view replaceChannels = R"(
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

}  // namespace platform::code
