/*
 * Sets up a puzzle from its hierarchy: Initialize collects the pieces and slots below it and
 * passes the variant on to each PuzzleVariant. These swap their sprite and, if asked to, fit their
 * collider to it.
 */
#include "activities/puzzle/Puzzle.h"

#include "platform/physics/Colliders.h"

PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzleSlot)
PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzleVariant)
PLATFORM_REGISTER(Fenn::PuzzleManager::Puzzle)

namespace Fenn::PuzzleManager {

void PuzzleSlot::OnWake() {
    if (Object().Children().empty()) throw StateError("A slot needs a child that shows it filled.");
    filledObject = Object().Children().front();
    filledObject->SetActive(false);
}

void PuzzleVariant::SetVariant(int variantID) {
    if (variantID < 1) return;
    // Variant 1 is index 0. Past the end of the list the sprite stays, but the collider may still
    // be fitted to it.
    const size_t index = size_t(variantID) - 1;
    if (spriteRenderer && index < variantSprites.size()) spriteRenderer->SetSprite(variantSprites[index]);

    const Ref<PolygonCollider> collider = Object().Find<PolygonCollider>();
    if (!refreshCollider || !collider || !spriteRenderer || !spriteRenderer->GetSprite()) return;
    std::vector<Path> paths = collider->Paths();
    // A collider without paths gets one to fill. Only the first path takes the sprite's first
    // outline; further ones are kept.
    paths.resize(std::max(paths.size(), size_t(1)));
    paths.front() = spriteRenderer->GetSprite()->Outlines().front();
    collider->SetPaths(std::move(paths));
}

void Puzzle::Initialize() {
    Pieces = Object().FindAllBelow<PuzzlePiece>();
    Slots = Object().FindAllBelow<PuzzleSlot>();
    // Applies the variant from the data; 0 returns early there.
    SetVariant(variantID);
}

void Puzzle::SetVariant(int newVariantID) {
    variantID = newVariantID;
    if (variantID < 1) return;
    for (const auto& variant : Object().FindAllBelow<PuzzleVariant>()) variant->SetVariant(variantID);
}

}  // namespace Fenn::PuzzleManager
