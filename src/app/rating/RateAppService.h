/*
 * Passes rating requests straight on to the rate manager it was given, so callers depend on
 * IRateAppService and not on how the player is asked.
 */
#pragma once

#include "app/rating/RateManagers.h"

namespace Varrow::Tindle::Services {

class IRateAppService {
public:
    virtual ~IRateAppService() = default;
    virtual void ShowRate(CancellationToken token) = 0;
};

class RateAppService : public IRateAppService {
public:
    explicit RateAppService(Ref<Fenn::RateManager::IRateManager> rateManager)
        : _rateManager(std::move(rateManager)) {}
    void ShowRate(CancellationToken token) override { _rateManager->ShowRate(token); }

private:
    Ref<Fenn::RateManager::IRateManager> _rateManager;
};

}  // namespace Varrow::Tindle::Services
