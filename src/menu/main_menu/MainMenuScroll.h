/*
 * Declares the strip of category cells and the tweener that moves it into place. The strip owns
 * the order of its cells and passes their taps to the window, while the tweener knows just the
 * content it moves. ShowAppearingAnimation joins the two: it sets up the looped scroll and then
 * returns the tweener's task.
 */
#pragma once

#include "menu/main_menu/MainMenuScrollCell.h"
#include "platform/motion/Tween.h"

namespace Varrow::Tindle::Windows {
class MainMenuWindow;
}

namespace Varrow::Tindle::UI::MainMenu {

// Lets the strip fly in from the side.
class MainMenuScrollTweener : public Behaviour {
public:
    Task<> AppearTween();

private:
    Ref<RectTransform> _contentTrasnform;
    float _duration = 0.5f;  // seconds
    int _startValue = 1500;  // units
    int _endValue = 0;
    // Runs a little past the end value and then settles back on it.
    Ease _ease = Ease::OutBack;

    BOOST_DESCRIBE_CLASS(MainMenuScrollTweener, (Behaviour), (), (),
                         (_contentTrasnform, _duration, _startValue, _endValue, _ease))
};

// The strip of categories: first the featured one, then those of the configuration.
class MainMenuScroll : public Behaviour {
public:
    void Setup(Ref<Windows::MainMenuWindow> mainMenuWindow);
    void SetupRecentlyPlayedCategory();  // once
    Task<> ShowAppearingAnimation();
    void OnOpenCategory(const std::string& categoryTag);

private:
    void SetupCell(Ref<MainMenuScrollCell> cell, const MainMenuCategoryViewData& data, size_t index);
    Ref<MainMenuScrollCell> MakeCell() const;

    // Has to contain a MainMenuScrollCell, which MakeCell looks up in each copy.
    std::shared_ptr<Template> _cellTemplate;
    Ref<SceneObject> _container;
    std::shared_ptr<MainMenuConfig> _mainMenuConfig;
    Ref<LoopedHorizontalScroll::LoopedHorizontalScroll> _loopedHorizontalScroll;
    // Already in the scene, so Setup fills it without making a copy.
    Ref<MainMenuScrollCell> _featuredScrollCell;
    Ref<MainMenuScrollTweener> _scrollTweener;
    Ref<Windows::MainMenuWindow> _mainMenuWindow;
    std::vector<Ref<MainMenuScrollCell>> _cells;
    // Null until it is made; a set value turns further calls away.
    Ref<MainMenuScrollCell> _recentlyPlayedCategoryCell;

    BOOST_DESCRIBE_CLASS(MainMenuScroll, (Behaviour), (), (),
                         (_cellTemplate, _container, _mainMenuConfig, _loopedHorizontalScroll,
                          _featuredScrollCell, _scrollTweener))
};

}  // namespace Varrow::Tindle::UI::MainMenu
