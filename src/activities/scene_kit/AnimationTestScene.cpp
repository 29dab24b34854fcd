/*
 * Steps through the characters of a scene and their clips by key, and shows the name of the clip
 * that plays. At each update AnimationManager handles the keys first, then asks the current
 * animator what it plays and raises newAnimation, from which AnimationTestSceneUI fills its label.
 * The music keys work separately.
 */
#include "activities/scene_kit/AnimationTestScene.h"

#include "platform/pointer/Keys.h"

PLATFORM_REGISTER(Varrow::Tindle::AnimationManager)
PLATFORM_REGISTER(Varrow::Tindle::AnimationTestSceneMusicManager)
PLATFORM_REGISTER(Varrow::Tindle::AnimationTestSceneUI)

namespace Varrow::Tindle {

// True only for the press itself, so holding a key moves one step.
static bool IsPressed(std::string_view key) { return The<Keys>().Get(key).WentDown(); }

// Collected before OnStart switches off all but one character.
void AnimationManager::OnWake() { animators = The<World>().FindAll<Animator>(); }

void AnimationManager::OnStart() {
    if (animators.empty())
        return Log::Warning("There is nobody to animate: add a character with an animator to the scene.");
    SetCurrentCharacterActive();
}

void AnimationManager::OnUpdate() {
    if (animators.empty()) return;
    if (IsPressed("Right")) SwitchCharacter(1);
    if (IsPressed("Left")) SwitchCharacter(-1);
    CheckForSwitchAnimation();
    CheckForAnimationChange();
}

void AnimationManager::SetCurrentCharacterActive() {
    const auto& controller = animators[currentCharacterIndex]->Controller();
    // An animator without a controller gets an empty list, which SwitchAnimation then leaves
    // alone.
    animationClips = controller ? controller->Clips() : std::vector<std::shared_ptr<AnimationClip>>();
    // The old index could lie beyond the end of the new character's list.
    currentClipIndex = 0;
    for (const Ref<Animator>& other : animators)
        other->Object().SetActive(other == animators[currentCharacterIndex]);
}

void AnimationManager::SwitchCharacter(int direction) {
    const int count = int(animators.size());
    // Adding count keeps the sum from going negative: of three characters, left from 0 gives (0 -
    // 1 + 3) % 3 = 2, and right from 2 gives 0.
    currentCharacterIndex = (currentCharacterIndex + direction + count) % count;
    SetCurrentCharacterActive();
    TriggerAnimationChangeEvent();
}

void AnimationManager::CheckForSwitchAnimation() {
    if (IsPressed("Down"))
        SwitchAnimation(1);
    else if (IsPressed("Up"))
        SwitchAnimation(-1);
}

void AnimationManager::SwitchAnimation(int direction) {
    const int count = int(animationClips.size());
    // Without clips the remainder below would divide by zero.
    if (count == 0) return;
    currentClipIndex = (currentClipIndex + direction + count) % count;
    animators[currentCharacterIndex]->Play(animationClips[currentClipIndex]->Name());
}

void AnimationManager::CheckForAnimationChange() {
    const auto clips = animators[currentCharacterIndex]->CurrentClips();
    // When the animator reports no clip, the last known name stays.
    if (!clips.empty()) currentAnimationName = clips.front()->Name();
    // Raised at each update, changed or not, so a listener that subscribes late still gets the
    // name.
    TriggerAnimationChangeEvent();
}

void AnimationManager::TriggerAnimationChangeEvent() {
    if (!currentAnimationName.empty()) newAnimation.Raise(currentAnimationName);
}

void AnimationTestSceneMusicManager::OnUpdate() {
    if (IsPressed("M")) audioSource->SetMuted(!audioSource->IsMuted());
    if (!IsPressed("R")) return;
    audioSource->Stop();
    audioSource->Play();
}

void AnimationTestSceneUI::OnStart() {
    const Ref<AnimationManager> manager = The<World>().Find<AnimationManager>();
    if (!manager) return Log::Warning("AnimationManager not found in the scene.");
    Hear(manager->OnNewAnimation(), &AnimationTestSceneUI::UpdateAnimationText);
}

void AnimationTestSceneUI::UpdateAnimationText(const std::string& animationName) {
    // The label is optional; without one the name is dropped.
    if (currentAnimation) currentAnimation->SetText(animationName);
}

}  // namespace Varrow::Tindle
