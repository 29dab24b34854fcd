/*
 * Finds the name of a mode and gives a material the values that the mode works with.
 */
#include "colouring/painting/LxBlendMode.h"

#include "colouring/painting/LxHelper.h"

namespace Smearcore {

std::optional<std::string_view> LxBlendMode::GetName(int index) {
    // Numbers outside 0 to 18 have no name; the test comes first, since a negative one would turn
    // into a huge index.
    return index >= 0 && index < COUNT ? std::optional(NAMES[size_t(index)]) : std::nullopt;
}

void LxBlendMode::Apply(Material& material) const {
    material.SetVector(Property("_Channels"), Channels);
    switch (Index) {
        case REPLACE_ORIGINAL:
        case REPLACE_CUSTOM:
        case NORMAL_REPLACE_ORIGINAL:
        case NORMAL_REPLACE_CUSTOM:
            material.SetColour(Property("_ReplaceColor"), LX::Common::LxHelper::ToLinear(Color));
            material.SetTexture(Property("_ReplaceTexture"), Texture);
            // Without a texture there is no size to tell, and the material keeps the one it had.
            if (Texture)
                material.SetVector(Property("_ReplaceTextureSize"),
                                   {float(Texture->Size().x), float(Texture->Size().y), 0, 0});
            return;
        case BLUR:
        case FLOW:
            return material.SetFloat(Property("_Kernel"), Kernel);
        default:
            return;
    }
}

}  // namespace Smearcore
