#pragma once

#include "app/activities/Activity.h"
#include "colouring/activity/ColoringBook.h"
#include "colouring/activity/ColoringScrollRect.h"
#include "colouring/activity/ColoringSoundsController.h"
#include "colouring/activity/LoadingOperationListeners.h"
#include "presentation/windows/Window.h"

namespace Activities::Coloring {

using Daubery::ColoringBook::ToolButton;

// All that one layout of the window offers.
class ColoringContentBindingData : public Behaviour {
public:
    Ref<RectTransform> _content;
    Ref<RectTransform> _paintingAreaShape;  // takes no touches, or no stroke could begin
    Ref<Button> _leftButton;                // none: pages are turned in one direction
    Ref<Button> _rightButton;
    Ref<Button> _refreshButton;
    Ref<Button> _blankCanvasButton;
    Ref<Button> _backButton;
    Ref<SceneObject> _loadingAnimation;
    Ref<SceneObject> _raycastBlocker;
    std::vector<Ref<ToolButton>> _toolButtons;
    Ref<ColoringScrollRect> _paletteScrollRect;
    std::vector<Ref<ButtonInteractableStateChanger>> _loadingStateButtonAwaiters;

private:
    BOOST_DESCRIBE_CLASS(ColoringContentBindingData, (Behaviour),
                         (_content, _paintingAreaShape, _leftButton, _rightButton, _refreshButton,
                          _blankCanvasButton, _backButton, _loadingAnimation, _raycastBlocker, _toolButtons,
                          _paletteScrollRect, _loadingStateButtonAwaiters),
                         (), ())
};

// Tools, palette and buttons around the page, in the layout that fits the device.
class ColoringWindow : public Olm_Core::UI::Window, public Daubery::ColoringBook::IColoringWindow {
public:
    void Init();

    // None when there is no layout for the device.
    const Ref<ColoringContentBindingData>& Content() const { return _currentContent; }

    const std::vector<Ref<ToolButton>>& ToolButtons() const override;
    Ref<RectTransform> PaintingAreaShape() const override { return _currentContent->_paintingAreaShape; }
    std::vector<Colour32> GetPaletteColors() const override;
    const Colour& CurrentSelectedColor() const { return currentSelectedColor; }

    void SetLoadingAnimationState(bool isShown);
    void SetLoadingState(bool isLoading);  // the buttons take no touches meanwhile
    void ShowArrows(bool areShown);

    void CloseActivity();

    // Over the whole screen, also where a notch lies.
    void AdaptContentAnchores();

private:
    void OnColorSelectedHandler(const Colour& color);

    Ref<ColoringContentBindingData> _phoneContent;
    Ref<ColoringContentBindingData> _tabletContent;
    OptionalService<ColoringSoundsController> _coloringSoundsController;
    Service<Olm_Core::EnvCore::Activities::IActivityHandle> _activityHandle;

    Ref<ColoringContentBindingData> _currentContent;
    Colour currentSelectedColor;

    BOOST_DESCRIBE_CLASS(ColoringWindow, (Window), (CloseActivity), (),
                         (_phoneContent, _tabletContent, _coloringSoundsController, _activityHandle))
};

}  // namespace Activities::Coloring
