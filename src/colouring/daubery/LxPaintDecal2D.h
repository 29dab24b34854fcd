/*
 * Holds a brush's settings and takes in hits of several kinds, which it paints through one shared
 * command. Each hit reads the settings afresh, so a change made through the accessors counts from
 * the next hit on. For a hit in the world the location is set first, then Submit fills in the
 * rest, looks for a mask and hands the command over. Coordinate hits and rehearsals do without
 * Submit and its mask search.
 */
#pragma once

#include "colouring/daubery/LxCommandDecal2D.h"
#include "colouring/painting/LXTool.h"
#include "colouring/painting/LxHit.h"
#include "colouring/painting/LxModifier.h"
#include "colouring/painting/LxPaintableTexture.h"

namespace Daubery {

using LX::Common::LXTool;

// A brush: paints what the hit source on its object, or above it, tells. All that makes one brush differ from
// another is data.
class LxPaintDecal2D : public Behaviour,
                       public IHitPoint,
                       public IHitLine,
                       public IHitTriangle,
                       public IHitQuad,
                       public IHitCoord {
public:
    void HandleHitPoint(const Stroke& stroke, Vector3 position) override;
    void HandleHitLine(const Stroke& stroke, Vector3 position, Vector3 endPosition) override;
    void HandleHitTriangle(const Stroke& stroke, Vector3 positionA, Vector3 positionB,
                           Vector3 positionC) override;
    void HandleHitQuad(const Stroke& stroke, Vector3 position, Vector3 endPosition, Vector3 position2,
                       Vector3 endPosition2) override;
    // Does nothing unless the struck object carries an LxModel; it then paints the layers which
    // that model finds for the brush's group.
    void HandleHitCoord(const Stroke& stroke, const LxHit& hit) override;

    // Paints a spot and a line where nobody sees them: the first stroke then meets shaders that are ready.
    void Rehearse(LxPaintableTexture& layer) const;

    LXTool::ToolType ToolType() const { return _toolType; }
    bool FullFillAllowed(LXTool::ToolType incomingTool) const;  // whether a long press fills the page

    const Colour& Color() const { return color; }
    void SetColor(const Colour& newColor) { color = newColor; }
    float Opacity() const { return opacity; }
    // Stored as given; MultiplyOpacity and IncrementOpacity are what clamp to 0 to 1, so here the
    // caller keeps the range.
    void SetOpacity(float newOpacity) { opacity = newOpacity; }
    float Angle() const { return angle; }
    void SetAngle(float degrees) { angle = degrees; }
    Vector3 Scale() const { return scale; }
    void SetScale(Vector3 newScale) { scale = newScale; }
    float Radius() const { return radius; }
    void SetRadius(float newRadius) { radius = newRadius; }
    const std::shared_ptr<platform::Texture>& Texture() const { return texture; }
    void SetTexture(std::shared_ptr<platform::Texture> newTexture) { texture = std::move(newTexture); }
    const std::shared_ptr<platform::Texture>& Shape() const { return shape; }
    void SetShape(std::shared_ptr<platform::Texture> newShape) { shape = std::move(newShape); }
    const LxBlendMode& BlendMode() const { return blendMode; }
    void SetBlendMode(LxBlendMode newMode) { blendMode = std::move(newMode); }
    Ref<LxModel> TargetModel() const { return targetModel; }
    void SetTargetModel(Ref<LxModel> model) { targetModel = std::move(model); }
    Ref<LxPaintableTexture> TargetTexture() const { return targetTexture; }
    void SetTargetTexture(Ref<LxPaintableTexture> layer) { targetTexture = std::move(layer); }
    LxGroup Group() const { return group; }
    LxModifierList& Modifiers() { return modifiers; }

    // Mirrors through the sign of the scale: a second flip undoes the first, and SetScale
    // overwrites it.
    void FlipHorizontal() { scale.x = -scale.x; }
    void FlipVertical() { scale.y = -scale.y; }
    void IncrementAngle(float degrees);
    void MultiplyOpacity(float multiplier) { opacity = std::clamp(opacity * multiplier, 0.0f, 1.0f); }
    void IncrementOpacity(float delta) { opacity = std::clamp(opacity + delta, 0.0f, 1.0f); }
    void MultiplyRadius(float multiplier) { radius *= multiplier; }
    // Radius has no limits here, unlike opacity, so the caller minds the range.
    void IncrementRadius(float delta) { radius += delta; }
    void MultiplyScale(float multiplier) { scale *= multiplier; }
    void IncrementScale(float delta) { scale += Vector3(delta, delta, delta); }

private:
    // WholePage puts a fixed radius in place of the brush's own; scale, aspect and modifiers still
    // apply to it.
    enum class Covers { ItsRadius, WholePage };

    // These fill the shared command, which has its location already. The first gives the brush's size.
    Vector3 HandleHitCommon(const Stroke& stroke, Covers covers = Covers::ItsRadius) const;
    // Takes one mask at most, the one found at the given place. Without one, or with findMask off,
    // the command's mask is cleared.
    void HandleMaskCommon(Vector3 worldPosition) const;

    // Corners are the points of the hit: one for a spot, two for a line, three or four for the
    // larger shapes. They have to match the location already set, as centre and radius are worked
    // out from them.
    void Submit(const Stroke& stroke, std::initializer_list<Vector3> corners,
                Covers covers = Covers::ItsRadius) const;
    Vector3 Modified(Vector3 position, const Stroke& stroke) const;

    // Settles whether a long press on a line fills the page; with None it stays at the radius.
    LXTool::ToolType _toolType = LXTool::ToolType::None;
    LayerMask layers = LayerMask::All();  // of what it paints, and of masks
    Ref<LxModel> targetModel;             // paints nothing else
    // Picks the layers to paint, and also those that the brush is rehearsed on.
    LxGroup group = 0;
    Ref<LxPaintableTexture> targetTexture;  // the same
    LxBlendMode blendMode;
    std::shared_ptr<platform::Texture> texture;
    std::shared_ptr<platform::Texture> shape;
    LxChannel shapeChannel = LxChannel::Alpha;
    Colour color;
    float opacity = 1;
    float angle = 0;            // degrees
    Vector3 scale = {1, 1, 1};  // times the radius
    float radius = 0.1f;        // units
    std::shared_ptr<platform::Texture> tileTexture;
    // Its world matrix is read at each hit, so the tiles follow when it moves; without one a
    // default matrix is used.
    Ref<Transform> tileTransform;
    float tileOpacity = 1;
    float tileTransition = 4;
    bool findMask = true;
    LxModifierList modifiers;

    // A new setting has to be listed here too, or code that reads the description will not see it.
    BOOST_DESCRIBE_CLASS(LxPaintDecal2D, (Behaviour),
                         (SetColor, SetOpacity, SetAngle, SetScale, SetRadius, SetTexture, SetShape,
                          FlipHorizontal, FlipVertical, IncrementAngle, MultiplyOpacity, IncrementOpacity,
                          MultiplyRadius, IncrementRadius, MultiplyScale, IncrementScale),
                         (),
                         (_toolType, layers, targetModel, group, targetTexture, blendMode, texture, shape,
                          shapeChannel, color, opacity, angle, scale, radius, tileTexture, tileTransform,
                          tileOpacity, tileTransition, findMask, modifiers))
};

}  // namespace Daubery
