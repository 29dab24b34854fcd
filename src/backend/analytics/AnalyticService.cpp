#include "backend/analytics/AnalyticService.h"

#include <algorithm>
#include <cmath>

#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>

#include "backend/analytics/WireNames.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/Url.h"
#include "platform/base/Log.h"
#include "platform/description/Json.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Fenn::Analytic::AnalyticEvent)

namespace Fenn::Analytic {

using Foundation::Storage::StorageType;
using Olm_Core::EnvCore::Analytics::AnalyticParameters;

constexpr const char* eventTypeKey = "event_type";

void Mark(platform::Marks<AnalyticEvent>& marks) { UseWireNames(marks); }

AnalyticService::AnalyticService(platform::Ref<Networking::IDataSender> sender,
                                 std::shared_ptr<const AnalyticSettings> givenSettings,
                                 platform::Ref<Foundation::ISessionTimeTracker> tracker,
                                 std::shared_ptr<IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery,
                                 platform::Ref<Foundation::Storage::IStorageManager> storageManager)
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
    installGuid = platform::Guid::New().ToText();
    storageManager->Save(StorageType::Preferences, PLAYER_REFS_KEY_INSTALLGUID, installGuid);
}

void AnalyticService::ResetSession() {
    sessionGuid = platform::Guid::New().ToText();
    eventIndex = 0;
}

void AnalyticService::LogRecord(AnalyticEventType type, std::string eventData,
                                std::optional<platform::DateTime> eventTime) {
    Push(boost::describe::enum_to_string(type, ""), std::move(eventData), eventTime);
}

void AnalyticService::Fire(const AnalyticParameters& parameters) {
    const auto* const type = parameters.Find(eventTypeKey);
    const auto* const name = type ? std::get_if<std::string>(type) : nullptr;
    if (!name) throw platform::ArgumentError("An event needs its name under \"event_type\".");

    platform::Json data = platform::Json::object();
    const platform::WritingRules rules;
    for (const auto& [key, value] : parameters) {
        if (key == eventTypeKey) continue;
        platform::Writer writer(data[key], rules);
        std::visit([&](const auto& held) { platform::Write(held, writer); }, value);
    }
    Push(*name, platform::WriteJson(data), {});
}

void AnalyticService::Push(std::string name, std::string data, std::optional<platform::DateTime> time) {
    if (!Networking::Url::Parse(settings->endpointUrl)) return;  // nobody wants to know

    const platform::Runtime& runtime = platform::Runtime::Running();
    eventSubject.Add({
        .SessionGuid = sessionGuid,
        .EventIndex = eventIndex++,
        .EventName = std::move(name),
        .EventData = std::move(data),
        .CreatedAt = time.value_or(runtime.clock.UtcNow()),
        .ActiveTime = int32_t(std::lrint(sessionTimeTracker->ActiveSessionTime())),
        .InstallGuid = installGuid,
        .GameId = settings->gameId.empty() ? std::nullopt : std::optional(settings->gameId),
        .UserId = analyticsGlobalParamsQuery->UserId(),
        .AccountId = analyticsGlobalParamsQuery->AccountId(),
        .AppVersion = runtime.facts.appVersion,
    });
}

void AnalyticService::EnqueueEvents(const std::vector<AnalyticEvent>& batch) {
    eventQueue.insert(eventQueue.end(), batch.begin(), batch.end());
    if (!isProcessingEvents) platform::Detach(ProcessEventQueue());
}

// A failure ends it; what is left in the queue goes with the next batch.
platform::Task<> AnalyticService::ProcessEventQueue() {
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

platform::Task<> AnalyticService::ProcessAndSendEvent(AnalyticEvent event) {
    const std::string body = platform::WriteJsonOf(event, {.nullMembers = false});
    const int32_t mostAttempts = settings->retrySettings.MaxRetryAttempts;
    for (int attempts = 1; attempts <= mostAttempts; ++attempts) {
        if (co_await Send(event.EventName, body) == Outcome::Sent) co_return;
        co_await platform::Delay(GetExponentialBackoffDelay(attempts));
    }
    platform::Log::Error(fmt::format("Failed to send event \"{}\" after {} attempts. Dropping event.",
                                     event.EventName, mostAttempts));
}

// Its own credentials are all that goes with an event; a refusal is final.
platform::Task<AnalyticService::Outcome> AnalyticService::Send(std::string eventName, std::string body) {
    const Networking::TextDictionary headers = {{"Content-Type", "application/json"},
                                                {"Authorization", "Basic " + settings->basicAuthHeader}};
    try {
        co_await sender->SendData(body, settings->endpointUrl, headers, Networking::ApiHttpMethod::POST,
                                  Networking::WhenUnauthorized::Fail);
        co_return Outcome::Sent;
    } catch (const Networking::ConnectionError&) {
        platform::Log::Warning(fmt::format(
            "Fenn.Analytic.AnalyticService: Connection error when sending event \"{}\". retrying.",
            eventName));
        co_return Outcome::NoConnection;
    } catch (const platform::Error& error) {
        lastException = platform::Caught();
        platform::Log::Error(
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
