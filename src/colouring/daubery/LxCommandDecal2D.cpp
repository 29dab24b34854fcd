/*
 * Describes one decal to paint, as a spot, a line or a quad, and hands it to the shader. A caller
 * sets the location, then the shape and the paint; the location must precede the paint, because it
 * decides which of the shared materials is taken. Applying then writes everything into a material,
 * with the points turned into the decal's own space. Area gives the rectangle that the decal may
 * touch.
 */
#include "colouring/daubery/LxCommandDecal2D.h"

#include "colouring/painting/LxPaintableTexture.h"

namespace Daubery {

namespace {

struct DecalMaterials {
    LxHashedMaterial spot, line, quad, lineClip, quadClip;
};

}  // namespace

// Fills the materials that SetMaterial copies from, so it has to run before that, and again after
// CleanUpRAM has emptied them. They share a shader and differ by keyword; the spot needs none.
void LxCommandDecal2D::BuildInternalMaterials() {
    constexpr std::string_view shader = "Hidden/Daubery/LxDecal2D";
    The<DecalMaterials>() = {
        .spot = BuildMaterial(shader),
        .line = BuildMaterial(shader, "LX_LINE"),
        .quad = BuildMaterial(shader, "LX_QUAD"),
        .lineClip = BuildMaterial(shader, "LX_LINE_CLIP"),
        .quadClip = BuildMaterial(shader, "LX_QUAD_CLIP"),
    };
}

void LxCommandDecal2D::SetLocation(Vector3 position) {
    // There is no clipped material for a spot. The other points keep older values, which Area
    // ignores for a spot.
    Clip = false;
    Extrusions = Spot;
    Position = position;
}

void LxCommandDecal2D::SetLocation(Vector3 position, Vector3 endPosition, bool clip) {
    Clip = clip;
    Extrusions = Line;
    Position = position;
    EndPosition = endPosition;
}

void LxCommandDecal2D::SetLocation(Vector3 positionA, Vector3 positionB, Vector3 positionC) {
    // The last point repeats the first, so the edges are A to B and C to A: a quad folded into a
    // triangle.
    SetLocation(positionA, positionB, positionC, positionA, false);
}

void LxCommandDecal2D::SetLocation(Vector3 position, Vector3 endPosition, Vector3 position2,
                                   Vector3 endPosition2, bool clip) {
    Clip = clip;
    Extrusions = Quad;
    Position = position;
    EndPosition = endPosition;
    Position2 = position2;
    EndPosition2 = endPosition2;
}

void LxCommandDecal2D::SetShape(const Quaternion& rotation, Vector3 size, float angle) {
    // Built around the origin, since the place is held in Position alone. The angle applies before
    // the rotation and does not enter Direction.
    Matrix = platform::Matrix::Placing({}, rotation * Quaternion::Flat(angle), size);
    Direction = rotation * Vector3(0, 0, 1);
}

void LxCommandDecal2D::SetMaterial(Paint paint) {
    const DecalMaterials& materials = The<DecalMaterials>();
    if (Extrusions == Spot) Material = materials.spot;
    if (Extrusions == Line) Material = Clip ? materials.lineClip : materials.line;
    if (Extrusions == Quad) Material = Clip ? materials.quadClip : materials.quad;
    // Pass has to be taken first, because the next line moves the blend mode away.
    Pass = paint.blendMode;
    Blend = std::move(paint.blendMode);
    Color = paint.color;
    Opacity = paint.opacity;
    Texture = std::move(paint.texture);
    Shape = std::move(paint.shape);
    ShapeChannel = LxCommon::IndexToVector(paint.shapeChannel);
    TileTexture = std::move(paint.tileTexture);
    TileMatrix = paint.tileMatrix;
    TileOpacity = paint.tileOpacity;
    TileTransition = paint.tileTransition;
}

void LxCommandDecal2D::SetMask(const platform::Matrix& matrix, std::shared_ptr<platform::Texture> shape,
                               LxChannel channel, bool invert, Vector3 stretch) {
    MaskMatrix = matrix;
    MaskShape = std::move(shape);
    MaskChannel = LxCommon::IndexToVector(channel);
    MaskStretch = {2 * stretch.x, 2 * stretch.y, 2};
    // Read as offset and factor, {1, -1} turns a mask value of 0.25 into 0.75, and {0, 1} leaves
    // it unchanged.
    MaskInvert = invert ? Vector2{1, -1} : Vector2{0, 1};
}

void LxCommandDecal2D::ClearMask() {
    // The mask's matrix and stretch keep their last values until SetMask is called again.
    MaskShape = {};
    MaskChannel = {1, 1, 1, 0};
    MaskInvert = {0, 1};
}

void LxCommandDecal2D::ApplyAspect(const platform::Texture* texture) {
    if (!texture) return;
    const auto [least, most] = std::minmax({float(texture->Size().x), float(texture->Size().y)});
    Matrix.m[0][0] *= least / most;
}

void LxCommandDecal2D::CleanUpRAM() {
    // Cleaning the pool may drop the last other reference, and the command must not be destroyed
    // while its own method runs. It must be owned by a shared_ptr, or shared_from_this throws.
    const std::shared_ptr<LxCommand> kept = shared_from_this();
    ClearMask();
    Blend.Texture = nullptr;
    Texture = Shape = {};
    Material.CleanUp();
    LxCommandPool<LxCommandDecal2D>::CleanUp();
    The<DecalMaterials>() = {};
}

void LxCommandDecal2D::Apply(const LxPaintableTexture& paintableTexture) {
    LxCommand::Apply(paintableTexture);
    // Passes Blend to the paintable texture, so this must come before the other Apply, which
    // writes Blend into the material.
    paintableTexture.LendOriginal(Blend);
}

static Vector4 AsVector(Vector3 v) { return {v.x, v.y, v.z, 0}; }

void LxCommandDecal2D::Apply(platform::Material& material) const {
    LxCommand::Apply(material);
    Blend.Apply(material);
    // The points go through the same inverse that the shader gets as _Matrix. With an unturned
    // size of (2, 2, 1), a point at (4, 0, 0) is sent as (2, 0, 0). A size of 0 along an axis has
    // no true inverse.
    const platform::Matrix inverse = Matrix.Inverse();
    material.SetVector(Property("_Position"), AsVector(inverse.Point(Position)));
    material.SetVector(Property("_EndPosition"), AsVector(inverse.Point(EndPosition)));
    material.SetVector(Property("_Position2"), AsVector(inverse.Point(Position2)));
    material.SetVector(Property("_EndPosition2"), AsVector(inverse.Point(EndPosition2)));
    material.SetMatrix(Property("_Matrix"), inverse);
    material.SetVector(Property("_Direction"), AsVector(Direction));
    material.SetColour(Property("_Color"), LX::Common::LxHelper::ToLinear(Color));
    material.SetFloat(Property("_Opacity"), Opacity);
    material.SetTexture(Property("_Texture"), Texture.instance);
    material.SetTexture(Property("_Shape"), Shape.instance);
    material.SetVector(Property("_ShapeChannel"), ShapeChannel);
    material.SetTexture(Property("_TileTexture"), TileTexture.instance);
    material.SetMatrix(Property("_TileMatrix"), TileMatrix);
    material.SetFloat(Property("_TileOpacity"), TileOpacity);
    material.SetFloat(Property("_TileTransition"), TileTransition);
    material.SetMatrix(Property("_MaskMatrix"), MaskMatrix);
    material.SetTexture(Property("_MaskTexture"), MaskShape.instance);
    material.SetVector(Property("_MaskChannel"), MaskChannel);
    material.SetVector(Property("_MaskStretch"), AsVector(MaskStretch));
    material.SetVector(Property("_MaskInvert"), {MaskInvert.x, MaskInvert.y, 0, 0});
}

// Places and shape are moved apart: the points take only posMatrix, and the shape is multiplied
// from both sides by the other two.
void LxCommandDecal2D::Transform(const platform::Matrix& posMatrix, const platform::Matrix& rotMatrix,
                                 const platform::Matrix& rotMatrix2) {
    for (Vector3* const position : {&Position, &EndPosition, &Position2, &EndPosition2})
        *position = posMatrix.Point(*position);
    Matrix = rotMatrix * Matrix * rotMatrix2;
    // Matrix carries the size as well, so the direction is brought back to length 1.
    Direction = Matrix.Direction({0, 0, 1}).Normalised();
}

std::optional<Rect> LxCommandDecal2D::Area() const {
    const Vector3 x = Matrix.Column(0), y = Matrix.Column(1), z = Matrix.Column(2);
    // Adding the absolute parts of the columns gives how far the turned shape reaches along x and
    // y. A size of (2, 1, 0) turned by 90 degrees in the plane has columns (0, 2, 0) and (-1, 0,
    // 0), hence a reach of (1, 2).
    const Vector3 reach(std::abs(x.x) + std::abs(y.x) + std::abs(z.x),
                        std::abs(x.y) + std::abs(y.y) + std::abs(z.y));
    // A shape without width or height yields an empty rectangle, not an absent one.
    if (reach.x <= 0 || reach.y <= 0) return Rect();
    Box area{Position, reach};
    // The same reach is laid around each further point in use, so the result encloses the whole
    // line or quad.
    if (Extrusions != Spot) area = area.Around({EndPosition, reach});
    if (Extrusions == Quad) area = area.Around({Position2, reach}).Around({EndPosition2, reach});
    return Rect::Between(area.Min().XY(), area.Max().XY());
}

}  // namespace Daubery
