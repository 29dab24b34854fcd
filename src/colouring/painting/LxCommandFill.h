#pragma once

#include "colouring/painting/LxBlendMode.h"
#include "colouring/painting/LxCommand.h"

namespace Smearcore {

// Covers a whole layer with a texture times a colour.
class LxCommandReplace : public LxCommand {
public:
    static void Blit(std::shared_ptr<RenderTexture> renderTexture, std::shared_ptr<platform::Texture> texture,
                     const Colour& tint);

    bool RequireMesh() const override { return false; }
    using LxCommand::Apply;
    void Apply(platform::Material& material) const override;
    void Pool() override { LxCommandPool<LxCommandReplace>::Return(shared_from_this()); }
    void Transform(const Matrix&, const Matrix&, const Matrix&) override {}
    std::shared_ptr<LxCommand> SpawnCopy() const override {
        return LxCommandPool<LxCommandReplace>::Copy(*this);
    }
    void BuildInternalMaterials() override { Material = BuildMaterial("Hidden/Smearcore/LxReplace"); }

    LxHashedTexture Texture;
    Colour Color;
};

// Mixes a texture times a colour into a whole layer.
class LxCommandFill : public LxCommand {
public:
    struct Paint {
        LxBlendMode blendMode;
        std::shared_ptr<platform::Texture> texture = nullptr;
        Colour color = {};
        float opacity = 1;
        float minimum = 0;
    };
    static void Blit(const std::shared_ptr<RenderTexture>& main, const Paint& paint);
    static void Blit(const std::shared_ptr<RenderTexture>& main, const std::shared_ptr<RenderTexture>& swap,
                     const Paint& paint);

    bool RequireMesh() const override { return false; }
    void Apply(platform::Material& material) const override;
    void Apply(const LxPaintableTexture& paintableTexture) override;
    void Pool() override { LxCommandPool<LxCommandFill>::Return(shared_from_this()); }
    void Transform(const Matrix&, const Matrix&, const Matrix&) override {}
    std::shared_ptr<LxCommand> SpawnCopy() const override {
        return LxCommandPool<LxCommandFill>::Copy(*this);
    }
    void BuildInternalMaterials() override { Material = BuildMaterial("Hidden/Smearcore/LxFill"); }

    LxBlendMode Blend;
    LxHashedTexture Texture;
    Colour Color;
    float Opacity = 1;
    float Minimum = 0;  // by which each channel moves at least, so that a slow fade reaches its end
};

// Each channel of a layer from a channel of a texture of its own.
class LxCommandReplaceChannels : public LxCommand {
public:
    bool RequireMesh() const override { return false; }
    using LxCommand::Apply;
    void Apply(platform::Material& material) const override;
    void Pool() override { LxCommandPool<LxCommandReplaceChannels>::Return(shared_from_this()); }
    void Transform(const Matrix&, const Matrix&, const Matrix&) override {}
    std::shared_ptr<LxCommand> SpawnCopy() const override {
        return LxCommandPool<LxCommandReplaceChannels>::Copy(*this);
    }
    void BuildInternalMaterials() override { Material = BuildMaterial("Hidden/Smearcore/LxReplaceChannels"); }

    std::array<LxHashedTexture, 4> Textures;  // for red, green, blue and alpha
    std::array<Vector4, 4> Channels;
};

}  // namespace Smearcore
