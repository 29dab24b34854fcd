/*
 * Copies particle templates into the scene, subject to a chance and a limit, and keeps a list of
 * what it made. TrySpawn is the way in for all spawners here; two of them then start the particle
 * and its sound through Begin, while the third follows an animator. A routine sweeps particles
 * that no longer exist out of the list, which is what makes room under the limit.
 */
#include "sticker_sandbox/props/ParticleSpawners.h"

#include <ranges>

#include "platform/runtime/Random.h"
#include "sticker_sandbox/stickers/Stage.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::ParticleSpawner)
PLATFORM_REGISTER(Fenn::Sandbox::Interactables::SpawnParticle)
PLATFORM_REGISTER(Fenn::Sandbox::Interactables::ParticleData)
PLATFORM_REGISTER(Fenn::Sandbox::Interactables::SpawnParticles)
PLATFORM_REGISTER(Fenn::Sandbox::Interactables::SpawnParticleOnAnimation)

namespace Fenn::Sandbox::Interactables {

void ParticleSpawner::OnEnable() {
    // Ends a sweep left from an earlier enabling, so that two never run side by side.
    StopRoutines();
    StartRoutine(ForgetGone());
}

Routine ParticleSpawner::ForgetGone() {
    while (true) {
        std::erase_if(particles, [](const auto& particle) { return !particle; });
        co_await Delay(1);
    }
}

Ref<ParticleSystem> ParticleSpawner::TrySpawn(const std::shared_ptr<Template>& original, float chance,
                                              Vector3 position, SceneObject* parent) {
    // With a chance of 0.25, a draw of 0.2 passes and one of 0.3 gives nothing.
    if (!original || The<Random>().Decimal() > chance) return {};
    // Counts list entries, gone ones included, until the next sweep: a place may open a little
    // after its particle has ended.
    if (particleLimit >= 1 && int(particles.size()) >= particleLimit) return {};
    SceneObject* const home = parent ? parent : Stickers::StageOf(*this);
    const auto made = The<World>().Copy(original->Root(), {.parent = home, .position = position});
    const Ref<ParticleSystem> particle = made->FindBelow<ParticleSystem>();
    if (particle)
        particles.push_back(particle);
    else
        Log::Error("Spawn failed: Instantiated particle is null.");
    return particle;
}

static void Begin(ParticleSystem& particle, const std::shared_ptr<AudioClip>& sound,
                  AudioManager::AudioManager& audioManager) {
    if (sound) audioManager.Play(sound, AudioManager::AudioManager::AudioType::SFX);
    particle.Play();
}

void SpawnParticle::Spawn() {
    if (const auto made = TrySpawn(particle, chance, Place().Position())) Begin(*made, sound, *audioManager);
}

void SpawnParticles::Spawn() {
    const Transform& shared = spawnPoint ? *spawnPoint : Place();
    for (const ParticleData& data : particlesToSpawn) {
        // An entry's own transform wins over the shared spawn point.
        const Transform& place = data.transform ? *data.transform : shared;
        const auto made = TrySpawn(data.particle, data.chance, place.Position());
        if (!made) return;
        Begin(*made, data.sound, *audioManager);
    }
}

void SpawnParticles::StopAll() {
    for (const auto& particle : std::views::reverse(particles))
        if (particle) particle->Object().Destroy();
    particles.clear();
}

void SpawnParticleOnAnimation::OnUpdate() {
    if (!animator) return;
    const bool isActive = IsAnimationActive();
    // Acts only when the state changes. The flag is set whether or not a particle came, so an
    // unlucky draw is not repeated before the animation has ended and begun again.
    if (std::exchange(hasSpawned, isActive) != isActive) isActive ? Spawn() : StopParticles();
}

bool SpawnParticleOnAnimation::IsAnimationActive() const {
    return animator->GetBool(animatorBool) || animator->CurrentState().name == AnimatorId(animatorTrigger);
}

void SpawnParticleOnAnimation::Spawn() {
    const Transform& place = particleSpawnPoint ? *particleSpawnPoint : Place();
    // Parented to the spawn point, so that the particle moves along with it.
    TrySpawn(particle, chance, place.Position(), &place.Object());
}

void SpawnParticleOnAnimation::StopParticles() {
    for (const auto& particle : particles)
        if (particle) particle->Stop();
    // Stopped ones leave the list at once and no longer count towards the limit.
    particles.clear();
}

}  // namespace Fenn::Sandbox::Interactables
