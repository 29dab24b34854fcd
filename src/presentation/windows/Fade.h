#pragma once

#include "platform/ui/CanvasGroup.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::UI {

// A window fades in and out, and its panel pops up.
class Fade : public Behaviour, public IWindowAttachment {
public:
    void OnCreate() override {}
    void OnOpen() override { group->SetAlpha(0); }
    void OnClosed() override {}
    Task<> Showing(CancellationToken cancellation) override;
    Task<> Closing(CancellationToken cancellation) override;

private:
    Ref<CanvasGroup> group;
    Ref<Transform> panel;  // none: nothing pops up
    float seconds = 0.2f;

    BOOST_DESCRIBE_CLASS(Fade, (Behaviour), (), (), (group, panel, seconds))
};

}  // namespace Olm_Core::UI
