#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace Fenn::GamingService {

struct CreateUserRequestDto {
    std::optional<std::string> Name;  // 3 to 100 characters

    BOOST_DESCRIBE_CLASS(CreateUserRequestDto, (), (Name), (), ())
    friend void Mark(Marks<CreateUserRequestDto>& marks);
};

}  // namespace Fenn::GamingService

namespace Fenn::GamingService::Users {

// A child as the backend knows it.
struct FullUserInfo {
    int32_t Id = 0;
    std::optional<std::string> Name;
    std::optional<DateTime> LastPlayedAt;
    int32_t AccountId = 0;
    std::optional<std::string> LastPlayedGame;
    std::vector<std::string> GamesPlayed;
    DateTime UpdatedAt;
    DateTime CreatedAt;

    BOOST_DESCRIBE_CLASS(FullUserInfo, (),
                         (Id, Name, LastPlayedAt, AccountId, LastPlayedGame, GamesPlayed, UpdatedAt,
                          CreatedAt),
                         (), ())
};

struct UpdateUserRequestDto {
    std::optional<std::string> Name;  // 3 to 100 characters

    BOOST_DESCRIBE_CLASS(UpdateUserRequestDto, (), (Name), (), ())
    friend void Mark(Marks<UpdateUserRequestDto>& marks);
};

}  // namespace Fenn::GamingService::Users
