#pragma once

#include <string>

#include "platform/base/Signal.h"

namespace platform {

// Opens addresses outside the app: The<Opener>(). Web pages and mail go to the desktop, the store's page of
// an app to the `StoreReview`, and everything else is refused with a warning. While the app's clock goes by
// hand, as in tests, the desktop is left alone.
class Opener {
public:
    // Whether the desktop has something for such an address.
    static bool CanOpen(const std::string& address);

    void Open(const std::string& address);

    // What went to the desktop, or would have.
    Listeners<const std::string&> Opened() { return Listeners(opened); }

private:
    Signal<const std::string&> opened;
};

}  // namespace platform
