/*
 * Describes one way of blending as a plain value: the number of a mode, the channels it touches,
 * and a colour, texture or kernel for the modes that use them. The static makers fill in what
 * their mode needs and leave the rest at its default. Code that paints can then ask TakesOriginal
 * and Reach what the mode needs besides the paint, and calls Apply to pass the values to a
 * material.
 */
#pragma once

#include <array>
#include <optional>
#include <string_view>

#include "core/Words.h"
#include "platform/graphics/Material.h"

namespace Smearcore {

// How paint meets what is there. The modes are the passes of the shaders that paint.
struct LxBlendMode {
    // The numbers count as well as the names, because they select the pass. A mode put in the
    // middle would shift those behind it; a new one belongs at the end, and in the described list,
    // COUNT and NAMES too.
    enum Mode : int {
        ALPHA_BLEND,
        ALPHA_BLEND_INVERSE,
        PREMULTIPLIED,
        ADDITIVE,
        ADDITIVE_SOFT,
        SUBTRACTIVE,
        SUBTRACTIVE_SOFT,
        REPLACE,
        REPLACE_ORIGINAL,
        REPLACE_CUSTOM,
        MULTIPLY_INVERSE_RGB,
        BLUR,
        NORMAL_BLEND,
        NORMAL_REPLACE,
        FLOW,
        NORMAL_REPLACE_ORIGINAL,
        NORMAL_REPLACE_CUSTOM,
        MIN,
        MAX,
    };
    BOOST_DESCRIBE_NESTED_ENUM(Mode, ALPHA_BLEND, ALPHA_BLEND_INVERSE, PREMULTIPLIED, ADDITIVE, ADDITIVE_SOFT,
                               SUBTRACTIVE, SUBTRACTIVE_SOFT, REPLACE, REPLACE_ORIGINAL, REPLACE_CUSTOM,
                               MULTIPLY_INVERSE_RGB, BLUR, NORMAL_BLEND, NORMAL_REPLACE, FLOW,
                               NORMAL_REPLACE_ORIGINAL, NORMAL_REPLACE_CUSTOM, MIN, MAX)

    static constexpr int COUNT = 19;
    // Looked up by the number of the mode, so the order has to be that of the enum: BLUR is 11,
    // and NAMES[11] is "Blur". A name too few would still compile and leave an empty one at the
    // end.
    static constexpr std::array<std::string_view, COUNT> NAMES = {"Alpha Blend",
                                                                  "Alpha Blend Inverse",
                                                                  "Premultiplied",
                                                                  "Additive",
                                                                  "Additive Soft",
                                                                  "Subtractive",
                                                                  "Subtractive Soft",
                                                                  "Replace",
                                                                  "Replace Original",
                                                                  "Replace Custom",
                                                                  "Multiply RGB Inverse",
                                                                  "Blur",
                                                                  "Normal Blend",
                                                                  "Normal Replace",
                                                                  "Flow",
                                                                  "Normal Replace Original",
                                                                  "Normal Replace Custom",
                                                                  "Min",
                                                                  "Max"};
    static std::optional<std::string_view> GetName(int index);

    // ReplaceCustom, NormalReplaceCustom, Blur and Flow fill the fields by position, so their
    // order here must not change without those four.
    Mode Index = ALPHA_BLEND;
    Colour Color;                                // of the modes that put something else back
    std::shared_ptr<platform::Texture> Texture;  // the same
    float Kernel = 1;                            // pixels; how far `BLUR` and `FLOW` look around
    // By default the three colour channels take the paint in full and alpha is left as it is.
    Vector4 Channels = {1, 1, 1, 0};             // how much of the paint each channel takes

