#pragma once

#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "presentation/input/InputReader.h"
#include "presentation/widgets/InfiniteScroll.h"

namespace Fenn::Tray {

// Scrolls the tray, also by an arrow at either side. It stands on the scroll view's object.
class TrayScroll : public Behaviour, public IBeginDrag, public IPointerExit {
public:
    const Ref<UI::InfiniteScrollRect>& GetInfiniteScrollRect() const { return infiniteScrollRect; }

    void Move(int direction);  // -1 to the left, 1 to the right
    void NavigateLeft() { Move(-1); }
    void NavigateRight() { Move(1); }

    bool HasRoom() const { return scrollRect->HasRoom({1, 0}); }

    // Whether fingers can scroll it sideways.
    void Lock() { scrollRect->SetHorizontal(false); }
    void Unlock() { scrollRect->SetHorizontal(true); }

    void OnEnable() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;

private:
    Ref<ScrollView> scrollRect;
    Ref<UI::InfiniteScrollRect> infiniteScrollRect;
    Ref<Button> leftButton;
    Ref<Button> rightButton;
    float buttonMoveDistance = 0.4f;  // 0 to 1, a share of the way that can be scrolled
    float moveTime = 0.5f;            // seconds
    Ease moveEase = Ease::Linear;
    Service<Input::InputReader> inputReader;

    Tween moveTween;

    BOOST_DESCRIBE_CLASS(TrayScroll, (Behaviour), (), (),
                         (scrollRect, infiniteScrollRect, leftButton, rightButton, buttonMoveDistance,
                          moveTime, moveEase, inputReader))
};

}  // namespace Fenn::Tray
