/*
 * Counts completed activities in the current record and derives statistics from it. Calls that
 * come early wait: a switch for the configuration, the others for a record. Since a record is set
 * only after the configuration was there, those need no wait of their own for it.
 */
#include "backend/progress/ActivityProgressTracker.h"

#include <fmt/format.h>

#include "platform/tasks/Waits.h"

namespace Fenn::GameData {

void ActivityProgressTracker::SwitchUser(std::shared_ptr<Models::UserData> newUserData) {
    Detach(SwitchWhenConfigured(std::move(newUserData)));
}

Task<> ActivityProgressTracker::SwitchWhenConfigured(std::shared_ptr<Models::UserData> newUserData) {
    if (!gameDataConfig) co_await WaitUntil([this] { return gameDataConfig != nullptr; });
    userData = std::move(newUserData);
}

Task<> ActivityProgressTracker::WaitForRecord() {
    if (!userData) co_await WaitUntil([this] { return userData != nullptr; });
}

Task<> ActivityProgressTracker::TrackActivityComplete(std::string themeName, std::string activityType,
                                                      int32_t index) {
    co_await WaitForRecord();
    // "farm", "sort" and 2 give "farm_sort_2", the form that Statistics.cpp takes apart again.
    ++userData->ActivityCompleteCount[fmt::format("{}_{}_{}", themeName, activityType, index)];
}

Task<Models::Statistics> ActivityProgressTracker::GetStatistics() {
    co_await WaitForRecord();
    co_return Models::Statistics::Of(*userData, *gameDataConfig);
}

}  // namespace Fenn::GameData
