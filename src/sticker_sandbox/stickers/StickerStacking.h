#pragma once

#include "platform/physics/Collider.h"

namespace Fenn::Sandbox::Stickers {
class Sticker;
}

namespace Fenn::Sandbox::Stickers::Components {

// Lets a sticker stand on others. While it is dragged, the fitting ones that it touches are remembered; let
// go, it takes the nearest. From then on it is a child of that one's picture.
class StickerStacking {
public:
    StickerStacking(Sticker& sticker, Ref<SceneObject> stickerParent, LayerMask invalidStacks);

    const Ref<Sticker>& StickerBelow() const { return stickerBelow; }
    Ref<Sticker> StickerAbove() const;
    Sticker& StackBottom();
    Vector2 StackPoint() const;  // where it lands on the one below

    void Clear() { potentialStacks.clear(); }
    bool CanStack(const Collider& other);  // remembers it, if so
    bool CanStack(Sticker& other);
    void CancelStack(const Collider& other);
    bool DoStack();
    void Unstack();

    // Those above come to the front with it, and go back.
    void StackSelected(bool selected);

private:
    Ref<Sticker> FindNearest() const;
    bool IntersectingStack();

    Ref<Sticker> sticker;
    Ref<SceneObject> stickerParent;  // of all loose ones
    LayerMask invalidStacks;         // where no pile may reach while a zone holds its lowest sticker
    Ref<Sticker> stickerBelow;
    std::vector<Ref<Sticker>> potentialStacks;
};

}  // namespace Fenn::Sandbox::Stickers::Components
