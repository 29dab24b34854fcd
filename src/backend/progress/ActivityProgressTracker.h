#pragma once

#include "backend/progress/Statistics.h"
#include "platform/tasks/Task.h"

namespace Fenn::GameData {

// Counts what the current child completes.
class IActivityProgressTracker {
public:
    virtual ~IActivityProgressTracker() = default;

    virtual void InternalInitialize(std::shared_ptr<const GameDataConfig> config) = 0;

    // Takes effect as soon as there is a configuration.
    virtual void SwitchUser(std::shared_ptr<Models::UserData> newUserData) = 0;

    // Both wait until there is a current record. Saving what was counted is the caller's part.
    virtual Task<> TrackActivityComplete(std::string themeName, std::string activityType, int32_t index) = 0;
    virtual Task<Models::Statistics> GetStatistics() = 0;

    virtual std::shared_ptr<Models::UserData> GetUserData() const = 0;  // the current record, or none
};

class ActivityProgressTracker : public IActivityProgressTracker, public Living {
public:
    void InternalInitialize(std::shared_ptr<const GameDataConfig> config) override {
        gameDataConfig = std::move(config);
    }
    void SwitchUser(std::shared_ptr<Models::UserData> newUserData) override;
    Task<> TrackActivityComplete(std::string themeName, std::string activityType, int32_t index) override;
    Task<Models::Statistics> GetStatistics() override;
    std::shared_ptr<Models::UserData> GetUserData() const override { return userData; }

private:
    Task<> SwitchWhenConfigured(std::shared_ptr<Models::UserData> newUserData);
    Task<> WaitForRecord();

    std::shared_ptr<const GameDataConfig> gameDataConfig;
    std::shared_ptr<Models::UserData> userData;
};

}  // namespace Fenn::GameData
