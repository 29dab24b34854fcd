/*
 * Runs a tool's value through its list of modifiers, and holds what the single modifiers do to it.
 * Each public method of the list passes its own hook to Modify, which calls that hook on one
 * modifier after the other. A hook that a modifier does not override leaves the value alone, so
 * one list can serve all kinds of values.
 */
#include "colouring/painting/LxModifiers.h"

#include "colouring/painting/LxHelper.h"
#include "platform/base/Maths.h"
#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Smearcore::LxModifier)
PLATFORM_REGISTER(Smearcore::LxModifyAngleRandom)
PLATFORM_REGISTER(Smearcore::LxModifyColorRandom)
PLATFORM_REGISTER(Smearcore::LxModifyHardnessPressure)
PLATFORM_REGISTER(Smearcore::LxModifyHardnessRandom)
PLATFORM_REGISTER(Smearcore::LxModifyOpacityPressure)
PLATFORM_REGISTER(Smearcore::LxModifyOpacityRandom)
PLATFORM_REGISTER(Smearcore::LxModifyPositionRandom)
PLATFORM_REGISTER(Smearcore::LxModifyRadiusPressure)
PLATFORM_REGISTER(Smearcore::LxModifyRadiusRandom)
PLATFORM_REGISTER(Smearcore::LxModifyScaleRandom)
PLATFORM_REGISTER(Smearcore::LxModifyTexturePressure)
PLATFORM_REGISTER(Smearcore::LxModifyTextureRandom)

namespace Smearcore {

template <class T>
void LxModifierList::Modify(void (LxModifier::*change)(T&, float), T& value, const Stroke& stroke) const {
    // Each modifier gets what the one before has left, so the order counts: replacing by 2 and
    // then multiplying by 3 gives 6, the other way round gives 2.
    for (const std::shared_ptr<LxModifier>& modifier : modifiers) {
        if (!modifier || (stroke.preview && !modifier->preview)) continue;
        // BeginSeed and EndSeed have to stay a pair around the change; both tests read the same
        // flag.
        if (modifier->unique) LX::Common::LxHelper::BeginSeed();
        (modifier.get()->*change)(value, stroke.pressure);
        if (modifier->unique) LX::Common::LxHelper::EndSeed();
    }
}

void LxModifierList::ModifyAngle(float& angle, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyAngle, angle, stroke);
}
void LxModifierList::ModifyColor(Colour& color, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyColor, color, stroke);
}
void LxModifierList::ModifyHardness(float& hardness, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyHardness, hardness, stroke);
}
void LxModifierList::ModifyOpacity(float& opacity, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyOpacity, opacity, stroke);
}
void LxModifierList::ModifyRadius(float& radius, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyRadius, radius, stroke);
}
void LxModifierList::ModifyScale(Vector3& scale, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyScale, scale, stroke);
}
void LxModifierList::ModifyTexture(std::shared_ptr<Texture>& texture, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyTexture, texture, stroke);
}
void LxModifierList::ModifyPosition(Vector3& position, const Stroke& stroke) const {
    Modify(&LxModifier::OnModifyPosition, position, stroke);
}

template <class T>
static T Blended(const T& value, const T& with, LxModifier::BlendType blend) {
    switch (blend) {
        case LxModifier::BlendType::Replace:
            return with;
        case LxModifier::BlendType::Multiply:
            return value * with;
        case LxModifier::BlendType::Increment:
            return value + with;
    }
    // Reached only when the blend holds a number outside the enum.
    return {};
}

// Pressure 0 leaves the value, pressure 1 gives the full blend. A value of 1 incremented by 3 at
// pressure 0.5 lies halfway between 1 and 4, at 2.5.
static void Press(float& value, float with, LxModifier::BlendType blend, float pressure) {
    value = Lerp(value, Blended(value, with, blend), pressure);
}

void LxModifyRandom::Change(float& value) const {
    value = Blended(value, The<Random>().Decimal(min, max), blend);
}

void LxModifyHardnessPressure::OnModifyHardness(float& value, float pressure) {
    Press(value, hardness, blend, pressure);
}
void LxModifyOpacityPressure::OnModifyOpacity(float& value, float pressure) {
    Press(value, opacity, blend, pressure);
}
void LxModifyRadiusPressure::OnModifyRadius(float& value, float pressure) {
    Press(value, radius, blend, pressure);
}

void LxModifyColorRandom::OnModifyColor(Colour& color, float) {
    // An empty gradient has no colour to give, so the tool keeps its own.
    if (!gradient.empty()) color = Blended(color, ColourAt(gradient, The<Random>().Decimal()), blend);
}

void LxModifyPositionRandom::OnModifyPosition(Vector3& position, float) {
    // A shift from the hit's own position, without a blend.
    position += The<Random>().InUnitSphere() * radius;
}

void LxModifyScaleRandom::OnModifyScale(Vector3& scale, float) {
    Random& random = The<Random>();
    const float x = random.Decimal();
    // Uniform shares the fraction, not the result: at 0.5, a min of (1, 2, 3) and a max of (3, 4,
    // 5) still give (2, 3, 4).
    const float y = uniform ? x : random.Decimal(), z = uniform ? x : random.Decimal();
    scale = {Blended(scale.x, Lerp(min.x, max.x, x), blend), Blended(scale.y, Lerp(min.y, max.y, y), blend),
             Blended(scale.z, Lerp(min.z, max.z, z), blend)};
}

void LxModifyTexturePressure::OnModifyTexture(std::shared_ptr<Texture>& value, float pressure) {
    // Both bounds belong to the range. Without a texture here, the tool's own one is taken away
    // while the pressure lies within.
    if (pressure >= pressureMin && pressure <= pressureMax) value = texture;
}

void LxModifyTextureRandom::OnModifyTexture(std::shared_ptr<Texture>& texture, float) {
    // The check keeps the draw from indexing an empty list.
    if (!textures.empty()) texture = textures[size_t(The<Random>().Whole(0, int(textures.size())))];
}

}  // namespace Smearcore
