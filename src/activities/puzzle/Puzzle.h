#pragma once

#include "activities/puzzle/PuzzlePiece.h"

namespace Fenn::PuzzleManager {

// Where a piece belongs. The object of its first child is how it looks when it is filled.
class PuzzleSlot : public Behaviour {
public:
    int ID() const { return puzzlePieceID; }
    void Filled() { filledObject->SetActive(true); }

    void OnWake() override;

private:
    int puzzlePieceID = 0;
    Ref<SceneObject> filledObject;

    BOOST_DESCRIBE_CLASS(PuzzleSlot, (Behaviour), (), (), (puzzlePieceID))
};

// Shows another picture in each variant of its puzzle.
class PuzzleVariant : public Behaviour {
public:
    void SetVariant(int variantID);  // from 1 on; below it all stays

private:
    Ref<SpriteRenderer> spriteRenderer;
    std::vector<std::shared_ptr<Sprite>> variantSprites;  // that of variant 1 first
    bool refreshCollider = false;                         // its polygon takes the outline of the new sprite

    BOOST_DESCRIBE_CLASS(PuzzleVariant, (Behaviour), (), (),
                         (spriteRenderer, variantSprites, refreshCollider))
};

// On the root of a puzzle: all its pieces and slots.
class Puzzle : public Behaviour {
public:
    void Initialize();

    int VariantID() const { return variantID; }
    void SetVariant(int newVariantID);  // 0: its pictures stay as the data has them

    std::vector<Ref<PuzzlePiece>> Pieces;  // in hierarchy order, as the slots
    std::vector<Ref<PuzzleSlot>> Slots;

private:
    int variantID = 0;

    BOOST_DESCRIBE_CLASS(Puzzle, (Behaviour), (), (), (variantID))
};

}  // namespace Fenn::PuzzleManager
