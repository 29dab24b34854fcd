#include "backend/progress/ActivityProgressTrackerManager.h"

#include <map>

#include <fmt/format.h>

#include "backend/http/HttpErrors.h"
#include "platform/base/Log.h"
#include "platform/description/Records.h"
#include "platform/tasks/Waits.h"

namespace Fenn::GameData {

using GamingService::IGameSavesService;
using Models::UserData;

// What is played before anybody is known is cached under this number, until the first user takes it over. The
// backend knows nothing of it.
constexpr int32_t nobody = 0;

namespace {

struct RemoteSave {
    std::optional<UserData> record;
    bool isTold = false;  // the server has told it, or that there is none of use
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
        remote.isTold = true;
        remote.record = ReadSave(info.SaveData, configVersion);
        if (remote.record->ActivityCompleteCount.IsEmpty()) remote.record.reset();
    } catch (const Networking::ConnectionError&) {
    } catch (const Error& error) {
        remote.isTold |= dynamic_cast<const Networking::NotFoundError*>(&error) ||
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

// Counting begins at once, before any request. A user without a record of his own may have one on the server,
// which a new one would beat: what he plays until that is known counts as nobody's.
static std::shared_ptr<UserData> FirstRecord(IGameSavesService& saves, int32_t userId,
                                             int32_t configVersion) {
    std::optional<UserData> record = LoadPlayed(saves, userId, configVersion);
    if (!record) record = LoadPlayed(saves, nobody, configVersion);
    return std::make_shared<UserData>(record.value_or(UserData{.ConfigVersion = configVersion}));
}

// Adds what others have left. Gives their emptied records, which are to be stored in the same write: nothing
// counts twice.
static std::map<int32_t, UserData> TakeOver(IGameSavesService& saves, std::vector<int32_t> others,
                                            UserData& heir) {
    std::map<int32_t, UserData> emptied;
    others.push_back(nobody);
    std::erase(others, heir.UserId);
    for (const int32_t other : others) {
        const std::optional<UserData> left = LoadPlayed(saves, other, heir.ConfigVersion);
        if (!left) continue;
        for (const auto& [activity, count] : left->ActivityCompleteCount)
            heir.ActivityCompleteCount[activity] += count;
        emptied[other] = {.ConfigVersion = heir.ConfigVersion, .UserId = other};
    }
    return emptied;
}

Task<> ActivityProgressTrackerManager::SwitchToCurrentUser() {
    const int run = ++lastRun;
    if (!projectSettings) co_await WaitUntil([this] { return bool(projectSettings); });
    if (run != lastRun) co_return;

    const Ref<GamingService::Runtime::IGameSessionManager> session =
        gamingServicesFactory->GetGameSessionManager();
    const int32_t userId = session->UserId();
    const int32_t version = projectSettings->GetGameDataConfig()->Version;
    const std::string gameCode = projectSettings->GetGamingServiceSettings()->gameCode;
    const Ref<IGameSavesService> saves = co_await gamingServicesFactory->GetGameSavesService();
    const Ref<GamingService::ITokenManager> device = co_await gamingServicesFactory->GetTokenManager();
    if (!activityProgressTracker->GetUserData())
        activityProgressTracker->SwitchUser(FirstRecord(*saves, userId, version));
    if (!gamingServicesFactory->IsAuthorised()) co_return;

    RemoteSave remote;
    if (userId != nobody) remote = co_await LoadRemoteSave(saves, gameCode, userId, version);
    if (run != lastRun) co_return;

    // Nothing waits from here on, or an activity completed meanwhile would be lost.
    std::optional<UserData> chosen = LoadPlayed(*saves, userId, version);
    if (remote.record && (!chosen || remote.record->Timestamp > chosen->Timestamp)) chosen = remote.record;

    if (!chosen)
        chosen = {.ConfigVersion = version,
                  .AccountId = fmt::format("{}.{}", device->ClientId().ToText(), device->AccountId())};
    chosen->UserId = userId;

    std::map<int32_t, UserData> records;
    if (remote.isTold) records = TakeOver(*saves, session->FormerUsers(), *chosen);
    records[userId] = std::move(*chosen);
    saves->CacheSaveData(records);
    if (remote.isTold) session->ForgetFormerUsers();
    activityProgressTracker->SwitchUser(std::make_shared<UserData>(std::move(records[userId])));
}

}  // namespace Fenn::GameData
