#include "menu/parents/DialoguePopupWindows.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::ErrorPopupWindow)
PLATFORM_REGISTER(Varrow::Tindle::Windows::BaseDialoguePopupWindow)
PLATFORM_REGISTER(Varrow::Tindle::Windows::AmazonRateAppDialoguePopupWindow)

namespace Varrow::Tindle::Windows {

void BaseDialoguePopupWindow::Setup(std::function<void()> onConfirm, std::function<void()> onCancel) {
    _onConfirm = std::move(onConfirm);
    _onCancel = std::move(onCancel);
}

void BaseDialoguePopupWindow::OnCreate() {
    BasePopupWindow::OnCreate();
    if (_confirmButton) Hear(_confirmButton->Clicked(), [this] { OnConfirmButtonClicked(); });
    if (_cancelButton) Hear(_cancelButton->Clicked(), [this] { OnCancelButtonClicked(); });
}

void BaseDialoguePopupWindow::OnConfirmButtonClicked() {
    if (_onConfirm) _onConfirm();
}

void BaseDialoguePopupWindow::OnCancelButtonClicked() {
    if (_onCancel) _onCancel();
}

}  // namespace Varrow::Tindle::Windows
