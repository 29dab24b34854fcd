#pragma once

#include "presentation/input/InputReader.h"
#include "sticker_sandbox/managers/StickerManager.h"

namespace Fenn::Sandbox {

using Stickers::Sticker;
using Stickers::Managers::StickerManager;

// Brings a sticker into the scene whenever somebody says so, or only at some of the times.
class SpawnSticker : public Behaviour {
public:
    virtual void Spawn();

protected:
    Service<StickerManager> stickerManager;
    Ref<Sticker> spawnedSticker;  // the last one, or none when all of its kind were out
    int maxStickerNumber = 0;     // 0: any
    int spawnedCount = 0;
    int spawnGapCount = 0;
    int buttonPressCount = 0;
    int stickerIndex = 0;

private:
    bool IsDue();

    Stickers::StickerKinds sticker;
    Ref<Transform> spawnPoint;  // none: its own place
    bool activateOnOddPress = false;
    bool activateOnEvenPress = false;
    int gapBetweenSpawns = 0;  // times left out between two
    bool ignoreFirstActivation = false;
    bool updateSortingOrder = true;
    int sortingOrder = 0;
    bool dropOnSpawn = true;
    bool chooseRandom = true;

    BOOST_DESCRIBE_CLASS(SpawnSticker, (Behaviour), (Spawn), (stickerManager, maxStickerNumber),
                         (sticker, spawnPoint, activateOnOddPress, activateOnEvenPress, gapBetweenSpawns,
                          ignoreFirstActivation, updateSortingOrder, sortingOrder, dropOnSpawn, chooseRandom))
};

class ResettableSpawnSticker : public SpawnSticker {
public:
    void Reset() { spawnedCount = spawnGapCount = buttonPressCount = stickerIndex = 0; }

private:
    BOOST_DESCRIBE_CLASS(ResettableSpawnSticker, (SpawnSticker), (Reset), (), ())
};

// Has one sticker look out, in place of the last one, until the child takes it.
class BarnStickerSpawner : public SpawnSticker {
public:
    void Spawn() override;
    void StickerReturned(Ref<Sticker> sticker);

    void OnEnable() override;

private:
    void TakeBack();
    void OnStickerDragged(Sticker& sticker, Vector2);

    bool parentOnSpawn = false;
    Subscription dragStart;

    BOOST_DESCRIBE_CLASS(BarnStickerSpawner, (SpawnSticker), (StickerReturned), (), (parentOnSpawn))
};

// Makes a sticker under the finger that touches its collider, an apple in a tree, unless one lies there.
class SpawnDraggableSticker : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;

private:
    void OnPressed(const Input::Gestures::SwipeInput& swipe);

    Stickers::StickerKinds sticker;
    Service<StickerManager> stickerManager;
    Service<Stickers::Managers::StickerInput> stickerInput;
    Service<Input::InputReader> inputReader;
    Ref<platform::Camera> engineCamera;
    Ref<Collider> interactiveCollider;

    BOOST_DESCRIBE_CLASS(SpawnDraggableSticker, (Behaviour), (), (),
                         (sticker, stickerManager, stickerInput, inputReader))
};

}  // namespace Fenn::Sandbox
