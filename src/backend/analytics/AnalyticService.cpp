#include "backend/analytics/AnalyticService.h"

#include <algorithm>
#include <cmath>

#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>

#include "backend/http/HttpErrors.h"
#include "backend/http/Url.h"
#include "platform/base/Log.h"
#include "platform/description/Json.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::AnalyticEvent)

namespace Fenn::Analytic {

using Foundation::Storage::StorageType;
using Olm_Core::EnvCore::Analytics::AnalyticParameters;

constexpr const char* eventTypeKey = "event_type";

AnalyticService::AnalyticService(Ref<Networking::IDataSender> sender,
                                 std::shared_ptr<const AnalyticSettings> givenSettings,
                                 Ref<Foundation::ISessionTimeTracker> tracker,
                                 std::shared_ptr<IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery,
                                 Ref<Foundation::Storage::IStorageManager> storageManager)
    : sender(std::move(sender)),
      settings(std::move(givenSettings)),
      sessionTimeTracker(std::move(tracker)),
      analyticsGlobalParamsQuery(std::move(analyticsGlobalParamsQuery)),
      storageManager(std::move(storageManager)),
      eventSubject(settings->throttleSeconds) {
    InitInstallGuid();
    ResetSession();
    eventSubject.Closed().Add(this, &AnalyticService::EnqueueEvents);
    sessionTimeTracker->OnSessionReset().Add(this, &AnalyticService::ResetSession);
}

void AnalyticService::InitInstallGuid() {
    storageManager->RegisterKeys<std::string>(StorageType::Preferences, true, {PLAYER_REFS_KEY_INSTALLGUID});
    installGuid = storageManager->Load<std::string>(StorageType::Preferences, PLAYER_REFS_KEY_INSTALLGUID);
    if (!installGuid.empty()) return;
    installGuid = The<Random>().NewGuid().ToText();
    storageManager->Save(StorageType::Preferences, PLAYER_REFS_KEY_INSTALLGUID, installGuid);
}

void AnalyticService::ResetSession() {
    sessionGuid = The<Random>().NewGuid().ToText();
    eventIndex = 0;
}

void AnalyticService::LogRecord(AnalyticEventType type, std::string eventData,
                                std::optional<DateTime> eventTime) {
    Push(boost::describe::enum_to_string(type, ""), std::move(eventData), eventTime);
}

void AnalyticService::Fire(const AnalyticParameters& parameters) {
    const auto* const type = parameters.Find(eventTypeKey);
    const auto* const name = type ? std::get_if<std::string>(type) : nullptr;
    if (!name) throw ArgumentError("An event needs its name under \"event_type\".");

    Json data = Json::object();
    const WritingRules rules;
    for (const auto& [key, value] : parameters) {
        if (key == eventTypeKey) continue;
        Writer writer(data[key], rules);
        std::visit([&](const auto& held) { Write(held, writer); }, value);
    }
    Push(*name, WriteJson(data), {});
}

void AnalyticService::Push(std::string name, std::string data, std::optional<DateTime> time) {
    if (!Networking::Url::Parse(settings->endpointUrl)) return;  // nobody wants to know

    eventSubject.Add({
        .SessionGuid = sessionGuid,
        .EventIndex = eventIndex++,
        .EventName = std::move(name),
        .EventData = std::move(data),
        .CreatedAt = time.value_or(The<Clock>().UtcNow()),
        .ActiveTime = int32_t(std::lrint(sessionTimeTracker->ActiveSessionTime())),
        .InstallGuid = installGuid,
        .GameId = settings->gameId.empty() ? std::nullopt : std::optional(settings->gameId),
        .UserId = analyticsGlobalParamsQuery->UserId(),
        .AccountId = analyticsGlobalParamsQuery->AccountId(),
        .AppVersion = The<Facts>().appVersion,
    });
}

void AnalyticService::EnqueueEvents(const std::vector<AnalyticEvent>& batch) {
    eventQueue.insert(eventQueue.end(), batch.begin(), batch.end());
    if (!isProcessingEvents) Detach(ProcessEventQueue());
}

// A failure ends it; what is left in the queue goes with the next batch.
Task<> AnalyticService::ProcessEventQueue() {
    isProcessingEvents = true;
    try {
        while (!eventQueue.empty()) {
            AnalyticEvent event = std::move(eventQueue.front());
            eventQueue.pop_front();
            co_await ProcessAndSendEvent(std::move(event));
        }
    } catch (...) {
        isProcessingEvents = false;
        throw;
    }
    isProcessingEvents = false;
}

Task<> AnalyticService::ProcessAndSendEvent(AnalyticEvent event) {
    const std::string body = WriteJsonOf(event, {.nullMembers = false});
    const int32_t mostAttempts = settings->retrySettings.MaxRetryAttempts;
    for (int attempts = 1; attempts <= mostAttempts; ++attempts) {
        if (co_await Send(event.EventName, body) == Outcome::Sent) co_return;
        co_await Delay(GetExponentialBackoffDelay(attempts));
    }
    Log::Error(fmt::format("Failed to send event \"{}\" after {} attempts. Dropping event.", event.EventName,
                           mostAttempts));
}

// Its own credentials are all that goes with an event; a refusal is final.
Task<AnalyticService::Outcome> AnalyticService::Send(std::string eventName, std::string body) {
    const Networking::TextDictionary headers = {{"Content-Type", "application/json"},
                                                {"Authorization", "Basic " + settings->basicAuthHeader}};
    try {
        co_await sender->SendData(body, settings->endpointUrl, headers, Networking::ApiHttpMethod::POST,
                                  Networking::Authority::OwnCredentials);
        co_return Outcome::Sent;
    } catch (const Networking::ConnectionError&) {
        Log::Warning(fmt::format(
            "Fenn.Analytic.AnalyticService: Connection error when sending event \"{}\". retrying.",
            eventName));
        co_return Outcome::NoConnection;
    } catch (const Error& error) {
        lastException = Caught();
        Log::Error(
            fmt::format("Fenn.Analytic.AnalyticService:  Failed to send event \"{}\": {}\n eventData: {}",
                        eventName, error.what(), body));
        throw;
    }
}

double AnalyticService::GetExponentialBackoffDelay(int attempts) const {
    const RetrySettings& retry = settings->retrySettings;
    return std::min(std::ldexp(double(retry.InitialRetryDelayInSeconds), attempts),
                    double(retry.MaxRetryDelayInSeconds));
}

}  // namespace Fenn::Analytic
