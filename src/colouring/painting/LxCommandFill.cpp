/*
 * Paints whole layers without a mesh of their own: one command overwrites, one mixes with what is
 * there, one takes each channel from a separate texture. The static Blit calls fill a pooled
 * instance of their command, write its fields into its material, draw over the target and then let
 * go of the textures. A fill needs the old layer while it writes the new one, so main is first
 * drawn into a swap texture, which the shader gets as its buffer.
 */
#include "colouring/painting/LxCommandFill.h"

#include "colouring/painting/LxPaintableTexture.h"

namespace Smearcore {

using LX::Common::LxHelper::ToLinear;

// The material keeps nothing of what was painted.
static void Run(const LxCommand& command, const std::shared_ptr<RenderTexture>& target) {
    platform::Material& material = *command.Material.instance;
    LxCommon::Blit(target, material, command.Pass);
    material.Clear();
}

void LxCommandReplace::Blit(std::shared_ptr<RenderTexture> renderTexture,
                            std::shared_ptr<platform::Texture> texture, const Colour& tint) {
    LxCommandReplace& command = LxCommandPool<LxCommandReplace>::Instance();
    command.Texture = std::move(texture);
    command.Color = tint;
    // Has to follow the assignments, since Apply reads the fields, and precede Run, which empties
    // the material after the draw.
    command.Apply(*command.Material.instance);
    Run(command, renderTexture);
    // The pooled command outlives this call and would otherwise keep the texture alive.
    command.Texture = {};
}

void LxCommandReplace::Apply(platform::Material& material) const {
    LxCommand::Apply(material);
    material.SetTexture(Property("_Texture"), Texture.instance);
    material.SetColour(Property("_Color"), ToLinear(Color));
}

void LxCommandFill::Blit(const std::shared_ptr<RenderTexture>& main, const Paint& paint) {
    const std::shared_ptr<RenderTexture> swap = LxCommon::GetRenderTexture(*main);
    Blit(main, swap, paint);
}

void LxCommandFill::Blit(const std::shared_ptr<RenderTexture>& main,
                         const std::shared_ptr<RenderTexture>& swap, const Paint& paint) {
    LxCommandFill& command = LxCommandPool<LxCommandFill>::Instance();
    command.Blend = paint.blendMode;
    // The blend mode also picks the shader pass, through its conversion to a number.
    command.Pass = paint.blendMode;
    command.Texture = paint.texture;
    command.Color = paint.color;
    command.Opacity = paint.opacity;
    command.Minimum = paint.minimum;
    platform::Material& material = *command.Material.instance;
    command.Apply(material);
    // This uses the replace command's own material, so the properties that Apply has just set here
    // survive the clearing at its end.
    LxCommandReplace::Blit(swap, main, {});
    material.SetTexture(Property("_Buffer"), swap);
    // A swap of 1024 by 512 gives (1024, 512, 0, 0).
    material.SetVector(Property("_BufferSize"), {float(swap->Size().x), float(swap->Size().y), 0, 0});
    Run(command, main);
    command.Texture = {};
    command.Blend.Texture = nullptr;
}

void LxCommandFill::Apply(platform::Material& material) const {
    LxCommand::Apply(material);
    Blend.Apply(material);
    material.SetTexture(Property("_Texture"), Texture.instance);
    material.SetColour(Property("_Color"), ToLinear(Color));
    material.SetFloat(Property("_Opacity"), Opacity);
    material.SetVector(Property("_Minimum"), {Minimum, Minimum, Minimum, Minimum});
}

// The blend mode is handed to the paintable texture here; what it holds afterwards reaches the
// material through Blend.Apply in the other overload.
void LxCommandFill::Apply(const LxPaintableTexture& paintableTexture) {
    LxCommand::Apply(paintableTexture);
    paintableTexture.LendOriginal(Blend);
}

void LxCommandReplaceChannels::Apply(platform::Material& material) const {
    LxCommand::Apply(material);
    constexpr Property textures[] = {Property("_TextureR"), Property("_TextureG"), Property("_TextureB"),
                                     Property("_TextureA")};
    constexpr Property channels[] = {Property("_ChannelR"), Property("_ChannelG"), Property("_ChannelB"),
                                     Property("_ChannelA")};
    // Both name lists must keep the order of Textures and Channels: slot 0 fills _TextureR and
    // _ChannelR, slot 3 _TextureA and _ChannelA.
    for (size_t i = 0; i < 4; ++i) {
        material.SetTexture(textures[i], Textures[i].instance);
        material.SetVector(channels[i], Channels[i]);
    }
}

}  // namespace Smearcore
