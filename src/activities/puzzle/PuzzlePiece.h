#pragma once

#include "core/app/ITouchable.h"
#include "platform/drawing/ParticleSystem.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Tween.h"

namespace Fenn::PuzzleManager {

// A part of a puzzle that a finger carries to its slot. It moves by itself and tells how that ended.
class PuzzlePiece : public Behaviour, public Foundation::ITouchable {
public:
    Listeners<> PieceReturned() { return Listeners(pieceReturned); }  // when it sets out for its start
    Listeners<PuzzlePiece&> PieceLockedIn() { return Listeners(pieceLockedIn); }  // when it has arrived
    Listeners<PuzzlePiece&> HasBeenPlaced() { return Listeners(hasBeenPlaced); }

    int ID() const { return puzzlePieceID; }
    float LockedInTime() const { return lockedInTime; }
    bool IsLockedIn() const { return isLockedIn; }
    bool Interactable() const override { return !isAnimating && !isLockedIn; }

    void SetSelected(bool selected);  // it pulses; either way it lies on top from now on
    void Dragged(Vector2 point);
    void TappedToDrop(Vector3 position);
    void LockIn(Vector3 position);
    void MoveToStart();

    void OnWake() override { startPosition = Place().Position(); }

private:
    static constexpr float pulse = 1.2f;       // times its size
    static constexpr float pulseTime = 0.3f;   // seconds
    static constexpr float flightTime = 0.2f;  // seconds
    static constexpr int restingOrder = 0;

    void ResetScale();
    void SetPieceSortingOrder(int order);
    void Fly(Vector3 to, void (PuzzlePiece::*arrived)());
    void ArrivedAtStart();
    void Dropped();
    void LockedIn();

    float lockedInTime = 0.1f;  // seconds, of the move into the slot
    Ref<ParticleSystem> lockedInParticles;
    int puzzlePieceID = 0;  // that of its slot
    int selectedSortingOrder = 1000;
    Ref<SpriteRenderer> spriteRenderer;
    Ref<SpriteRenderer> foregroundObject;  // the front half of a piece that has two pictures

    Vector3 startPosition;
    bool isAnimating = false;
    bool isLockedIn = false;
    Tween pulseTween;
    Signal<> pieceReturned;
    Signal<PuzzlePiece&> pieceLockedIn, hasBeenPlaced;

    BOOST_DESCRIBE_CLASS(PuzzlePiece, (Behaviour), (), (),
                         (lockedInTime, lockedInParticles, puzzlePieceID, selectedSortingOrder,
                          spriteRenderer, foregroundObject))
};

}  // namespace Fenn::PuzzleManager
