#pragma once

#include "engines/tracing/PathTracer.h"
#include "presentation/audio_manager/MusicEventManager.h"
#include "sticker_sandbox/props/ParticleSpawners.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Tindle::Sandbox::Stickers {

using Fenn::Sandbox::Stickers::Sticker;

// A sticker that leaves a track: wherever it has been dragged over the floor, the mask is open. An event of
// the song wipes it. Of the mask, `texSize` must be 1, or the track runs beside the sticker.
class StickerBrush : public Behaviour {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void WipeTrack();
    void OnStickerDrag(Sticker& dragged);
    void MusicEventManagerOnEventTriggered(int eventIndex);
    Vector2 GetNormalizedCoordinatesFromWorldPosition(Vector3 worldPosition) const;
    void DrawTrack(Vector3 from, Vector3 to);
    void TrySpawnParticle(Vector3 worldPosition, float distanceMoved);

    Service<Fenn::AudioEvents::MusicEventManager> musicEventManager;
    Ref<Fenn::TraceCore::TraceMask> traceMask;
    std::vector<Ref<SpriteRenderer>> tracks;  // show the mask itself, each where it stands
    Ref<Sticker> sticker;
    int musicEventResetIndex = 0;
    Ref<Fenn::Sandbox::Interactables::SpawnParticle> snowFlakeFx;
    float particleSpawnCooldownSeconds = 3;
    float particleSpawnMovementTolerance = 1;  // units in one step

    std::optional<Vector3> lastOnGround;  // in this drag; none behind a way through the air
    double lastSpawnTime = 0;             // seconds since the app's start
    float traceMaskSize = 0;              // units
    float worldDrawStepSize = 0;          // units, under which a step leaves no dot

    BOOST_DESCRIBE_CLASS(StickerBrush, (Behaviour), (), (),
                         (musicEventManager, traceMask, tracks, sticker, musicEventResetIndex, snowFlakeFx,
                          particleSpawnCooldownSeconds, particleSpawnMovementTolerance))
};

// Marks a mask for an editor; in the running app it has nothing to do.
class SpriteMaskDebugger : public Behaviour {
private:
    Ref<SpriteMask> spriteMask;

    BOOST_DESCRIBE_CLASS(SpriteMaskDebugger, (Behaviour), (), (), (spriteMask))
};

}  // namespace Tindle::Sandbox::Stickers
