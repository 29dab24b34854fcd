#pragma once

#include "app/popups/PopupWindows.h"

namespace Varrow::Tindle::Windows {

class ErrorPopupWindow : public BasePopupWindow {
    BOOST_DESCRIBE_CLASS(ErrorPopupWindow, (BasePopupWindow), (), (), ())
};

// A question. What its buttons do, the one who opens it says; they do not close it.
class BaseDialoguePopupWindow : public BasePopupWindow {
public:
    void Setup(std::function<void()> onConfirm, std::function<void()> onCancel);

protected:
    void OnCreate() override;
    virtual void OnConfirmButtonClicked();
    virtual void OnCancelButtonClicked();

private:
    Ref<Button> _confirmButton;
    Ref<Button> _cancelButton;
    std::function<void()> _onConfirm;
    std::function<void()> _onCancel;

    BOOST_DESCRIBE_CLASS(BaseDialoguePopupWindow, (BasePopupWindow), (), (), (_confirmButton, _cancelButton))
};

class AmazonRateAppDialoguePopupWindow : public BaseDialoguePopupWindow {
    BOOST_DESCRIBE_CLASS(AmazonRateAppDialoguePopupWindow, (BaseDialoguePopupWindow), (), (), ())
};

}  // namespace Varrow::Tindle::Windows
