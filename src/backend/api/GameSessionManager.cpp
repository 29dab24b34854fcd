/*
 * Remembers which user plays on this device and opens the backend's sessions for that user.
 * CreateGameSession first lets EnsureUserId settle the user against the account's list, then asks
 * for the session service and keeps the new session's number. The user's number and the list of
 * former users live in the preferences, while the session's number lives only in memory. LeaveUser
 * puts the present user on the former list, and EnsureUserId takes that user off again if the
 * account still has them.
 */
#include "backend/api/GameSessionManager.h"

#include <algorithm>

#include "platform/description/Records.h"

namespace Fenn::GamingService::Runtime {

using Foundation::Storage::StorageType;
using Users::FullUserInfo;

constexpr const char* userIdKey = "GameSessionManager_GameUserId";
constexpr const char* formerUsersKey = "GameSessionManager_FormerUserIds";

GameSessionManager::GameSessionManager(Ref<ISessionServices> services,
                                       Ref<Foundation::Storage::IStorageManager> storage)
    : services(std::move(services)), storageManager(std::move(storage)) {
    storageManager->RegisterKeys<int32_t>(StorageType::Preferences, true, {userIdKey});
}

int32_t GameSessionManager::UserId() const {
    return storageManager->Load<int32_t>(StorageType::Preferences, userIdKey);
}

void GameSessionManager::SetUserId(int32_t userId) {
    storageManager->Save(StorageType::Preferences, userIdKey, userId);
}

std::vector<int32_t> GameSessionManager::FormerUsers() const {
    return ReadJsonAs<std::vector<int32_t>>(
        storageManager->Load<std::string>(StorageType::Preferences, formerUsersKey, "[]"));
}

void GameSessionManager::SetFormerUsers(const std::vector<int32_t>& users) {
    // The order counts in this comparison: [3, 5] over a stored [5, 3] is written, an equal list
    // is not.
    if (users != FormerUsers())
        storageManager->Save(StorageType::Preferences, formerUsersKey, WriteJsonOf(users));
}

void GameSessionManager::LeaveUser() {
    std::vector<int32_t> users = FormerUsers();
    // Erasing before appending keeps the list free of a second entry and moves the user to its
    // end: with user 5, [5, 3] becomes [3, 5]. The stored user number stays as it is.
    std::erase(users, UserId());
    if (UserId() != 0) users.push_back(UserId());
    SetFormerUsers(users);
}

void GameSessionManager::ForgetFormerUsers() {
    std::vector<int32_t> users = FormerUsers();
    // The present user can be on the list too, because LeaveUser does not clear the stored number.
    // With user 5, [3, 5] becomes [5].
    std::erase_if(users, [this](int32_t user) { return user != UserId(); });
    SetFormerUsers(users);
}

Task<> GameSessionManager::CreateGameSession() {
    const int32_t userId = co_await EnsureUserId();
    const Ref<ISessionsService> sessions = co_await services->GetSessionService();
    const Sessions::GameSessionModelDto session =
        co_await sessions->CreateGameSession(userId, {.SessionInfo = Json::object()});
    // Reached only when every step before it succeeded; after a failure the former number stays.
    sessionId = session.Id;
}

Task<int32_t> GameSessionManager::EnsureUserId() {
    const Ref<IUsersService> users = co_await services->GetUsersService();
    const std::vector<FullUserInfo> known = co_await users->GetUsers();
    const int32_t stored = UserId();
    // The stored number is kept only if the account still has that user, who then no longer counts
    // as former.
    if (std::ranges::find(known, stored, &FullUserInfo::Id) != known.end()) {
        std::vector<int32_t> former = FormerUsers();
        std::erase(former, stored);
        SetFormerUsers(former);
        co_return stored;
    }

    // The first user of the account is taken, and one is created only when the account has none.
    // The replaced number is not put on the former list here, so LeaveUser has to run before this
    // if it is to be remembered.
    const FullUserInfo chosen = known.empty() ? co_await users->CreateUser({"Player"}) : known.front();
    SetUserId(chosen.Id);
    co_return chosen.Id;
}

}  // namespace Fenn::GamingService::Runtime
