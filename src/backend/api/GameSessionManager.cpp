#include "backend/api/GameSessionManager.h"

#include <algorithm>

#include "platform/description/Json.h"

namespace Fenn::GamingService::Runtime {

using Foundation::Storage::StorageType;
using Users::FullUserInfo;

constexpr const char* userIdKey = "GameSessionManager_GameUserId";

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

Task<> GameSessionManager::CreateGameSession() {
    const int32_t userId = co_await EnsureUserId();
    const Ref<ISessionsService> sessions = co_await services->GetSessionService();
    const Sessions::GameSessionModelDto session =
        co_await sessions->CreateGameSession(userId, {.SessionInfo = Json::object()});
    sessionId = session.Id;
}

Task<int32_t> GameSessionManager::EnsureUserId() {
    const Ref<IUsersService> users = co_await services->GetUsersService();
    const std::vector<FullUserInfo> known = co_await users->GetUsers();
    const int32_t stored = UserId();
    if (std::ranges::find(known, stored, &FullUserInfo::Id) != known.end()) co_return stored;

    const FullUserInfo chosen = known.empty() ? co_await users->CreateUser({"Player"}) : known.front();
    SetUserId(chosen.Id);
    co_return chosen.Id;
}

}  // namespace Fenn::GamingService::Runtime
