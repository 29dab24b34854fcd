#pragma once

#include "app/catalogue/IActivityInfo.h"
#include "presentation/windows/Window.h"

namespace Varrow::Tindle::Windows {

// The menu, as the flows know it: a window in which the child picks an activity.
class ActivityMenuWindow : public Olm_Core::UI::Window {
public:
    using ActivityInfo = std::shared_ptr<Olm_Core::EnvCore::Activities::IActivityInfo>;

    // Raised once for each opening: who hears it is forgotten then, and whenever the window opens.
    Listeners<ActivityInfo> OnActivitySelected() { return Listeners(activitySelected); }

    // Ends when it has the pictures that it shows; late ones are not waited for.
    virtual Task<> Completion(CancellationToken) { return {}; }

protected:
    void OnOpen() override { activitySelected.RemoveAll(); }
    void Select(ActivityInfo activity) {
        const Signal<ActivityInfo> listeners = std::move(activitySelected);
        listeners.Raise(std::move(activity));
    }

private:
    Signal<ActivityInfo> activitySelected;

    BOOST_DESCRIBE_CLASS(ActivityMenuWindow, (Window), (), (), ())
};

}  // namespace Varrow::Tindle::Windows
