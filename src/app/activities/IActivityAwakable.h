#pragma once

#include "platform/tasks/Task.h"

namespace Plugins::Olm_Core::EnvCore {

// A part of an activity that must get ready before play begins.
class IActivityAwakable {
public:
    virtual ~IActivityAwakable() = default;
    virtual platform::Task<> AwakeActivity(platform::CancellationToken cancellationToken) = 0;
};

}  // namespace Plugins::Olm_Core::EnvCore
