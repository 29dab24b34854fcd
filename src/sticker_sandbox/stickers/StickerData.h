#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/loading/AssetLink.h"
#include "platform/scenes/Template.h"
#include "presentation/audio_manager/MusicEventManager.h"

namespace Fenn::Sandbox::Stickers {
class StickerData;
}

namespace Fenn::Sandbox {

// What a certain kind of sticker plays somewhere.
class StickerAnimationReference {
public:
    const AssetLink<Stickers::StickerData>& StickerData() const { return stickerData; }
    const std::shared_ptr<platform::AnimationClip>& AnimationClip() const { return animationClip; }

private:
    AssetLink<Stickers::StickerData> stickerData;
    std::shared_ptr<platform::AnimationClip> animationClip;

    BOOST_DESCRIBE_CLASS(StickerAnimationReference, (), (), (), (stickerData, animationClip))
};

}  // namespace Fenn::Sandbox

namespace Fenn::Sandbox::Stickers {

// How a character holds a sticker.
enum class StickerHoldState { Down = -1, Middle = 0, Up = 1 };
BOOST_DESCRIBE_ENUM(StickerHoldState, Down, Middle, Up)

// A kind of sticker:
//
//     { "$type": "StickerData", "visual": "hay", "templateObject": "Hay", "audioClip": "audio/sounds/plop",
//       "stacksWith": ["hay"] }
class StickerData : public DataAsset {
public:
    const std::shared_ptr<Sprite>& Visual() const { return visual; }
    const std::shared_ptr<Template>& TemplateObject() const { return templateObject; }
    bool OverrideColliderShape() const { return overrideColliderShape; }
    bool IgnoreStickerLimits() const { return ignoreStickerLimits; }
    Vector2 RawSize() const { return size; }
    Vector2 Size() const;  // mirrored now and then, if it may be
    bool DisablePerspectiveScale() const { return disablePerspectiveScale; }
    float PerspectiveScaleOverride() const { return perspectiveScaleOverride; }
    const std::vector<AssetLink<StickerData>>& StacksWith() const { return stacksWith; }
    bool CanStandOn(const StickerData* other) const;
    const std::shared_ptr<Template>& PlacedParticle() const { return placedParticle; }
    const std::shared_ptr<Template>& CanHoldParticle() const { return canHoldParticle; }
    const std::shared_ptr<Template>& PickedUpParticle() const { return pickedUpParticle; }
    Vector3 PickedUpParticleOffset() const { return pickedUpParticleOffset; }
    Vector2 PickedUpParticleSize() const { return pickedUpParticleSize; }
    const std::shared_ptr<platform::AudioClip>& AudioClip() const { return audioClip; }
    const std::shared_ptr<platform::AudioClip>& TapAudioClip() const { return tapAudioClip; }
    const std::shared_ptr<platform::AudioClip>& DragAudioClip() const { return dragAudioClip; }
    const std::vector<AudioEvents::MusicEventHandler>& MusicEvents() const { return musicEvents; }
    const std::vector<StickerAnimationReference>& CharacterAnimations() const { return characterAnimations; }
    StickerHoldState HoldState() const { return holdState; }

    void OnLoad() override { perspectiveScaleOverride = std::max(perspectiveScaleOverride, 0.0f); }

private:
    std::shared_ptr<Sprite> visual;            // in the tray, and of stickers without an object of their own
    std::shared_ptr<Template> templateObject;  // what it looks like, with animator and collider
    bool overrideColliderShape = false;        // keeps the collider as it is, whatever the sprite
    bool ignoreStickerLimits = false;          // never sent home to make room for others
    Vector2 size = {1, 1};
    bool randomizeDirection = false;
    bool disablePerspectiveScale = false;
    float perspectiveScaleOverride = 0;  // its size at the front of the floor; 0 for that of all others
    std::vector<AssetLink<StickerData>> stacksWith;  // the kinds that it may be put on
    std::shared_ptr<Template> placedParticle;
    std::shared_ptr<Template> canHoldParticle;
    std::shared_ptr<Template> pickedUpParticle;
    Vector3 pickedUpParticleOffset;
    Vector2 pickedUpParticleSize = {1, 1};
    std::shared_ptr<platform::AudioClip> audioClip;      // when it is put down
    std::shared_ptr<platform::AudioClip> tapAudioClip;   // when it is touched
    std::shared_ptr<platform::AudioClip> dragAudioClip;  // again and again, while it is moved
    std::vector<AudioEvents::MusicEventHandler> musicEvents;
    std::vector<StickerAnimationReference> characterAnimations;  // by the kind of the character that holds it
    StickerHoldState holdState = StickerHoldState::Middle;

    BOOST_DESCRIBE_CLASS(StickerData, (DataAsset), (), (),
                         (visual, templateObject, overrideColliderShape, ignoreStickerLimits, size,
                          randomizeDirection, disablePerspectiveScale, perspectiveScaleOverride, stacksWith,
                          placedParticle, canHoldParticle, pickedUpParticle, pickedUpParticleOffset,
                          pickedUpParticleSize, audioClip, tapAudioClip, dragAudioClip, musicEvents,
                          characterAnimations, holdState))
};

using StickerKinds = std::vector<std::shared_ptr<StickerData>>;

}  // namespace Fenn::Sandbox::Stickers
