#pragma once

#include "backend/api/SessionsService.h"
#include "backend/api/UsersService.h"
#include "core/storage/StorageManager.h"

namespace Fenn::GamingService {

// Gives the services that a session needs, as soon as they exist. Whoever makes the services implements it.
class ISessionServices {
public:
    virtual ~ISessionServices() = default;
    virtual Task<Ref<IUsersService>> GetUsersService() = 0;
    virtual Task<Ref<ISessionsService>> GetSessionService() = 0;
};

namespace Runtime {

class IGameSessionManager {
public:
    virtual ~IGameSessionManager() = default;
    virtual int32_t SessionId() const = 0;  // 0 until the first session of this run is open
    virtual int32_t UserId() const = 0;     // 0 when there is none

    // Those of lost accounts, whose progress waits for the user of the next one.
    virtual std::vector<int32_t> FormerUsers() const = 0;
    virtual void ForgetFormerUsers() = 0;  // but not the present one
};

// Which child of the account plays here, and in which session.
class GameSessionManager : public IGameSessionManager, public Living {
public:
    GameSessionManager(Ref<ISessionServices> services,
                       Ref<Foundation::Storage::IStorageManager> storageManager);

    int32_t SessionId() const override { return sessionId; }
    int32_t UserId() const override;
    void SetUserId(int32_t userId);
    std::vector<int32_t> FormerUsers() const override;
    void ForgetFormerUsers() override;

    // The account of the present user is lost.
    void LeaveUser();

    // Makes sure that the account has a user, and opens a session for the one that plays here.
    Task<> CreateGameSession();

private:
    Task<int32_t> EnsureUserId();
    void SetFormerUsers(const std::vector<int32_t>& users);

    Ref<ISessionServices> services;
    Ref<Foundation::Storage::IStorageManager> storageManager;
    int32_t sessionId = 0;
};

}  // namespace Runtime

}  // namespace Fenn::GamingService
