#pragma once

#include "platform/base/Signal.h"
#include "platform/objects/Behaviour.h"

namespace Fenn::Foundation {

// Tells the whole app when it gains or loses the focus, and frees what it can when memory runs low.
class ApplicationFocusListener : public Behaviour {
public:
    // One list for the app; each listener in the scenes raises it.
    static Listeners<bool> OnFocusChanged();

    void OnStart() override;
    void OnFocus(bool hasFocus) override;

private:
    void LowMemory();

    BOOST_DESCRIBE_CLASS(ApplicationFocusListener, (Behaviour), (), (), ())
};

}  // namespace Fenn::Foundation
