/*
 * Throws, moves and draws sprites that live for a limited time. Begin() subscribes Step() to the
 * animators' phase, and each step tests for hits, flies, emits and then looks whether all is over.
 * The state goes from playing to resting, by way of fading when Stop() is called: a fading system
 * throws nothing new but lets its particles live out. Particles are kept in world space, so they
 * do not move along with the object once thrown.
 */
#include "platform/drawing/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "platform/description/Register.h"
#include "platform/objects/Transform.h"
#include "platform/runtime/Random.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::ParticleSystem)

namespace platform {

constexpr size_t mostPossible = 16'000;  // at a time: the corners of their sprites are counted with 16 bits
constexpr float shortestRound = 0.01f;   // seconds

// Equal ends take no number from the generator, so a fixed value does not shift the random
// sequence for others.
float Range::Draw(Random& random) const { return low == high ? low : random.Decimal(low, high); }

void Form<Range>::Read(Range& value, Reader& reader) {
    if (reader.GetKind() == Reader::Kind::List) {
        float numbers[2] = {};
        ReadNumbers(numbers, 2, reader);
        value = {numbers[0], numbers[1]};
    } else {
        // A single number stands for a range without width: 3 is read as 3 to 3. Writing gives
        // both ends in either case.
        value.low = value.high = float(reader.Decimal());
    }
}

void Form<Range>::Write(const Range& value, Writer& writer) {
    platform::Write(Vector2{value.low, value.high}, writer);
}

void ParticleSystem::EnterService() {
    if (playsAtOnce) Begin();
}

void ParticleSystem::LeaveService() {
    stepping.End();
    particles.clear();
    state = State::Resting;
}

void ParticleSystem::Play() {
    for (const Ref<ParticleSystem>& system : AllBelow())
        if (system->IsInService()) system->Begin();
}

void ParticleSystem::Stop() {
    for (const Ref<ParticleSystem>& system : AllBelow())
        if (system->state == State::Playing) system->state = State::Fading;
}

void ParticleSystem::Begin() {
    // A playing or fading system is still subscribed, so only a resting one subscribes; the others
    // just start their time anew and keep their particles.
    if (state == State::Resting)
        stepping = The<Phases>().At(Phase::Animators).Add(this, &ParticleSystem::Step);
    state = State::Playing;
    time = 0;
    PrepareLooks();
}

void ParticleSystem::PrepareLooks() {
    for (size_t i = 0; i < looks.size(); ++i) {
        const float time = float(i) / float(looks.size() - 1);
        // Size and colour over life are sampled once into a table, so that drawing and bounds only
        // look them up. Without keys the size factor is 1.
        looks[i] = {sizeOverLife.keys.empty() ? 1 : sizeOverLife.At(time), ColourAt(colourOverLife, time)};
    }
}

void ParticleSystem::Step() {
    const float seconds = The<Clock>().Delta();
    // This comes before Fly(), because it tests the way that the particles are about to go; those
    // that meet something are gone before they move.
    if (hits) HitObstacles(seconds);
    Fly(seconds);
    if (state == State::Playing) Emit(seconds);
    if (state != State::Resting && IsOver()) Finish();  // who heard of a hit may have switched it off
}

void ParticleSystem::Emit(float seconds) {
    const float round = std::max(duration, shortestRound);
    const float from = time;
    time += seconds;
    EmitBetween(from, std::min(time, round));
    // A long frame may reach into further rounds. With a round of 1 second, a time of 0.9 and a
    // step of 0.3, it emits from 0.9 to 1 and then from 0 to 0.2. Without repeats the time runs on
    // past the round, and EmitBetween() finds nothing to do.
    while (repeats && time >= round) {
        time -= round;
        EmitBetween(0, std::min(time, round));
    }
}

void ParticleSystem::EmitBetween(float from, float to) {
    if (!isEmitting || from >= to) return;
    // The fraction is carried over, so that low rates are not lost to rounding. At 10 a second and
    // steps of 0.25, the first gives 2 and keeps 0.5, and the next gives 3.
    pending += rate * (to - from);
    int count = int(pending);
    pending -= float(count);
    for (const ParticleBurst& burst : bursts)
        if (burst.time >= from && burst.time < to) count += burst.count;
    const size_t room = std::min(size_t(std::max(most, 0)), mostPossible);
    // What finds no room is dropped, not kept for later.
    for (; count > 0 && particles.size() < room; --count) Throw();
}

void ParticleSystem::Throw() {
    Random& random = The<Random>();
    const Matrix& toWorld = Place().ToWorld();
    Vector2 start;
    if (shape == Shape::Circle) start = random.InUnitCircle() * area / 2;
    // The area is the full width, not the half: 4 gives places from -2 to 2 around the object.
    if (shape == Shape::Box) start = Vector2{random.Decimal(-0.5f, 0.5f), random.Decimal(-0.5f, 0.5f)} * area;
    const float towards = ToRadians(direction.Draw(random));
    const Vector2 velocity = Vector2{std::cos(towards), std::sin(towards)} * speed.Draw(random);
    // Speed, place and size take on the object's scale at this moment, the size by its first axis
    // alone. Ageing is the share of life used up in a second: a lifetime of 2 gives 0.5, and the
    // particle goes at age 1.
    particles.push_back({.place = toWorld.Point(start).XY(),
                         .velocity = toWorld.Direction(velocity).XY(),
                         .angle = angle.Draw(random),
                         .spin = spin.Draw(random),
                         .size = size.Draw(random) * toWorld.Column(0).XY().Length(),
                         .age = 0,
                         .ageing = 1 / std::max(0.001f, lifetime.Draw(random))});
}

void ParticleSystem::Fly(float seconds) {
    for (Particle& particle : particles) {
        particle.velocity.y -= gravity * seconds;
        particle.place += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
        particle.age += particle.ageing * seconds;
    }
    // Those left are younger than 1, which keeps the index into looks within the table.
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= 1; });
}

