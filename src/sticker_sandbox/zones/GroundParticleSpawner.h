#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Stickers {

// A stretch of ground that splashes or dusts where a sticker comes to rest. Of several under one foot only
// the frontmost does.
class GroundParticleSpawner : public Zones::SandboxZone {
public:
    void OnWake() override;

protected:
    void ProcessStickerEnter(Collider& other) override;
    void ProcessStickerExit(Collider& other) override;
    void ActivateOnSticker() override;

private:
    Routine ActivateAtFrameEnd();
    void CreateParticle();
    bool IsFrontmostAt(Vector2 foot) const;
    Routine PreventReset();

    Ref<SortingGroup> sortingGroup;  // none: in front of all others
    std::shared_ptr<Template> particleTemplate;
    bool isRearMostGround = false;
    LayerMask layerMask;             // of all such ground
    float preventResetTime = 0.25f;  // seconds
    SceneEvent<> onParticleSpawn;
    bool preventReset = false;

    BOOST_DESCRIBE_CLASS(GroundParticleSpawner, (Zones::SandboxZone), (), (),
                         (sortingGroup, particleTemplate, isRearMostGround, layerMask, preventResetTime,
                          onParticleSpawn))
};

}  // namespace Fenn::Sandbox::Stickers
