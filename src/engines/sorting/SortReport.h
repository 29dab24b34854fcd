#pragma once

#include "backend/analytics/SendEndEvent.h"
#include "backend/analytics/ThemeViewEvent.h"

namespace Fenn::Sorting {

// The record of the level that is played. It goes out once: at the level's end, or when the child leaves
// before.
class SortReport {
public:
    void Begin(Analytic::ThemeViewEvent theme, std::string itemName);
    void CountSort();
    void CountMiss();
    void Send(Ref<Analytic::IAnalyticServiceFactory> factory);  // nothing between two levels

private:
    std::optional<Analytic::SortEndEvent> record;
};

}  // namespace Fenn::Sorting
