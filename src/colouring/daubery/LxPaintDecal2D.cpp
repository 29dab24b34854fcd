/*
 * Turns hits into draw commands by filling one shared command again and again. A handler sets the
 * location first; then state, shape, material and mask are written over what the previous hit
 * left, and the command goes to the paintable manager. Points, lines, triangles and quads are hits
 * in the world, submitted with a centre and a radius, while a coordinate hit goes layer by layer
 * to the model it struck. Modifiers work on copies, so a stroke leaves the brush's own settings as
 * they are.
 */
#include "colouring/daubery/LxPaintDecal2D.h"

#include "colouring/painting/LxMask.h"
#include "colouring/painting/LxPaintableManager.h"
#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxPaintDecal2D)

namespace Daubery {

using LX::Common::LxHelper::BeginSeed;
using LX::Common::LxHelper::EndSeed;

Vector3 LxPaintDecal2D::HandleHitCommon(const Stroke& stroke, Covers covers) const {
    constexpr float wholePage = 100;  // units
    LxCommandDecal2D::Paint paint{.blendMode = blendMode,
                                  .texture = texture,
                                  .shape = shape,
                                  .shapeChannel = shapeChannel,
                                  .color = color,
                                  .opacity = opacity,
                                  .tileTexture = tileTexture,
                                  .tileMatrix = tileTransform ? tileTransform->ToWorld() : Matrix(),
                                  .tileOpacity = tileOpacity,
                                  .tileTransition = tileTransition};
    float hitRadius = covers == Covers::WholePage ? wholePage : radius;
    float hitAngle = angle;
    Vector3 hitScale = scale;
    // All of these run under one seeding with the stroke's seed. Keep their order: if they draw
    // random numbers, another order can give the same stroke another look.
    if (modifiers.Count() > 0) {
        BeginSeed(stroke.seed);
        modifiers.ModifyColor(paint.color, stroke);
        modifiers.ModifyAngle(hitAngle, stroke);
        modifiers.ModifyOpacity(paint.opacity, stroke);
        modifiers.ModifyRadius(hitRadius, stroke);
        modifiers.ModifyScale(hitScale, stroke);
        modifiers.ModifyTexture(paint.texture, stroke);
        EndSeed();
    }
    // Has to follow the modifiers, which may have put another texture in, and to come before the
    // paint is moved away below.
    const float aspect = LxCommon::GetAspect(shape.get(), paint.texture.get());
    const Vector3 size = LxCommon::ScaleAspect(hitScale * hitRadius, aspect);
    LxCommandDecal2D& command = LxCommandDecal2D::Instance();
    command.SetShape(stroke.rotation, size, hitAngle);
    command.SetMaterial(std::move(paint));
    return size;
}

void LxPaintDecal2D::HandleMaskCommon(Vector3 worldPosition) const {
    LxCommandDecal2D& command = LxCommandDecal2D::Instance();
    const Ref<LxMask> mask = findMask ? LxMask::Find(worldPosition, layers) : nullptr;
    // The shared command would otherwise keep the mask of an earlier hit.
    if (!mask) return command.ClearMask();
    command.SetMask(mask->Matrix(), mask->Texture(), mask->Channel(), mask->Invert(), mask->Stretch());
}

void LxPaintDecal2D::Submit(const Stroke& stroke, std::initializer_list<Vector3> corners,
                            Covers covers) const {
    LxCommandDecal2D& command = LxCommandDecal2D::Instance();
    command.SetState(stroke.preview, stroke.priority);
    // A coordinate hit leaves this true, so it is set back for each hit in the world.
    command.InTexture = false;
    const Vector3 size = HandleHitCommon(stroke, covers);
    const Vector3 centre = LxCommon::GetPosition(corners);
    HandleMaskCommon(centre);
    LxPaintableManager::SubmitAll(command, centre, LxCommon::GetRadius(size, corners), layers, group,
                                  targetModel, targetTexture);
}

// Position is seeded apart from the rest, since the location is set before HandleHitCommon runs
// the other modifiers. Points and coordinates come through here; lines, triangles and quads keep
// their places.
Vector3 LxPaintDecal2D::Modified(Vector3 position, const Stroke& stroke) const {
    if (modifiers.Count() == 0) return position;
    BeginSeed(stroke.seed);
    modifiers.ModifyPosition(position, stroke);
    EndSeed();
    return position;
}

void LxPaintDecal2D::HandleHitPoint(const Stroke& stroke, Vector3 position) {
    const Vector3 place = Modified(position, stroke);
    LxCommandDecal2D::Instance().SetLocation(place);
    Submit(stroke, {place});
}

void LxPaintDecal2D::HandleHitLine(const Stroke& stroke, Vector3 position, Vector3 endPosition) {
    LxCommandDecal2D::Instance().SetLocation(position, endPosition, stroke.clip);
    // No other kind of hit can fill the page: a long press with a fitting tool swaps the brush's
    // radius for 100 units, still multiplied by the scale.
    Submit(stroke, {position, endPosition},
           stroke.longPressed && FullFillAllowed(_toolType) ? Covers::WholePage : Covers::ItsRadius);
}

void LxPaintDecal2D::HandleHitTriangle(const Stroke& stroke, Vector3 positionA, Vector3 positionB,
                                       Vector3 positionC) {
    LxCommandDecal2D::Instance().SetLocation(positionA, positionB, positionC);
    Submit(stroke, {positionA, positionB, positionC});
}

void LxPaintDecal2D::HandleHitQuad(const Stroke& stroke, Vector3 position, Vector3 endPosition,
                                   Vector3 position2, Vector3 endPosition2) {
    LxCommandDecal2D::Instance().SetLocation(position, endPosition, position2, endPosition2, stroke.clip);
    Submit(stroke, {position, endPosition, position2, endPosition2});
}

void LxPaintDecal2D::HandleHitCoord(const Stroke& stroke, const LxHit& hit) {
    const Ref<LxModel> model = hit.Transform ? hit.Transform->Object().Find<LxModel>() : nullptr;
    if (!model) return;
    std::vector<Ref<LxPaintableTexture>> found;
    model->FindPaintableTextures(group, found);
    // Each layer may put the same hit at another coordinate, so the whole command is set up again
    // for each.
    for (size_t i = found.size(); i-- > 0;) {
        LxCommandDecal2D& command = LxCommandDecal2D::Instance();
        command.SetState(stroke.preview, stroke.priority);
        command.SetLocation(Modified(found[i]->GetCoord(hit), stroke).XY());
        command.InTexture = true;
        HandleHitCommon(stroke);
        command.ClearMask();
        // Follows HandleHitCommon, which sets the shape afresh for each layer; the proportions are
        // those of the layer's current texture.
        command.ApplyAspect(found[i]->Current().get());
        LxPaintableManager::Submit(command, model, found[i]);
    }
}

void LxPaintDecal2D::Rehearse(LxPaintableTexture& layer) const {
    LxCommandDecal2D& command = LxCommandDecal2D::Instance();
    // Runs once for each kind of location, a spot and then a line, with the brush's own textures
    // and blend mode but no mask.
    const auto paint = [&] {
        HandleHitCommon({.preview = true});
        command.ClearMask();
        layer.Rehearse(command);
    };
    command.InTexture = false;
    command.SetLocation(Vector3());
    paint();
    command.SetLocation(Vector3(), Vector3(), false);
    paint();
}

bool LxPaintDecal2D::FullFillAllowed(LXTool::ToolType incomingTool) const {
    using enum LXTool::ToolType;
    return incomingTool == Pen || incomingTool == Brush_fat || incomingTool == Ereaser;
}

// Wraps into the range from -180 up to, but not including, 180: 170 plus 20 makes 370, which
// repeats to 10 and ends at -170.
void LxPaintDecal2D::IncrementAngle(float degrees) { angle = Repeat(angle + 180 + degrees, 360) - 180; }

}  // namespace Daubery
