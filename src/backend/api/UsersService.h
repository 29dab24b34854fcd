/*
 * Declares the backend calls for an account's users, as an interface and the class that carries
 * them out over HTTP. GameSessionManager works through the interface: it lists the users to check
 * the stored one, and creates one if the list is empty.
 */
#pragma once

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/UserRecords.h"
#include "backend/http/IApiClient.h"

namespace Fenn::GamingService {

// The children of an account.
class IUsersService {
public:
    virtual ~IUsersService() = default;
    // The list may be empty, so look before taking its first entry.
    virtual Task<std::vector<Users::FullUserInfo>> GetUsers() = 0;
    virtual Task<Users::FullUserInfo> CreateUser(CreateUserRequestDto requestDto) = 0;
    virtual Task<Users::FullUserInfo> GetUser(int32_t userId) = 0;
    virtual Task<Users::FullUserInfo> UpdateUser(int32_t userId, Users::UpdateUserRequestDto requestDto) = 0;
    // The task may succeed and still bring no text; an empty optional is not a failure.
    virtual Task<std::optional<std::string>> DeleteUser(int32_t userId) = 0;
};

class UsersService : public IUsersService {
public:
    UsersService(const GameService::GamingServiceSettings& settings, Ref<Networking::IApiClient> apiClient,
                 Ref<ITokenManager> tokenManager);

    Task<std::vector<Users::FullUserInfo>> GetUsers() override;
    Task<Users::FullUserInfo> CreateUser(CreateUserRequestDto requestDto) override;
    Task<Users::FullUserInfo> GetUser(int32_t userId) override;
    Task<Users::FullUserInfo> UpdateUser(int32_t userId, Users::UpdateUserRequestDto requestDto) override;
    Task<std::optional<std::string>> DeleteUser(int32_t userId) override;

private:
    Networking::ApiRequest Request() const;
    // The same as Request, with the user's number added to the path; for calls about a single
    // user.
    Networking::ApiRequest RequestFor(int32_t userId) const;

    // Joined from the settings on construction. The settings themselves are not kept, so they need
    // not outlive the constructor, and later changes to them are not seen.
    std::string endpointUrl;
    Ref<Networking::IApiClient> apiClient;
    Ref<ITokenManager> tokenManager;
};

}  // namespace Fenn::GamingService