void ParticleSystem::HitObstacles(float seconds) {
    const ParticleObstacles& obstacles = The<ParticleObstacles>();
    std::vector<ParticleHit> met;
    std::erase_if(particles, [&](const Particle& particle) {
        const Vector2 next = particle.place + particle.velocity * seconds;
        std::optional<ParticleHit> found = obstacles.FirstBetween(particle.place, next, *hits);
        if (!found) return false;
        found->velocity = particle.velocity;
        met.push_back(*found);
        return true;
    });
    // Told only after the sweep, as a listener may switch the system off, and that clears the
    // particles.
    for (const ParticleHit& one : met) hit.Raise(one);
}

bool ParticleSystem::IsOver() const {
    const bool isEmpty = particles.empty();
    const bool throwsMore = state == State::Playing && (repeats || time < duration);
    if (!isEmpty || throwsMore) return false;
    // The systems below must rest as well, since the end of this one may remove or switch off the
    // object they hang on.
    return std::ranges::all_of(AllBelow(), [this](const Ref<ParticleSystem>& system) {
        return system.Get() == this || system->state == State::Resting;
    });
}

void ParticleSystem::Finish() {
    state = State::Resting;
    stepping.End();
    if (atEnd == AtEnd::Remove) Object().Destroy();
    if (atEnd == AtEnd::SwitchOff) Object().SetActive(false);
}

Box ParticleSystem::Bounds() const {
    if (particles.empty() || !sprite) return {Place().Position(), {}};
    // The farthest that any part of the sprite can be from the particle's place, however it is
    // turned.
    const float reach = sprite->Bounds().extents.Length() + sprite->Bounds().centre.Length();
    Box box = {particles.front().place, {}};
    for (const Particle& particle : particles) {
        const float radius =
            reach * particle.size * looks[size_t(particle.age * float(looks.size() - 1))].size;
        box = box.Around({particle.place, {radius, radius}});
    }
    return box;
}

void ParticleSystem::Draw(Painter& painter) {
    if (!sprite || particles.empty()) return;
    vertices.clear();
    corners.clear();
    for (const Particle& particle : particles) {
        const Look& look = looks[size_t(particle.age * float(looks.size() - 1))];
        const float turn = ToRadians(particle.angle), scale = particle.size * look.size;
        // These are the sprite's axes after turning and scaling. At 90 degrees and scale 2, right
        // is (0, 2) and up is (-2, 0), so the corner (1, 0) lands 2 above the particle.
        const Vector2 right = Vector2{std::cos(turn), std::sin(turn)} * scale, up = {-right.y, right.x};
        // The indices go in before this sprite's vertices, while the size of the list is still the
        // number of its first corner.
        for (const uint16_t corner : Sprite::triangles) corners.push_back(uint16_t(vertices.size() + corner));
        for (const auto& [place, uv] : sprite->Corners())
            vertices.push_back({particle.place + right * place.x + up * place.y, uv, look.colour});
    }
    Paint(painter, vertices, corners, {}, sprite->GetTexture().get());
}

}  // namespace platform
