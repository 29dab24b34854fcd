/*
 * Puts the shared popup behaviour into one base, with an empty subclass for each message, so that
 * the window manager can be asked for a popup by its type.
 */
#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "presentation/windows/Window.h"

namespace Varrow::Tindle::Windows {

// A small window that tells something and is closed by its button.
class BasePopupWindow : public Olm_Core::UI::Window {
public:
    void OnCloseButtonClicked();

protected:
    // Protected, so that only a concrete popup can be made.
    BasePopupWindow() = default;
    void OnCreate() override;
    Task<> Showing(CancellationToken cancellation) override;

private:
    Ref<Label> _titleText;
    Ref<Label> _bodyText;
    // May be null, which OnCreate checks.
    Ref<Button> _closeButton;

    BOOST_DESCRIBE_CLASS(BasePopupWindow, (Window), (), (), (_titleText, _bodyText, _closeButton))
};

// InternetConnectionCheckService preloads and opens its popup by this type.
class InternetConnectionPopupWindow : public BasePopupWindow {
    BOOST_DESCRIBE_CLASS(InternetConnectionPopupWindow, (BasePopupWindow), (), (), ())
};

class MinimumVersionPopupWindow : public BasePopupWindow {
    BOOST_DESCRIBE_CLASS(MinimumVersionPopupWindow, (BasePopupWindow), (), (), ())
};

class RecommendVersionPopupWindow : public BasePopupWindow {
    BOOST_DESCRIBE_CLASS(RecommendVersionPopupWindow, (BasePopupWindow), (), (), ())
};

}  // namespace Varrow::Tindle::Windows
