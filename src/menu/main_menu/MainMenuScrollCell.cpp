#include "menu/main_menu/MainMenuScrollCell.h"

#include "menu/main_menu/MainMenuScroll.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuScrollCell)

namespace Varrow::Tindle::UI::MainMenu {

void MainMenuScrollCell::Setup(Ref<MainMenuScroll> mainMenuScroll, const MainMenuCategoryViewData& data,
                               const std::string& categoryTag, Click onClick) {
    _mainMenuScroll = mainMenuScroll;
    _data = data;
    _categoryTag = categoryTag;
    _onClick = std::move(onClick);
    Object().SetName(categoryTag);
    for (const auto& image : _iconImages) image->SetSprite(_data.iconSprite);
}

void MainMenuScrollCell::OnPointerDown(PointerEvent&) {
    ShowPressedState();
    _onClick(_categoryTag);
    OnSelected();
}

void MainMenuScrollCell::ShowSelection(bool isSelected) {
    for (const auto& image : _selectedImages) image->SetEnabled(isSelected);
}

void MainMenuScrollCell::ShowPressed(bool isPressed) {
    _normalStateObject->SetActive(!isPressed);
    _pressedStateObject->SetActive(isPressed);
}

}  // namespace Varrow::Tindle::UI::MainMenu
