#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "platform/scenes/Template.h"

// Small things to be seen: pulses, fades, and chance.

namespace Varrow::Tindle {

class RandomScaleAnim : public Behaviour {
public:
    void OnEnable() override { Detach(Play()); }

private:
    Task<> Play();

    float minStartScale = 0, maxStartScale = 0, minEndScale = 0, maxEndScale = 0;
    float minDuration = 0, maxDuration = 0, minDelay = 0, maxDelay = 0;  // seconds

    BOOST_DESCRIBE_CLASS(RandomScaleAnim, (Behaviour), (), (),
                         (minStartScale, maxStartScale, minEndScale, maxEndScale, minDuration, maxDuration,
                          minDelay, maxDelay))
};

class RandomSpinAnim : public Behaviour {
public:
    void OnEnable() override { Detach(Play()); }

private:
    Task<> Play();

    float minAmount = 0, maxAmount = 0;                                  // degrees
    float minDuration = 0, maxDuration = 0, minDelay = 0, maxDelay = 0;  // seconds

    BOOST_DESCRIBE_CLASS(RandomSpinAnim, (Behaviour), (), (),
                         (minAmount, maxAmount, minDuration, maxDuration, minDelay, maxDelay))
};

class RandomSprite : public Behaviour {
public:
    void OnEnable() override;

private:
    Ref<SpriteRenderer> spriteRenderer;
    std::vector<std::shared_ptr<Sprite>> sprites;

    BOOST_DESCRIBE_CLASS(RandomSprite, (Behaviour), (), (), (spriteRenderer, sprites))
};

// Some channels of a colour swing; the others stay as the data says.
class HighlightSineWave : public Behaviour {
public:
    enum class Channel { R = 0, G = 1, B = 2, A = 3, RG = 4, RB = 5, GB = 6 };
    BOOST_DESCRIBE_NESTED_ENUM(Channel, R, G, B, A, RG, RB, GB)

    void OnStart() override { spriteRenderer = Object().Find<SpriteRenderer>(); }
    void OnUpdate() override;
    void RevertChanges();

private:
    float frequency = 2, amplitude = 1, minValue = 0, maxValue = 0.9f;
    Channel channel = Channel::RG;
    Ref<SpriteRenderer> spriteRenderer;
    Colour originalColor = {1, 1, 1, 1};

    BOOST_DESCRIBE_CLASS(HighlightSineWave, (Behaviour), (RevertChanges), (),
                         (frequency, amplitude, minValue, maxValue, channel, originalColor))
};

// A sticker that was chosen: it grows, wiggles and throws a shadow.
class SimpleActivateEffect : public Behaviour {
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void MakeShadow();

    float scaleFactor = 1.1f;
    float scaleDuration = 0.3f;  // seconds
    float wiggleAmount = 7;      // degrees
    float wiggleSpeed = 50;
    Ref<SceneObject> shadowObj;

    BOOST_DESCRIBE_CLASS(SimpleActivateEffect, (Behaviour), (), (),
                         (scaleFactor, scaleDuration, wiggleAmount, wiggleSpeed))
};

class SimpleGlowEffect : public Behaviour {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    float frequency = 1, intensity = 0.5f, minIntensity = 0.2f;
    Ref<SpriteRenderer> spriteRenderer;
    Colour originalColor;

    BOOST_DESCRIBE_CLASS(SimpleGlowEffect, (Behaviour), (), (), (frequency, intensity, minIntensity))
};

class ColourFade : public Behaviour {
public:
    void Fade(float delay) { Detach(FadeAsync(delay)); }  // real seconds

private:
    Task<> FadeAsync(float delay);

    Colour endColour;
    Ref<SpriteRenderer> spriteRenderer;
    float duration = 0;

    BOOST_DESCRIBE_CLASS(ColourFade, (Behaviour), (Fade), (), (endColour, spriteRenderer, duration))
};

class ColourFadeOnEnable : public Behaviour {
public:
    void OnEnable() override { Detach(Fade()); }

private:
    Task<> Fade();

    Colour startColour, endColour;
    Ref<SpriteRenderer> spriteRenderer;
    float delay = 0, duration = 0;

    BOOST_DESCRIBE_CLASS(ColourFadeOnEnable, (Behaviour), (), (),
                         (startColour, endColour, spriteRenderer, delay, duration))
};

class SortingOrderSetter : public Behaviour {
public:
    void ApplySortingOrder() { Object().Find<SpriteRenderer>()->SetSortingOrder(sortingOrder); }

private:
    int sortingOrder = 0;
    BOOST_DESCRIBE_CLASS(SortingOrderSetter, (Behaviour), (ApplySortingOrder), (), (sortingOrder))
};

class SceneObjectSpawner : public Behaviour {
public:
    void Spawn();  // one of them, here

private:
    std::vector<std::shared_ptr<Template>> objects;
    BOOST_DESCRIBE_CLASS(SceneObjectSpawner, (Behaviour), (Spawn), (), (objects))
};

// Moves the picture within its frame, by the clock.
class UVScroll : public Behaviour {
public:
    void OnStart() override { rend = Object().Find<SpriteRenderer>(); }
    void OnUpdate() override;

private:
    float scrollSpeedU = 0.1f, scrollSpeedV = 0.1f;  // pictures a second
    Ref<SpriteRenderer> rend;

    BOOST_DESCRIBE_CLASS(UVScroll, (Behaviour), (), (), (scrollSpeedU, scrollSpeedV))
};

// A shake of a rotation, as a part of another component.
struct Shaker {
    float shakeDuration = 0.5f;  // seconds
    float shakeStrength = 8;     // degrees
    int shakeVibration = 10;
    Ref<Transform> target;
    Vector3 axis;

    Vector3 ShakeAxisStrength() const { return axis * shakeStrength; }
    Task<> Shake(CancellationToken token) const;

    BOOST_DESCRIBE_CLASS(Shaker, (), (shakeDuration, shakeStrength, shakeVibration, target, axis), (), ())
};

}  // namespace Varrow::Tindle