    // For modes that need nothing but channels: no texture, a kernel of 1 and the default colour.
    static LxBlendMode Of(Mode mode, Vector4 channels) { return {.Index = mode, .Channels = channels}; }
    static LxBlendMode AlphaBlend(Vector4 channels) { return Of(ALPHA_BLEND, channels); }
    static LxBlendMode AlphaBlendInverse(Vector4 channels) { return Of(ALPHA_BLEND_INVERSE, channels); }
    static LxBlendMode Premultiplied(Vector4 channels) { return Of(PREMULTIPLIED, channels); }
    static LxBlendMode Additive(Vector4 channels) { return Of(ADDITIVE, channels); }
    static LxBlendMode AdditiveSoft(Vector4 channels) { return Of(ADDITIVE_SOFT, channels); }
    static LxBlendMode Subtractive(Vector4 channels) { return Of(SUBTRACTIVE, channels); }
    static LxBlendMode SubtractiveSoft(Vector4 channels) { return Of(SUBTRACTIVE_SOFT, channels); }
    static LxBlendMode Replace(Vector4 channels) { return Of(REPLACE, channels); }
    // Apply sends a colour and a texture for this mode too, but here they are only the defaults.
    // Whoever wants something particular put back has to set them before Apply.
    static LxBlendMode ReplaceOriginal(Vector4 channels) { return Of(REPLACE_ORIGINAL, channels); }
    static LxBlendMode ReplaceCustom(const Colour& color, std::shared_ptr<platform::Texture> texture,
                                     Vector4 channels) {
        // The 1 is the kernel, which this mode does not use; it stands there only because the
        // channels come after it.
        return {REPLACE_CUSTOM, color, std::move(texture), 1, channels};
    }
    static LxBlendMode MultiplyInverseRGB(Vector4 channels) { return Of(MULTIPLY_INVERSE_RGB, channels); }
    // The kernel also decides Reach, which adds one pixel to its absolute value: 3 and -3 both
    // give 4. Modes other than BLUR and FLOW reach 0 pixels, whatever their kernel.
    static LxBlendMode Blur(float kernel, Vector4 channels) { return {BLUR, {}, nullptr, kernel, channels}; }
    static LxBlendMode NormalBlend(Vector4 channels) { return Of(NORMAL_BLEND, channels); }
    static LxBlendMode NormalReplace(Vector4 channels) { return Of(NORMAL_REPLACE, channels); }
    static LxBlendMode Flow(float kernel, Vector4 channels) {
        return {FLOW, {0.5f, 0.5f, 0.5f}, nullptr, kernel, channels};
    }
    static LxBlendMode NormalReplaceOriginal(Vector4 channels) {
        return Of(NORMAL_REPLACE_ORIGINAL, channels);
    }
    static LxBlendMode NormalReplaceCustom(const Colour& color, std::shared_ptr<platform::Texture> texture,
                                           Vector4 channels) {
        return {NORMAL_REPLACE_CUSTOM, color, std::move(texture), 1, channels};
    }
    static LxBlendMode Min(Vector4 channels) { return Of(MIN, channels); }
    static LxBlendMode Max(Vector4 channels) { return Of(MAX, channels); }

    // Implicit, so that a blend mode can stand where a number is wanted, as in GetName(mode). Only
    // the mode goes along; colour, texture, kernel and channels do not.
    operator int() const { return Index; }

    // Puts back what the layer began with.
    bool TakesOriginal() const { return Index == REPLACE_ORIGINAL || Index == NORMAL_REPLACE_ORIGINAL; }

    // Pixels around a brush that it reads, too.
    float Reach() const { return Index == BLUR || Index == FLOW ? std::abs(Kernel) + 1 : 0; }

    // Sets the channels for every mode, but the other values only for modes that use them. A
    // material used again for another mode therefore keeps the earlier colour, texture or kernel.
    void Apply(Material& material) const;

    // A new field has to be named here as well, or code that walks the described members will not
    // see it.
    BOOST_DESCRIBE_CLASS(LxBlendMode, (), (Index, Color, Texture, Kernel, Channels), (), ())
};

}  // namespace Smearcore
