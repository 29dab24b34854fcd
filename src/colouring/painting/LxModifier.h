#pragma once

#include "colouring/painting/Stroke.h"
#include "platform/base/Gradient.h"
#include "platform/graphics/Texture.h"

namespace Smearcore {

// Changes a tool's settings for one hit: by chance, or by how firmly the finger presses.
class LxModifier {
public:
    virtual ~LxModifier() = default;

    // How a new value meets the one that is there.
    enum class BlendType { Replace, Multiply, Increment };
    BOOST_DESCRIBE_NESTED_ENUM(BlendType, Replace, Multiply, Increment)

    bool preview = true;  // whether previews are changed, too
    bool unique = true;   // whether each tool that hears of the hit gets another chance

protected:
    friend class LxModifierList;
    virtual void OnModifyAngle(float&, float) {}
    virtual void OnModifyColor(Colour&, float) {}
    virtual void OnModifyHardness(float&, float) {}
    virtual void OnModifyOpacity(float&, float) {}
    virtual void OnModifyRadius(float&, float) {}
    virtual void OnModifyScale(Vector3&, float) {}
    virtual void OnModifyTexture(std::shared_ptr<Texture>&, float) {}
    virtual void OnModifyPosition(Vector3&, float) {}

private:
    BOOST_DESCRIBE_CLASS(LxModifier, (), (preview, unique), (), ())
};

class LxModifierList {
public:
    size_t Count() const { return modifiers.size(); }
    void Add(std::shared_ptr<LxModifier> modifier) { modifiers.push_back(std::move(modifier)); }

    void ModifyAngle(float& angle, const Stroke& stroke) const;
    void ModifyColor(Colour& color, const Stroke& stroke) const;
    void ModifyHardness(float& hardness, const Stroke& stroke) const;
    void ModifyOpacity(float& opacity, const Stroke& stroke) const;
    void ModifyRadius(float& radius, const Stroke& stroke) const;
    void ModifyScale(Vector3& scale, const Stroke& stroke) const;
    void ModifyTexture(std::shared_ptr<Texture>& texture, const Stroke& stroke) const;
    void ModifyPosition(Vector3& position, const Stroke& stroke) const;

private:
    template <class T>
    void Modify(void (LxModifier::*change)(T&, float), T& value, const Stroke& stroke) const;

    std::vector<std::shared_ptr<LxModifier>> modifiers;

    BOOST_DESCRIBE_CLASS(LxModifierList, (), (), (), (modifiers))
};

}  // namespace Smearcore
