#pragma once

#include <optional>
#include <string>

#include "platform/base/Signal.h"
#include "platform/objects/Component.h"
#include "platform/pointer/PointerStream.h"
#include "platform/tasks/Task.h"
#include "platform/ui/RectTransform.h"

namespace platform {

// A web page inside the app. The desktop has no browser to put there: a panel shows the address, which opens
// in the player's own browser when it is touched.
class WebView : public Component {
public:
    enum class Toolbar { Shown, Hidden };

    struct PageEnd {
        int status;  // of HTTP; 0 when nothing could open it
        std::string address;
    };

    // The player wants to leave. Without an answer the view hides itself.
    struct CloseRequest {
        bool mayClose = true;
    };

    // Where it lies: pixels of the screen, or over a part of the UI wherever that goes. The whole screen at
    // first.
    void SetFrame(Rect pixels);
    void Follow(Ref<RectTransform> newArea) { area = newArea; }

    void SetToolbar(Toolbar newToolbar);
    void SetDoneText(std::string text);

    void Load(std::string address);
    void Show();
    void Hide();
    bool IsShown() const { return isShown; }

    // As the player does with the toolbar's button or the Escape key.
    void AskToClose();

    Listeners<const std::string&> PageStarted() { return Listeners(pageStarted); }
    Listeners<const PageEnd&> PageFinished() { return Listeners(pageFinished); }
    Listeners<CloseRequest&> ShouldClose() { return Listeners(shouldClose); }

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    Task<> Visit(std::string address);
    void OpenPanel();
    void ClosePanel();
    void FitPanel();
    Rect Frame() const;
    void FillPanel();

    std::optional<Rect> frame;  // pixels
    Ref<RectTransform> area;
    Toolbar toolbar = Toolbar::Shown;
    std::string doneText = "Done";
    std::string page;  // its address
    int visits = 0;
    bool isShown = false;

    Ref<SceneObject> panel;  // while it can be seen
    PointerReader keys;
    Subscription fitting;

    Signal<const std::string&> pageStarted;
    Signal<const PageEnd&> pageFinished;
    Signal<CloseRequest&> shouldClose;

    BOOST_DESCRIBE_CLASS(WebView, (Component), (Show, Hide), (), ())
};

}  // namespace platform
