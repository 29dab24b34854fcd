#pragma once

#include "platform/drawing/ParticleSystem.h"
#include "platform/motion/Animator.h"
#include "platform/scenes/Template.h"
#include "presentation/audio_manager/AudioManager.h"

namespace Fenn::Sandbox::Interactables {

// Throws out particles: now and then, and never more than so many at a time.
class ParticleSpawner : public Behaviour {
public:
    void OnEnable() override;

protected:
    // Without a parent it belongs to nobody on the stage. None when the dice or the limit are against it.
    Ref<ParticleSystem> TrySpawn(const std::shared_ptr<Template>& original, float chance, Vector3 position,
                                 SceneObject* parent = nullptr);

    std::vector<Ref<ParticleSystem>> particles;

private:
    Routine ForgetGone();

    int particleLimit = 0;  // 0: any

    BOOST_DESCRIBE_CLASS(ParticleSpawner, (Behaviour), (), (), (particleLimit))
};

class SpawnParticle : public ParticleSpawner {
public:
    void Spawn();

private:
    std::shared_ptr<Template> particle;
    std::shared_ptr<AudioClip> sound;
    float chance = 0;  // 0 to 1
    Service<AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(SpawnParticle, (ParticleSpawner), (Spawn), (),
                         (particle, sound, chance, audioManager))
};

struct ParticleData {
    std::shared_ptr<Template> particle;
    std::shared_ptr<AudioClip> sound;
    Ref<Transform> transform;  // none: where all others start
    float chance = 0;          // 0 to 1

    BOOST_DESCRIBE_CLASS(ParticleData, (), (particle, sound, transform, chance), (), ())
};

// Several at once, which end with it. The first one that fails to come keeps back all behind it.
class SpawnParticles : public ParticleSpawner {
public:
    void Spawn();
    void StopAll();

    void OnDestroy() override { StopAll(); }

private:
    Ref<Transform> spawnPoint;  // none: its own place
    std::vector<ParticleData> particlesToSpawn;
    Service<AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(SpawnParticles, (ParticleSpawner), (Spawn, StopAll), (),
                         (spawnPoint, particlesToSpawn, audioManager))
};

// Particles for as long as an animator has a bool set, or is in a certain state.
class SpawnParticleOnAnimation : public ParticleSpawner {
public:
    void Spawn();
    void StopParticles();

    void OnUpdate() override;

private:
    bool IsAnimationActive() const;

    std::shared_ptr<Template> particle;
    float chance = 0;  // 0 to 1
    Ref<Animator> animator;
    Ref<Transform> particleSpawnPoint;  // none: its own place
    std::string animatorBool;
    std::string animatorTrigger;  // the name of the state
    bool hasSpawned = false;

    BOOST_DESCRIBE_CLASS(SpawnParticleOnAnimation, (ParticleSpawner), (Spawn, StopParticles), (),
                         (particle, chance, animator, particleSpawnPoint, animatorBool, animatorTrigger))
};

}  // namespace Fenn::Sandbox::Interactables
