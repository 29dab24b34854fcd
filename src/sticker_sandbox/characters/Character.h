#pragma once

#include "sticker_sandbox/characters/CharacterAnimations.h"
#include "sticker_sandbox/managers/StickerManager.h"
#include "sticker_sandbox/zones/InteractsWithSticker.h"

namespace Fenn::Sandbox::Characters {

using Stickers::Sticker;
using Stickers::StickerData;

// A sticker that takes others into its hand, one at a time: what the child lets go near its middle glides
// there. It takes it as soon as the finger lifts, before any zone has its turn.
//
// Carried away, it drops what it holds, unless it is immovable. Some stickers name a clip of this character's
// own: it plays that in place of showing them, stands still, and a drag on it pulls the sticker out again.
class Character : public Stickers::InteractsWithSticker {
public:
    void OnWake() override;
    void OnEnable() override;

protected:
    void OnStickerInteracted(Sticker& sticker) override;
    bool CheckInteractable() const override;

private:
    using SwipeInput = Input::Gestures::SwipeInput;
    void OnReleased(const SwipeInput& swipe);
    void OnStickerDespawned(Sticker& sticker);
    void OnInteractedDragged(Sticker& sticker);
    void OnHeldDragged(Sticker& sticker, Vector2 inputPoint);
    void CharacterDragStarted(Sticker& sticker, Vector2 swipePoint);

    std::shared_ptr<AnimationClip> TryGetAnimation(const StickerData& held) const;  // none without its own
    void StopFollowing();
    void SetOutOfRange();
    void Take(Sticker& sticker);
    void SnappedToHand();
    void ShowByClip(std::shared_ptr<AnimationClip> clip);
    Routine DeactivateVisualNextFrame(Ref<Sticker> sticker);
    void HoldNothing();
    Routine UnblockDragNextFrame();

    Ref<Transform> handAttachPoint;
    int heldSortingOrder = 0;
    float heldDistance = 3.5f;  // from the middle of its collider to the sticker's place
    bool drawDebug = false;     // nothing is drawn
    Service<Input::InputReader> inputReader;
    OptionalService<Stickers::Managers::StickerManager> stickerManager;

    Ref<CharacterAnimations> characterAnimations;
    Ref<Sticker> characterSticker;
    bool stickerInRange = false;
    Ref<Sticker> heldSticker;  // also while it is on its way
    bool playsClip = false;    // in place of the held sticker, and stands still
    Subscription following;    // of the sticker in the child's hand
    Subscription watchingHeld;

    BOOST_DESCRIBE_CLASS(Character, (InteractsWithSticker), (), (),
                         (handAttachPoint, heldSortingOrder, heldDistance, drawDebug, inputReader,
                          stickerManager))
};

}  // namespace Fenn::Sandbox::Characters
