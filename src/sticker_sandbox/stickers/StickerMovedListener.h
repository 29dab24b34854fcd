#pragma once

namespace Fenn::Sandbox {

// Counts how often the child has moved a sticker, and tells every so many times: a moment for praise.
class StickerMovedListener : public Behaviour {
public:
    void OnStickerMoved();

private:
    int requiredMoveNumber = 6;
    SceneEvent<> onMovesReached;
    int stickerMoveCount = 0;

    BOOST_DESCRIBE_CLASS(StickerMovedListener, (Behaviour), (OnStickerMoved), (),
                         (requiredMoveNumber, onMovesReached))
};

}  // namespace Fenn::Sandbox
