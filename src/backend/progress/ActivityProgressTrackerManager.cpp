#include "backend/progress/ActivityProgressTrackerManager.h"

#include <fmt/format.h>

#include "backend/http/HttpErrors.h"
#include "platform/base/Log.h"
#include "platform/description/Records.h"
#include "platform/tasks/Waits.h"

namespace Fenn::GameData {

using GamingService::IGameSavesService;
using Models::UserData;

// What is played before the first sign-in is cached under this number, until a new user takes it over. The
// backend knows nothing of it.
constexpr int32_t nobody = 0;

namespace {

struct RemoteSave {
    std::optional<UserData> record;
    bool isNone = false;  // the server says that there is none
};

}  // namespace

// The version is -1 when the save does not tell it.
static bool IsConfigVersionMatching(const Json& saveData, int32_t configVersion, int32_t& remoteVersion) {
    const auto version = saveData.find("ConfigVersion");
    remoteVersion = version == saveData.end() ? -1 : FromJson<int32_t>(*version, {.citesText = false});
    return version != saveData.end() && remoteVersion == configVersion;
}

static UserData ReadSave(const Json& saveData, int32_t configVersion) {
    int32_t remoteVersion;
    if (!IsConfigVersionMatching(saveData, configVersion, remoteVersion))
        throw Error(fmt::format("Game save data version {} is different than config version {}",
                                remoteVersion, configVersion));
    return FromJson<UserData>(saveData, {.citesText = false});
}

// Whatever is wrong with it, the child plays on with what this device knows.
static Task<RemoteSave> LoadRemoteSave(Ref<IGameSavesService> saves, std::string gameCode, int32_t userId,
                                       int32_t configVersion) {
    RemoteSave remote;
    try {
        const GamingService::GameSaves::GameSaveInfo info =
            co_await saves->GetLastUserGameSave(gameCode, userId);
        remote.isNone = info.SaveData.empty();
        remote.record = ReadSave(info.SaveData, configVersion);
    } catch (const Networking::ConnectionError&) {
    } catch (const Error& error) {
        remote.isNone |= dynamic_cast<const Networking::NotFoundError*>(&error) ||
                         dynamic_cast<const Networking::NoContentError*>(&error) ||
                         dynamic_cast<const Networking::EmptyAnswerError*>(&error);
        Log::Exception(error);
    }
    co_return remote;
}

// An empty record may come from a start without a server, and counts as none.
static std::optional<UserData> LoadPlayed(IGameSavesService& saves, int32_t userId, int32_t configVersion) {
    std::optional<UserData> record = saves.LoadCachedSaveData<UserData>(userId, configVersion);
    if (record && record->ActivityCompleteCount.IsEmpty()) record.reset();
    return record;
}

ActivityProgressTrackerManager::ActivityProgressTrackerManager(
    Ref<GamingService::IGamingServicesFactory> factory, Ref<IActivityProgressTracker> tracker)
    : gamingServicesFactory(std::move(factory)), activityProgressTracker(std::move(tracker)) {
    gamingServicesFactory->OnAccountIdUpdated().Add(
        this, [this](const GamingService::AccountGameSession&) { Detach(SwitchToCurrentUser()); });
}

void ActivityProgressTrackerManager::InternalInitialize(Ref<BackendHub::IProjectSettings> settings) {
    activityProgressTracker->InternalInitialize(BackendHub::Present(settings->GetGameDataConfig()));
    projectSettings = std::move(settings);
}

Task<> ActivityProgressTrackerManager::SwitchToCurrentUser() {
    const int run = ++lastRun;
    if (!projectSettings) co_await WaitUntil([this] { return bool(projectSettings); });
    if (run != lastRun) co_return;

    const int32_t userId = gamingServicesFactory->GetGameSessionManager()->UserId();
    const int32_t version = projectSettings->GetGameDataConfig()->Version;
    const std::string gameCode = projectSettings->GetGamingServiceSettings()->gameCode;
    const Ref<IGameSavesService> saves = co_await gamingServicesFactory->GetGameSavesService();
    const Ref<GamingService::ITokenManager> device = co_await gamingServicesFactory->GetTokenManager();
    RemoteSave remote;
    if (userId != nobody) remote = co_await LoadRemoteSave(saves, gameCode, userId, version);
    if (run != lastRun) co_return;

    // Nothing waits from here on, or an activity completed meanwhile would be lost.
    std::optional<UserData> chosen = LoadPlayed(*saves, userId, version);
    if (remote.record && (!chosen || remote.record->Timestamp > chosen->Timestamp)) chosen = remote.record;

    const bool isNew = !chosen && remote.isNone;
    const std::optional<UserData> firstPlay = isNew ? LoadPlayed(*saves, nobody, version) : std::nullopt;
    if (!chosen) {
        chosen = firstPlay.value_or(UserData{.ConfigVersion = version});
        chosen->AccountId = fmt::format("{}.{}", device->ClientId().ToText(), device->AccountId());
    }
    chosen->UserId = userId;

    const auto record = std::make_shared<UserData>(std::move(*chosen));
    saves->CacheSaveData(userId, *record);
    if (firstPlay) {
        UserData nothing{.ConfigVersion = version};
        saves->CacheSaveData(nobody, nothing);
    }
    activityProgressTracker->SwitchUser(record);
}

}  // namespace Fenn::GameData
