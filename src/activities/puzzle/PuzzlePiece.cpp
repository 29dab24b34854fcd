#include "activities/puzzle/PuzzlePiece.h"

PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzlePiece)

namespace Fenn::PuzzleManager {

void PuzzlePiece::ResetScale() { Place().SetLocalScale({Place().LocalScale().x < 0 ? -1.0f : 1.0f, 1, 1}); }

void PuzzlePiece::SetPieceSortingOrder(int order) {
    spriteRenderer->SetSortingOrder(order);
    if (foregroundObject) foregroundObject->SetSortingOrder(order + 1);
}

void PuzzlePiece::SetSelected(bool selected) {
    KillTweens(Place());
    ResetScale();
    if (selected)
        pulseTween = ScaleTo(Place(), Place().LocalScale() * pulse,
                             {.seconds = pulseTime, .rounds = endless, .backAndForth = true});
    SetPieceSortingOrder(selectedSortingOrder);
}

void PuzzlePiece::Dragged(Vector2 point) {
    if (pulseTween.IsRunning()) {
        pulseTween.Kill();
        ResetScale();
    }
    Place().SetPosition({point.x, point.y, 0});
}

void PuzzlePiece::Fly(Vector3 to, void (PuzzlePiece::*arrived)()) {
    isAnimating = true;
    MoveTo(Place(), to, {.seconds = flightTime, .ease = Ease::InOutQuad, .onEnd = [this, arrived] {
                             isAnimating = false;
                             (this->*arrived)();
                         }});
}

void PuzzlePiece::TappedToDrop(Vector3 position) {
    SetSelected(false);
    Fly(position, &PuzzlePiece::Dropped);
}

void PuzzlePiece::Dropped() { hasBeenPlaced.Raise(*this); }

void PuzzlePiece::MoveToStart() {
    SetSelected(false);
    pieceReturned.Raise();
    Fly(startPosition, &PuzzlePiece::ArrivedAtStart);
}

void PuzzlePiece::ArrivedAtStart() { SetPieceSortingOrder(restingOrder); }

void PuzzlePiece::LockIn(Vector3 position) {
    SetSelected(false);
    isLockedIn = true;
    MoveTo(Place(), position,
           {.seconds = lockedInTime, .ease = Ease::OutQuad, .onEnd = [this] { LockedIn(); }});
}

void PuzzlePiece::LockedIn() {
    pieceLockedIn.Raise(*this);
    spriteRenderer->SetEnabled(false);
    if (foregroundObject) foregroundObject->SetEnabled(false);
    if (lockedInParticles) lockedInParticles->Play();
}

}  // namespace Fenn::PuzzleManager
