/*
 * Fills a popup's labels, switches its object on, and reports back once it closes. Showing stores
 * the callback first; closing hides the popup and then calls it. The version with a choice keeps a
 * separate callback that also receives the answer.
 */
#include "core/popups/PopupViewController.h"

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(Fenn::Foundation::Popup::PopupViewController)
PLATFORM_REGISTER(Fenn::Foundation::Popup::ConfirmationPopupViewController)

namespace Fenn::Foundation::Popup {

void PopupViewController::Show(const Popup& popup, std::function<void()> onPopupClose) {
    OnPopupCloseEvent = std::move(onPopupClose);
    PopulateView(popup);
    ShowPopup();
}

void PopupViewController::PopulateView(const Popup& popup) {
    title->SetText(popup.Title);
    body->SetText(popup.Body);
}

void PopupViewController::ShowPopup() { Object().SetActive(true); }
void PopupViewController::HidePopup() { Object().SetActive(false); }

void PopupViewController::Close() {
    // Hides first: if the callback shows this popup again, hiding afterwards would switch the new
    // one off.
    HidePopup();
    const auto told = OnPopupCloseEvent;  // the callback may set another one
    if (told) told();
}

void ConfirmationPopupViewController::ShowConfirmation(const Popup& popup,
                                                       std::function<void(bool)> onClose) {
    OnPopupCloseWithConfirmationEvent = std::move(onClose);
    PopulateView(popup);
    ShowPopup();
}

void ConfirmationPopupViewController::Answer(bool confirmed) {
    HidePopup();
    // Calls a copy, since the callback may open the next confirmation and so replace the stored
    // function while it runs.
    const auto told = OnPopupCloseWithConfirmationEvent;
    if (told) told(confirmed);
}

}  // namespace Fenn::Foundation::Popup
