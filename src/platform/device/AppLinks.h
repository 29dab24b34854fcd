#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "platform/base/Signal.h"

namespace platform {

// Links that open the app, such as those of a sign-in mail: The<AppLinks>(). They hold tokens and are never
// logged.
class AppLinks {
public:
    AppLinks();

    static bool IsLink(const std::string& startOption);

    // The one that the app was started with, among its start options; empty when there was none.
    const std::string& LaunchLink() const { return launchLink; }

    // One comes in while the app runs, on any thread. It is told with the next frame's events.
    void Receive(std::string link);
    Listeners<const std::string&> Received() { return Listeners(received); }

    static constexpr size_t longest = 8 * 1024;  // bytes; longer ones are refused

private:
    void Tell();

    std::string launchLink;
    std::mutex guard;
    std::vector<std::string> waiting;
    Signal<const std::string&> received;
};

}  // namespace platform
