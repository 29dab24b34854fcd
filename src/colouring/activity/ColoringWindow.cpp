/*
 * Runs the window around the page. Init picks the phone or the tablet layout, and what follows
 * works on that one. A palette button reports its colour, which is kept here, cleared from the
 * other buttons and answered with a sound; the back button finishes the activity. The loading,
 * arrow and safe area calls do nothing without a layout, while the tool and palette getters need
 * one.
 */
#include "colouring/activity/ColoringWindow.h"

#include "app/splash/GlobalParamsUtils.h"

PLATFORM_REGISTER(Activities::Coloring::ButtonInteractableStateChanger)
PLATFORM_REGISTER(Activities::Coloring::ColoringContentBindingData)
PLATFORM_REGISTER(Activities::Coloring::ColoringWindow)

namespace Activities::Coloring {

using Varrow::Tindle::Utils::ScreenDetector::IsTablet;

void ColoringWindow::Init() {
    _currentContent = IsTablet() ? _tabletContent : _phoneContent;
    if (!_currentContent) return;
    _currentContent->_content->Object().SetActive(true);
    Hear(_currentContent->_backButton->Clicked(), &ColoringWindow::CloseActivity);
    // The palette is heard once, here, so its buttons must already exist when Init runs.
    for (const Ref<ColorButton>& button : _currentContent->_paletteScrollRect->ColorButtons())
        Hear(button->Chosen(), &ColoringWindow::OnColorSelectedHandler);
}

const std::vector<Ref<ToolButton>>& ColoringWindow::ToolButtons() const {
    return _currentContent->_toolButtons;
}

void ColoringWindow::OnColorSelectedHandler(const Colour& color) {
    currentSelectedColor = color;
    // Compares colours, not buttons, so buttons that share the chosen colour keep their state. The
    // pressed one is not set here.
    for (const Ref<ColorButton>& button : _currentContent->_paletteScrollRect->ColorButtons())
        if (button->Color() != color) button->SetSelectionState(false);
    if (_coloringSoundsController) _coloringSoundsController->PlayColorSelectionSFX();
}

std::vector<Colour32> ColoringWindow::GetPaletteColors() const {
    std::vector<Colour32> colours;
    for (const Ref<ColorButton>& button : _currentContent->_paletteScrollRect->ColorButtons())
        colours.push_back(button->Color().To32());
    return colours;
}

void ColoringWindow::SetLoadingAnimationState(bool isShown) {
    if (_currentContent && _currentContent->_loadingAnimation)
        _currentContent->_loadingAnimation->SetActive(isShown);
}

void ColoringWindow::SetLoadingState(bool isLoading) {
    if (!_currentContent) return;
    if (_currentContent->_raycastBlocker) _currentContent->_raycastBlocker->SetActive(isLoading);
    for (const Ref<ButtonInteractableStateChanger>& listener : _currentContent->_loadingStateButtonAwaiters)
        listener->OnLoadingStateChanged(isLoading);
}

void ColoringWindow::ShowArrows(bool areShown) {
    if (!_currentContent) return;
    // Either arrow may be missing in a layout, and then the other is still switched.
    for (const Ref<Button>& arrow : {_currentContent->_leftButton, _currentContent->_rightButton})
        if (arrow) arrow->Object().SetActive(areShown);
}

void ColoringWindow::CloseActivity() {
    _activityHandle->Finish(Olm_Core::EnvCore::Activities::ActivityFinishReason::Exited);
}

void ColoringWindow::AdaptContentAnchores() {
    const Rect safeArea = The<Facts>().SafeArea();
    // A safe area that starts at (0, 0) leaves the layout as it is; one that starts at (0, 34)
    // clears both offsets.
    if (!_currentContent || (safeArea.x <= 0 && safeArea.y <= 0)) return;
    _currentContent->_content->SetOffsets({}, {});
}

}  // namespace Activities::Coloring
