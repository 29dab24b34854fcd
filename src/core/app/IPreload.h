#pragma once

#include <memory>

#include "platform/tasks/Task.h"

namespace Olm_Core::Utils::Preload {

// Gets assets ready before an activity starts.
class IPreloader {
public:
    virtual ~IPreloader() = default;
    virtual Task<> Preload(CancellationToken ct) = 0;
};

class IPreload {
public:
    virtual ~IPreload() = default;
    virtual std::shared_ptr<IPreloader> GetPreloader() = 0;
};

// For activities that need nothing.
class NoPreload : public IPreloader {
public:
    static const std::shared_ptr<IPreloader>& Instance() {
        static const std::shared_ptr<IPreloader> instance = std::make_shared<NoPreload>();
        return instance;
    }
    Task<> Preload(CancellationToken) override { return {}; }
};

}  // namespace Olm_Core::Utils::Preload
