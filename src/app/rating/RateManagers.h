#pragma once

#include "platform/tasks/Task.h"

namespace Fenn::RateManager {

// Asks the player to rate the app.
class IRateManager {
public:
    virtual ~IRateManager() = default;
    virtual void ShowRate(CancellationToken token) = 0;
};

// In the store's own prompt.
class AndroidRateManager : public IRateManager {
public:
    void ShowRate(CancellationToken token) override { Detach(RequestFlowOperationRoutine(token)); }

    // False when the store has refused. Whether the player has rated is not told.
    static Task<bool> RequestFlowOperationRoutine(CancellationToken token);
};

// Only tells the log.
class MockRateManager : public IRateManager {
public:
    void ShowRate(CancellationToken token) override;
};

}  // namespace Fenn::RateManager
