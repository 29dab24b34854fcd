/*
 * Takes in links that open the app. One is picked from the launch arguments at construction; later
 * ones are queued under a lock and raised to the listeners in the Events phase. Both ways refuse a
 * link over the size limit.
 */
#include "platform/device/AppLinks.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"

namespace platform {

static bool IsShortEnough(const std::string& link) {
    if (link.size() <= AppLinks::longest) return true;
    Log::Warning("A link to the app is too long and was refused.");
    return false;
}

bool AppLinks::IsLink(const std::string& startOption) {
    return !startOption.starts_with('-') && startOption.find("://") != startOption.npos;
}

AppLinks::AppLinks() {
    const auto& options = The<Facts>().launchArguments;
    const auto link = std::ranges::find_if(options, &AppLinks::IsLink);
    if (link != options.end() && IsShortEnough(*link)) launchLink = *link;
    The<Phases>().At(Phase::Events).Add([this] { Tell(); });
}

void AppLinks::Receive(std::string link) {
    const std::lock_guard lock(guard);
    waiting.push_back(std::move(link));
}

void AppLinks::Tell() {
    std::vector<std::string> links;
    {
        const std::lock_guard lock(guard);
        // The swap empties the queue under the lock and the listeners run after its release, so
        // one that calls Receive does not deadlock.
        links.swap(waiting);
    }
    for (const std::string& link : links)
        if (IsShortEnough(link)) received.Raise(link);
}

}  // namespace platform
