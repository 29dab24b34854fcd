#pragma once

#include <functional>
#include <string>

#include "platform/objects/Behaviour.h"
#include "platform/ui/Label.h"

namespace Fenn::Foundation::Popup {

struct Popup {
    std::string Title;
    std::string Body;
};

class IPopupViewController {
public:
    virtual ~IPopupViewController() = default;
    virtual void Show(const Popup& popup, std::function<void()> onPopupClose = nullptr) = 0;
};

// Shows a title and a text on its own object. Its buttons call `Close`.
class PopupViewController : public Behaviour, public IPopupViewController {
public:
    void Show(const Popup& popup, std::function<void()> onPopupClose = nullptr) override;
    void PopulateView(const Popup& popup);
    void ShowPopup();
    void Close();  // the callback may show the next popup

protected:
    void HidePopup();

private:
    Ref<Label> title;
    Ref<Label> body;
    std::function<void()> OnPopupCloseEvent;

    BOOST_DESCRIBE_CLASS(PopupViewController, (Behaviour), (Close), (), (title, body))
};

// One with a choice, told to the callback. Its buttons call `Confirm` and `Cancel`.
class ConfirmationPopupViewController : public PopupViewController {
public:
    void ShowConfirmation(const Popup& popup, std::function<void(bool confirmed)> onClose = nullptr);
    void Confirm() { Answer(true); }
    void Cancel() { Answer(false); }

private:
    void Answer(bool confirmed);

    std::function<void(bool confirmed)> OnPopupCloseWithConfirmationEvent;

    BOOST_DESCRIBE_CLASS(ConfirmationPopupViewController, (PopupViewController), (Confirm, Cancel), (), ())
};

}  // namespace Fenn::Foundation::Popup
