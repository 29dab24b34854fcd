/*
 * Runs the store's review prompt in two steps, request and then launch, and has a mock that only
 * logs.
 */
#include "app/rating/RateManagers.h"

#include "platform/device/StoreReview.h"

namespace Fenn::RateManager {

Task<bool> AndroidRateManager::RequestFlowOperationRoutine(CancellationToken token) {
    const std::string error = co_await The<StoreReview>().Request(token);
    // Empty text means success; with an error the prompt is not launched.
    if (!error.empty()) {
        Log::Warning("review info error: " + error);
        co_return false;
    }
    co_await The<StoreReview>().Launch(token);
    co_return true;
}

void MockRateManager::ShowRate(CancellationToken) { Log::Info("MockRateManager ShowRate()"); }

}  // namespace Fenn::RateManager
