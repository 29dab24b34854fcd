#pragma once

#include "presentation/audio_manager/LocalisedSoundPlayer.h"
#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Zones {

// A sticker that is let go there goes home.
class DespawnStickerZone : public SandboxZone {
public:
    void OnWake() override;

protected:
    void ActivateOnSticker() override;

private:
    BOOST_DESCRIBE_CLASS(DespawnStickerZone, (SandboxZone), (), (), ())
};

// Says something when a sticker is carried in.
class VoPlayerZone : public SandboxZone {
public:
    void OnWake() override;

protected:
    void ProcessStickerEnter(Collider& other) override;

private:
    Ref<Fenn::AudioManager::SoundPlayerAvailableAfterPlay> _soundPlayerAvailableAfterPlay;

    BOOST_DESCRIBE_CLASS(VoPlayerZone, (SandboxZone), (), (), ())
};

// What rests there is drawn in a place of its own: behind the reeds, say.
class SortingOrderUpdate : public SandboxZone {
public:
    void OnWake() override;
    void OnStart() override;

protected:
    void ProcessStickerEnter(Collider& other) override;
    void ActivateOnSticker() override;
    void OnStickerInteracted(Sticker& sticker) override;

private:
    void ForgetInside();

    int sortingOrder = 0;

    BOOST_DESCRIBE_CLASS(SortingOrderUpdate, (SandboxZone), (), (), (sortingOrder))
};

}  // namespace Fenn::Sandbox::Zones

namespace Fenn::Sandbox {

// Turns a sticker, for events of a zone.
class StickerRotator : public Behaviour {
public:
    void RotateSticker(Ref<Stickers::Sticker> sticker);

private:
    Vector3 rotation;           // degrees
    float rotationTime = 0.2f;  // seconds

    BOOST_DESCRIBE_CLASS(StickerRotator, (Behaviour), (RotateSticker), (), (rotation, rotationTime))
};

}  // namespace Fenn::Sandbox
