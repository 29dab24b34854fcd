#pragma once

#include "colouring/painting/LxBlendMode.h"
#include "colouring/painting/LxCommand.h"

namespace Daubery {

using namespace Smearcore;

// Stamps a brush at a point, or sweeps it along a line or over four corners.
class LxCommandDecal2D : public LxCommand {
public:
    enum Form { Spot, Line, Quad };

    // Filled anew for each hit.
    static LxCommandDecal2D& Instance() { return LxCommandPool<LxCommandDecal2D>::Instance(); }
    static LxCommandDecal2D* FindInstance() { return LxCommandPool<LxCommandDecal2D>::FindInstance(); }

    void SetLocation(Vector3 position);
    void SetLocation(Vector3 position, Vector3 endPosition, bool clip);
    void SetLocation(Vector3 positionA, Vector3 positionB, Vector3 positionC);
    void SetLocation(Vector3 position, Vector3 endPosition, Vector3 position2, Vector3 endPosition2,
                     bool clip);

    void SetShape(const Quaternion& rotation, Vector3 size, float angle);

    struct Paint {
        LxBlendMode blendMode;
        std::shared_ptr<platform::Texture> texture;
        std::shared_ptr<platform::Texture> shape;
        LxChannel shapeChannel = LxChannel::Alpha;
        Colour color;
        float opacity = 1;
        std::shared_ptr<platform::Texture> tileTexture;
        platform::Matrix tileMatrix;
        float tileOpacity = 1;
        float tileTransition = 4;
    };
    void SetMaterial(Paint paint);  // behind the location, which it depends on

    void SetMask(const platform::Matrix& matrix, std::shared_ptr<platform::Texture> shape, LxChannel channel,
                 bool invert, Vector3 stretch);
    void ClearMask();

    // Keeps a brush round on a page that is not square.
    void ApplyAspect(const platform::Texture* texture);

    // Lets go of all textures and materials that are kept for the next hit.
    void CleanUpRAM();

    bool RequireMesh() const override { return !InTexture; }
    void Apply(platform::Material& material) const override;
    void Apply(const LxPaintableTexture& paintableTexture) override;
    void Pool() override { LxCommandPool<LxCommandDecal2D>::Return(shared_from_this()); }
    void Transform(const platform::Matrix& posMatrix, const platform::Matrix& rotMatrix,
                   const platform::Matrix& rotMatrix2) override;
    std::shared_ptr<LxCommand> SpawnCopy() const override {
        return LxCommandPool<LxCommandDecal2D>::Copy(*this);
    }
    void BuildInternalMaterials() override;
    std::optional<Rect> Area() const override;
    float Reach() const override { return Blend.Reach(); }

    LxBlendMode Blend;
    Vector3 Position;
    Vector3 EndPosition;
    Vector3 Position2;
    Vector3 EndPosition2;
    int Extrusions = Spot;
    bool Clip = false;        // the joints of a stroke are painted only once
    bool InTexture = false;   // its positions are texture coordinates
    platform::Matrix Matrix;  // turns and sizes the brush
    Vector3 Direction;
    Colour Color;
    float Opacity = 1;
    LxHashedTexture Texture;
    LxHashedTexture Shape;
    Vector4 ShapeChannel;
    LxHashedTexture TileTexture;
    platform::Matrix TileMatrix;
    float TileOpacity = 1;
    float TileTransition = 4;
    platform::Matrix MaskMatrix;
    LxHashedTexture MaskShape;
    Vector4 MaskChannel;
    Vector3 MaskStretch;
    Vector2 MaskInvert;  // what lies outside of the mask, and what its texture adds
};

}  // namespace Daubery
