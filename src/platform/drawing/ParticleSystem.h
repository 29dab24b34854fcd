#pragma once

#include <array>
#include <optional>
#include <vector>

#include "platform/base/Gradient.h"
#include "platform/base/Maths.h"
#include "platform/base/Signal.h"
#include "platform/description/Forms.h"
#include "platform/drawing/ParticleHits.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Sprite.h"
#include "platform/graphics/Vertex.h"

namespace platform {

class Random;

// A value drawn anew for each particle; in data [1, 2], or 1 when it is always the same.
struct Range {
    float low = 0;
    float high = 0;

    float Draw(Random& random) const;
};

template <>
struct Form<Range> {
    static void Read(Range& value, Reader& reader);
    static void Write(const Range& value, Writer& writer);
};

struct ParticleBurst {
    float time = 0;  // seconds from the start of each round
    int count = 10;

    BOOST_DESCRIBE_CLASS(ParticleBurst, (), (time, count), (), ())
};

// Sparks, bubbles, confetti: many small sprites that are thrown out and live for a moment. Where they start
// and how large they are follows the object; once on their way they fly through the world by themselves.
class ParticleSystem : public Renderer {
public:
    enum class Shape { Point, Circle, Box };
    BOOST_DESCRIBE_NESTED_ENUM(Shape, Point, Circle, Box)

    // What becomes of the object when the last particle has gone.
    enum class AtEnd { Remove, SwitchOff, Stay };
    BOOST_DESCRIBE_NESTED_ENUM(AtEnd, Remove, SwitchOff, Stay)

    // From the start, with all systems below it.
    void Play();

    // Nothing more is thrown out; what flies lives on to its end.
    void Stop();
    bool IsPlaying() const { return state == State::Playing; }

    // Whether it throws anything out while it plays.
    bool IsEmitting() const { return isEmitting; }
    void SetEmitting(bool emitting) { isEmitting = emitting; }

    size_t Count() const { return particles.size(); }

    // With `hits` set: where particles meet colliders on these layers. They end there.
    Listeners<const ParticleHit&> Hit() { return Listeners(hit); }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    enum class State { Resting, Playing, Fading };

    struct Particle {
        Vector2 place;
        Vector2 velocity;
        float angle;  // degrees
        float spin;
        float size;
        float age;     // 0 to 1 of its life
        float ageing;  // of that, a second
    };

    void Begin();
    void PrepareLooks();
    void Step();
    void Emit(float seconds);
    void EmitBetween(float from, float to);
    void Throw();
    void Fly(float seconds);
    void HitObstacles(float seconds);
    bool IsOver() const;
    void Finish();
    std::vector<Ref<ParticleSystem>> AllBelow() const { return Object().FindAllBelow<ParticleSystem>(); }

    std::shared_ptr<Sprite> sprite;
    float duration = 1;  // seconds of a round
    bool repeats = false;
    bool playsAtOnce = true;  // whenever it is switched on
    AtEnd atEnd = AtEnd::Remove;

    std::vector<ParticleBurst> bursts;
    float rate = 0;   // particles a second
    int most = 1000;  // at a time
    Shape shape = Shape::Point;
    Vector2 area = {1, 1};       // width and height of the shape, in units
    Range direction = {0, 360};  // degrees, from the right to the left about

    Range lifetime = {1, 1};  // seconds
    Range speed = {1, 1};     // units a second
    float gravity = 0;        // units a second, each second, downwards
    Range angle;              // degrees at the start
    Range spin;               // degrees a second
    Range size = {1, 1};      // times the sprite's own
    Curve sizeOverLife;       // times that, from 0 to 1; always 1 when empty
    std::vector<ColourKey> colourOverLife;
    std::optional<LayerMask> hits;

    State state = State::Resting;
    bool isEmitting = true;
    float time = 0;     // in the present round
    float pending = 0;  // parts of a particle that the rate has not made whole yet
    std::vector<Particle> particles;
    Signal<const ParticleHit&> hit;
    Subscription stepping;

    // How a particle looks over its life, in even steps.
    struct Look {
        float size;
        Colour colour;
    };
    std::array<Look, 65> looks;

    // Kept from frame to frame for their memory.
    std::vector<Vertex> vertices;
    std::vector<uint16_t> corners;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer), (Play, Stop, SetEmitting), (),
                         (sprite, duration, repeats, playsAtOnce, atEnd, bursts, rate, most, shape, area,
                          direction, lifetime, speed, gravity, angle, spin, size, sizeOverLife,
                          colourOverLife, hits, isEmitting))
};

}  // namespace platform
