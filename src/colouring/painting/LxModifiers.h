/*
 * Declares the modifiers that change a hit by chance or by pressure. Each overrides the one hook
 * for the value it cares about and leaves the others empty. The hooks are private here, since
 * LxModifierList calls them through the base class. Modifiers of a single number by chance share
 * their range, blend and draw in LxModifyRandom.
 */
#pragma once

#include "colouring/painting/LxModifier.h"

namespace Smearcore {

// A number drawn anew for each hit.
class LxModifyRandom : public LxModifier {
public:
    // With the defaults, a range of 0 to 0 and Replace, the value becomes 0 until a range is set.
    float min = 0;
    float max = 0;
    BlendType blend = BlendType::Replace;

protected:
    void Change(float& value) const;

private:
    BOOST_DESCRIBE_CLASS(LxModifyRandom, (LxModifier), (min, max, blend), (), ())
};

class LxModifyAngleRandom : public LxModifyRandom {  // degrees
    void OnModifyAngle(float& angle, float) override { Change(angle); }
    BOOST_DESCRIBE_CLASS(LxModifyAngleRandom, (LxModifyRandom), (), (), ())
};
class LxModifyHardnessRandom : public LxModifyRandom {
    void OnModifyHardness(float& hardness, float) override { Change(hardness); }
    BOOST_DESCRIBE_CLASS(LxModifyHardnessRandom, (LxModifyRandom), (), (), ())
};
class LxModifyOpacityRandom : public LxModifyRandom {
    void OnModifyOpacity(float& opacity, float) override { Change(opacity); }
    BOOST_DESCRIBE_CLASS(LxModifyOpacityRandom, (LxModifyRandom), (), (), ())
};
class LxModifyRadiusRandom : public LxModifyRandom {
public:
    // These bounds are factors only if the blend is Multiply, where a radius of 3 comes out
    // between about 2 and 4.5. With the default Replace they are the radius itself.
    LxModifyRadiusRandom() { min = 0.6666f, max = 1.5f; }

private:
    void OnModifyRadius(float& radius, float) override { Change(radius); }
    BOOST_DESCRIBE_CLASS(LxModifyRadiusRandom, (LxModifyRandom), (), (), ())
};

// The firmer the finger presses, the nearer a number comes to the one named here.
class LxModifyHardnessPressure : public LxModifier {
    void OnModifyHardness(float& value, float pressure) override;
    // With the defaults, pressing makes the edge softer: a hardness of 0.8 becomes 0.4 at pressure
    // 0.5.
    float hardness = 0;
    BlendType blend = BlendType::Replace;
    BOOST_DESCRIBE_CLASS(LxModifyHardnessPressure, (LxModifier), (), (), (hardness, blend))
};
class LxModifyOpacityPressure : public LxModifier {
    void OnModifyOpacity(float& value, float pressure) override;
    // With the defaults, pressing makes the paint more opaque: an opacity of 0.4 becomes 0.7 at
    // pressure 0.5.
    float opacity = 1;
    BlendType blend = BlendType::Replace;
    BOOST_DESCRIBE_CLASS(LxModifyOpacityPressure, (LxModifier), (), (), (opacity, blend))
};
class LxModifyRadiusPressure : public LxModifier {
    void OnModifyRadius(float& value, float pressure) override;
    // With the defaults, pressing shrinks the tool, down to nothing at pressure 1. A larger radius
    // or another blend lets it grow.
    float radius = 0;
    BlendType blend = BlendType::Replace;
    BOOST_DESCRIBE_CLASS(LxModifyRadiusPressure, (LxModifier), (), (), (radius, blend))
};

// Any colour of a gradient.
class LxModifyColorRandom : public LxModifier {
    void OnModifyColor(Colour& color, float) override;
    std::vector<ColourKey> gradient;
    BlendType blend = BlendType::Replace;
    BOOST_DESCRIBE_CLASS(LxModifyColorRandom, (LxModifier), (), (), (gradient, blend))
};

// Somewhere else within a radius.
class LxModifyPositionRandom : public LxModifier {
    void OnModifyPosition(Vector3& position, float) override;
    float radius = 0;
    BOOST_DESCRIBE_CLASS(LxModifyPositionRandom, (LxModifier), (), (), (radius))
};

class LxModifyScaleRandom : public LxModifier {
    void OnModifyScale(Vector3& scale, float) override;
    Vector3 min;
    Vector3 max;
    BlendType blend = BlendType::Replace;
    // One fraction is then drawn for the three axes, so they still differ where their min and max
    // do.
    bool uniform = false;  // all axes alike
    BOOST_DESCRIBE_CLASS(LxModifyScaleRandom, (LxModifier), (), (), (min, max, blend, uniform))
};

// Another texture while the pressure lies in a range.
class LxModifyTexturePressure : public LxModifier {
    void OnModifyTexture(std::shared_ptr<Texture>& value, float pressure) override;
    std::shared_ptr<Texture> texture;
    // The bounds are inclusive, so the defaults match only a pressure of exactly 0.
    float pressureMin = 0;
    float pressureMax = 0;
    BOOST_DESCRIBE_CLASS(LxModifyTexturePressure, (LxModifier), (), (), (texture, pressureMin, pressureMax))
};

class LxModifyTextureRandom : public LxModifier {
    void OnModifyTexture(std::shared_ptr<Texture>& texture, float) override;
    // One is drawn for each hit; while the list is empty, the tool's own texture stays.
    std::vector<std::shared_ptr<Texture>> textures;
    BOOST_DESCRIBE_CLASS(LxModifyTextureRandom, (LxModifier), (), (), (textures))
};

}  // namespace Smearcore
