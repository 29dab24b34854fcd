#pragma once

#include "platform/objects/SceneEvent.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::UI {

// Tells the parts of a window's template where the window stands.
class WindowLifecycleAttachment : public Behaviour, public IWindowAttachment {
public:
    void OnCreate() override { OnWindowCreate.Raise(); }
    void OnOpen() override { OnWindowOpened.Raise(); }
    void OnClosed() override { OnWindowClosed.Raise(); }
    Task<> Closing(CancellationToken) override;
    Task<> Showing(CancellationToken) override;

private:
    SceneEvent<> OnWindowCreate;
    SceneEvent<> OnWindowOpening;  // it begins to show, which is behind its opening
    SceneEvent<> OnWindowOpened;
    SceneEvent<> OnWindowClosing;
    SceneEvent<> OnWindowClosed;

    BOOST_DESCRIBE_CLASS(WindowLifecycleAttachment, (Behaviour), (), (),
                         (OnWindowCreate, OnWindowOpening, OnWindowOpened, OnWindowClosing, OnWindowClosed))
};

// For the screens of activities.
class ActivityWindow : public Window {
    BOOST_DESCRIBE_CLASS(ActivityWindow, (Window), (), (), ())
};

}  // namespace Olm_Core::UI
