#pragma once

#include <string>
#include <variant>

#include "platform/base/DateTime.h"
#include "platform/base/Dictionary.h"

namespace Olm_Core::EnvCore::Analytics {

using AnalyticValue = std::variant<bool, int32_t, float, std::string, DateTime>;

// What an event tells, in this order. The entry "event_type" names the event.
using AnalyticParameters = Dictionary<std::string, AnalyticValue>;

// Somebody who passes the app's events on. Every adapter gets the same parameters.
class IAnalyticsAdapter {
public:
    virtual ~IAnalyticsAdapter() = default;
    virtual void Fire(const AnalyticParameters& parameters) = 0;
};

}  // namespace Olm_Core::EnvCore::Analytics
