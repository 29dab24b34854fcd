#include "activities/scene_kit/Effects.h"

#include "platform/motion/Tween.h"

PLATFORM_REGISTER(Varrow::Tindle::RandomScaleAnim)
PLATFORM_REGISTER(Varrow::Tindle::RandomSpinAnim)
PLATFORM_REGISTER(Varrow::Tindle::RandomSprite)
PLATFORM_REGISTER(Varrow::Tindle::HighlightSineWave)
PLATFORM_REGISTER(Varrow::Tindle::SimpleActivateEffect)
PLATFORM_REGISTER(Varrow::Tindle::SimpleGlowEffect)
PLATFORM_REGISTER(Varrow::Tindle::ColourFade)
PLATFORM_REGISTER(Varrow::Tindle::ColourFadeOnEnable)
PLATFORM_REGISTER(Varrow::Tindle::SortingOrderSetter)
PLATFORM_REGISTER(Varrow::Tindle::SceneObjectSpawner)
PLATFORM_REGISTER(Varrow::Tindle::UVScroll)

namespace Varrow::Tindle {

static float Draw(float low, float high) { return The<Random>().Decimal(low, high); }

// By the clock on the wall, in whole milliseconds.
static Delay Wait(float seconds, CancellationToken token) {
    return Delay(RoundHalfToEven(seconds * 1000) / 1000, std::move(token), TimeKind::Real);
}

Task<> RandomScaleAnim::Play() {
    const float start = Draw(minStartScale, maxStartScale);
    Place().SetLocalScale({start, start, start});
    co_await Wait(Draw(minDelay, maxDelay), Lifetime());
    const float seconds = Draw(minDuration, maxDuration);
    const float end = Draw(minEndScale, maxEndScale);
    ScaleTo(Place(), {end, end, end}, {.seconds = seconds, .ease = Ease::OutSine});
}

Task<> RandomSpinAnim::Play() {
    co_await Wait(Draw(minDelay, maxDelay), Lifetime());
    const float seconds = Draw(minDuration, maxDuration);
    TurnTo(Place(), {0, 0, Draw(minAmount, maxAmount)}, {.seconds = seconds, .ease = Ease::OutSine});
}

void RandomSprite::OnEnable() {
    if (!sprites.empty()) spriteRenderer->SetSprite(sprites[The<Random>().Whole(0, int(sprites.size()))]);
}

void HighlightSineWave::OnUpdate() {
    const float wave = float(std::abs(std::sin(The<Clock>().Now() * frequency)));
    const float value = Lerp(minValue, maxValue, (1 + amplitude * wave) / 2);
    const auto changes = [this](std::initializer_list<Channel> channels) {
        return std::ranges::find(channels, channel) != channels.end();
    };
    Colour colour = originalColor;
    if (changes({Channel::R, Channel::RG, Channel::RB})) colour.r = value;
    if (changes({Channel::G, Channel::RG, Channel::GB})) colour.g = value;
    if (changes({Channel::B, Channel::RB, Channel::GB})) colour.b = value;
    if (changes({Channel::A})) colour.a = value;
    spriteRenderer->SetColour(colour);
}

void HighlightSineWave::RevertChanges() {
    if (!spriteRenderer) spriteRenderer = Object().Find<SpriteRenderer>();
    spriteRenderer->SetColour(originalColor);
}

void SimpleActivateEffect::OnEnable() {
    if (!shadowObj) MakeShadow();
    shadowObj->SetActive(true);
    ScaleTo(Place(), Place().LocalScale() * scaleFactor, {.seconds = scaleDuration});
}

void SimpleActivateEffect::OnDisable() {
    if (shadowObj) shadowObj->SetActive(false);
    ScaleTo(Place(), Place().LocalScale(), {.seconds = scaleDuration});
}

void SimpleActivateEffect::OnUpdate() {
    const double angle = The<Clock>().Now() * wiggleSpeed;
    Place().SetEulerAngles({0, 0, wiggleAmount * float(std::sin(angle) * std::cos(angle / 2))});
}

void SimpleActivateEffect::MakeShadow() {
    const Ref<SpriteRenderer> own = Object().Find<SpriteRenderer>();
    shadowObj = The<World>().Make("Shadow", {.parent = &Object()});
    shadowObj->Place().SetLocalPosition({1, 0.27f, 0});
    const Ref<SpriteRenderer> shadow = shadowObj->AddComponent<SpriteRenderer>();
    shadow->SetSprite(own->GetSprite());
    shadow->SetMaterial(own->GetMaterial());
    shadow->SetColour({0, 0, 0, 0.3f});
    shadow->SetSortingLayer(own->SortingLayer());
    shadow->SetSortingOrder(own->SortingOrder() - 1);
}

void SimpleGlowEffect::OnStart() {
    spriteRenderer = Object().Find<SpriteRenderer>();
    originalColor = spriteRenderer->GetColour();
}

void SimpleGlowEffect::OnUpdate() {
    const float wave = float(std::sin(The<Clock>().Now() * frequency));
    const float light = std::clamp(1 + intensity * wave, 1 + minIntensity, 2.0f);
    const Colour& from = originalColor;
    spriteRenderer->SetColour({from.r * light, from.g * light, from.b * light, from.a * light});
}

Task<> ColourFade::FadeAsync(float delay) {
    co_await Wait(delay, Lifetime());
    ColourTo(*spriteRenderer, endColour, {.seconds = duration});
}

Task<> ColourFadeOnEnable::Fade() {
    spriteRenderer->SetColour(startColour);
    co_await Wait(delay, Lifetime());
    ColourTo(*spriteRenderer, endColour, {.seconds = duration});
}

void SceneObjectSpawner::Spawn() {
    if (objects.empty()) return;
    const auto& kind = objects[The<Random>().Whole(0, int(objects.size()))];
    const Ref<SceneObject> object = The<World>().Copy(kind->Root(), {.parent = &Object()});
    object->Place().SetLocalPosition({});
}

void UVScroll::OnUpdate() {
    const float time = float(The<Clock>().Now());
    rend->SetTextureOffset({time * scrollSpeedU, time * scrollSpeedV});
}

Task<> Shaker::Shake(CancellationToken token) const {
    const Shaking shaking = {
        .strength = ShakeAxisStrength(), .vibrato = shakeVibration, .randomness = 1, .isHarmonic = true};
    return ShakeRotation(*target, shaking, {.seconds = shakeDuration}).Ended(std::move(token));
}

}  // namespace Varrow::Tindle
