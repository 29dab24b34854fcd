#pragma once

#include "menu/main_menu/MainMenuConfig.h"
#include "menu/strip/LoopedHorizontalScroll.h"
#include "platform/ui/Image.h"

namespace Varrow::Tindle::UI::MainMenu {

class MainMenuScroll;

// The picture of a category in the strip. It opens under the finger, before that is lifted.
class MainMenuScrollCell : public Behaviour,
                           public LoopedHorizontalScroll::IVisibilityAware,
                           public IPointerDown,
                           public IPointerUp {
public:
    using Click = std::function<void(const std::string& categoryTag)>;

    void Setup(Ref<MainMenuScroll> mainMenuScroll, const MainMenuCategoryViewData& data,
               const std::string& categoryTag, Click onClick);
    const std::string& CategoryTag() const { return _categoryTag; }

    void Select() { OnSelected(); }
    void Deselect() { OnDeselected(); }
    void OnSelected() { ShowSelection(true); }
    void OnDeselected() { ShowSelection(false); }
    void ShowNormalState() { ShowPressed(false); }
    void ShowPressedState() { ShowPressed(true); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent&) override { ShowNormalState(); }
    void OnDisable() override { ShowNormalState(); }
    void OnBecameVisible() override {}
    void OnBecameInvisible() override {}

private:
    void ShowSelection(bool isSelected);
    void ShowPressed(bool isPressed);

    std::vector<Ref<Image>> _iconImages;
    std::vector<Ref<Image>> _selectedImages;
    Ref<SceneObject> _normalStateObject;
    Ref<SceneObject> _pressedStateObject;
    Ref<MainMenuScroll> _mainMenuScroll;
    MainMenuCategoryViewData _data;
    Click _onClick;
    std::string _categoryTag;

    BOOST_DESCRIBE_CLASS(MainMenuScrollCell, (Behaviour), (), (),
                         (_iconImages, _selectedImages, _normalStateObject, _pressedStateObject))
};

}  // namespace Varrow::Tindle::UI::MainMenu
