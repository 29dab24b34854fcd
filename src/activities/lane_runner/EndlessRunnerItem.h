#pragma once

#include "platform/drawing/ParticleSystem.h"
#include "platform/motion/Sequence.h"
#include "platform/physics/Colliders.h"

namespace Fenn::EndlessRunner {

// Something to collect. Its id is the place of its template in the list of the item manager.
class EndlessRunnerItem : public Behaviour {
public:
    struct ItemAnimation {
        Vector3 collectEndPos;  // in the world
        Vector3 collectEndScale;
        float collectDuration = 0;  // seconds
        Ease collectEase = Ease::Unset;

        BOOST_DESCRIBE_CLASS(ItemAnimation, (),
                             (collectEndPos, collectEndScale, collectDuration, collectEase), (), ())
    };

    int ID() const { return id; }
    void Init(int newId) { id = newId; }

    void ResetForGameplay(Vector3 spawnPosition);

    // Until it has arrived, or was switched off on its way.
    Task<> PlayCollectionAnim();

    void OnWake() override;
    void OnDisable() override { sequence.Kill(); }

private:
    ItemAnimation itemAnimation;
    Ref<ParticleSystem> particleEffect;

    int id = 0;
    Ref<CircleCollider> circleCollider;
    Vector3 initialScale;
    Tween sequence;

    BOOST_DESCRIBE_CLASS(EndlessRunnerItem, (Behaviour), (), (), (itemAnimation, particleEffect))
};

}  // namespace Fenn::EndlessRunner
