#pragma once

#include "colouring/painting/LxCommon.h"

namespace Smearcore {

// A place in the world that paint goes through, shaped by a channel of its texture.
class LxMask : public Behaviour {
public:
    // The nearest one on these layers, or none.
    static Ref<LxMask> Find(Vector3 position, LayerMask layers);

    const std::shared_ptr<platform::Texture>& Texture() const { return texture; }
    void SetTexture(std::shared_ptr<platform::Texture> newTexture) { texture = std::move(newTexture); }
    LxChannel Channel() const { return channel; }
    void SetChannel(LxChannel newChannel) { channel = newChannel; }
    bool Invert() const { return invert; }
    void SetInvert(bool inverted) { invert = inverted; }
    Vector2 Stretch() const { return stretch; }
    void SetStretch(Vector2 newStretch) { stretch = newStretch; }

    // From the world to where the mask reaches from -0.5 to 0.5.
    virtual platform::Matrix Matrix() const { return Place().ToLocal(); }

    void OnEnable() override;
    void OnDisable() override;

private:
    std::shared_ptr<platform::Texture> texture;
    LxChannel channel = LxChannel::Red;
    bool invert = false;
    Vector2 stretch = {1, 1};

    BOOST_DESCRIBE_CLASS(LxMask, (Behaviour), (SetInvert), (), (texture, channel, invert, stretch))
};

}  // namespace Smearcore
