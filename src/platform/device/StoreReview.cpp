/*
 * Plays the rating prompt as coroutines: Run awaits Request and goes on to Launch only when the
 * error text is empty. Each step logs, then waits for a frame.
 */
#include "platform/device/StoreReview.h"

#include "platform/base/Log.h"
#include "platform/device/StartOption.h"
#include "platform/tasks/Waits.h"

namespace platform {

Task<std::string> StoreReview::Request(CancellationToken token) {
    Log::Info("The store is asked for its rating prompt.");
    co_await NextFrame(token);
    // A missing option gives the empty text, which Run takes as consent.
    co_return FindStartOption("store-review").value_or("");
}

Task<> StoreReview::Launch(CancellationToken token) {
    Log::Info("The store shows its rating prompt.");
    co_await NextFrame(token);
}

Task<> StoreReview::Run(CancellationToken token) {
    const std::string error = co_await Request(token);
    if (error.empty()) co_await Launch(token);
}

}  // namespace platform
