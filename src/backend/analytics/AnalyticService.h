#pragma once

#include <deque>

#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/analytics/IAnalyticsAdapter.h"
#include "platform/values/Timer.h"

namespace Fenn::Analytic {

// An event on its way: a stamped envelope around its own data.
struct AnalyticEvent {
    std::string SessionGuid;
    int32_t EventIndex = 0;  // within its session
    std::string EventName;
    std::string EventData;  // JSON, sent as a text
    DateTime CreatedAt;
    int32_t ActiveTime = 0;  // seconds
    std::string InstallGuid;
    std::optional<std::string> GameId;  // left out when there is none
    int32_t UserId = 0;
    int32_t AccountId = 0;
    std::string AppVersion;

    BOOST_DESCRIBE_CLASS(AnalyticEvent, (),
                         (SessionGuid, EventIndex, EventName, EventData, CreatedAt, ActiveTime, InstallGuid,
                          GameId, UserId, AccountId, AppVersion),
                         (), ())
};

// Numbers the events of a session, gathers them until it is quiet, and sends them one by one, in order. What
// has not been sent when the app ends is lost.
class AnalyticService : public IAnalyticService,
                        public Olm_Core::EnvCore::Analytics::IAnalyticsAdapter,
                        public Living {
public:
    static constexpr const char* PLAYER_REFS_KEY_INSTALLGUID = "PlayerRefsKeyInstallGuid";

    AnalyticService(Ref<Networking::IDataSender> sender, std::shared_ptr<const AnalyticSettings> settings,
                    Ref<Foundation::ISessionTimeTracker> sessionTimeTracker,
                    std::shared_ptr<IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery,
                    Ref<Foundation::Storage::IStorageManager> storageManager);

    void Fire(const Olm_Core::EnvCore::Analytics::AnalyticParameters& parameters) override;

    // The last failure to send that was no matter of connection, or none.
    const CaughtError& LastException() const { return lastException; }

protected:
    void LogRecord(AnalyticEventType type, std::string eventData, std::optional<DateTime> eventTime) override;

private:
    enum class Outcome { Sent, NoConnection };

    void InitInstallGuid();
    void ResetSession();
    void Push(std::string name, std::string data, std::optional<DateTime> time);
    void EnqueueEvents(const std::vector<AnalyticEvent>& batch);
    Task<> ProcessEventQueue();
    Task<> ProcessAndSendEvent(AnalyticEvent event);
    Task<Outcome> Send(std::string eventName, std::string body);
    double GetExponentialBackoffDelay(int attempts) const;  // seconds

    Ref<Networking::IDataSender> sender;
    std::shared_ptr<const AnalyticSettings> settings;
    Ref<Foundation::ISessionTimeTracker> sessionTimeTracker;
    std::shared_ptr<IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery;
    Ref<Foundation::Storage::IStorageManager> storageManager;

    std::string installGuid;
    std::string sessionGuid;
    int32_t eventIndex = 0;
    QuietBatches<AnalyticEvent> eventSubject;
    std::deque<AnalyticEvent> eventQueue;
    bool isProcessingEvents = false;
    CaughtError lastException;
};

}  // namespace Fenn::Analytic
