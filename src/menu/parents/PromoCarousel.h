#pragma once

#include "platform/motion/Tween.h"
#include "platform/scenes/Template.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "presentation/widgets/WindowFittingHorizontalLayoutGroup.h"

namespace Varrow::Tindle::ParentGate {

// A pip for each card, and one of them shines.
class PromoSelectedDisplay : public Behaviour {
public:
    void OnStart() override;
    void UpdateSelected(size_t index);

private:
    void CreatePips();

    std::shared_ptr<Template> promoPipTemplate;
    Colour selectedColor;
    Colour unselectedColor;
    Ref<Transform> content;  // holds the cards
    std::vector<Ref<Image>> promoPips;

    BOOST_DESCRIBE_CLASS(PromoSelectedDisplay, (Behaviour), (), (),
                         (promoPipTemplate, selectedColor, unselectedColor, content))
};

// Cards that go round and round, by themselves and by one with each swipe. It sits beside a scroll view whose
// content may go anywhere: the card at one end is put to the other, so that there is always one on each side.
class PromoCarousel : public Behaviour, public IBeginDrag, public IEndDrag {
public:
    void OnWake() override;
    void OnStart() override { StartRoutine(Begin()); }
    void OnUpdate() override { UpdateAutoScroll(); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    void ScrollToNext();

private:
    Routine Begin();
    void InitializeScrollView();
    void UpdateAutoScroll();
    void LoopItems();

    float autoScrollTime = 5;     // seconds until it goes on by itself
    float scrollDuration = 0.2f;  // seconds
    Ease scrollEase = Ease::OutSine;
    Ref<RectTransform> content;
    Ref<Fenn::UI::WindowFittingHorizontalLayoutGroup> layoutGroup;
    std::vector<Ref<RectTransform>> items;  // in their order; below the content they change places
    Ref<PromoSelectedDisplay> selectedDisplay;
    Ref<Canvas> canvas;
    Ref<ScrollView> scrollRect;
    Ref<RectTransform> currentlyFocused;  // none until it has begun
    float autoScrollTimer = 0;
    int swipeDirection = 0;  // 1: to the next card, -1: to the one before
    float itemWidth = 0;     // units, with the spacing
    bool isCurrentlyDragging = false;
    Tween _move;

    BOOST_DESCRIBE_CLASS(PromoCarousel, (Behaviour), (), (),
                         (autoScrollTime, scrollDuration, scrollEase, content, layoutGroup, items,
                          selectedDisplay))
};

}  // namespace Varrow::Tindle::ParentGate
