#pragma once

#include "platform/description/Describe.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService::Sessions {

struct CreateGameSessionDto {
    platform::Json SessionInfo;

    BOOST_DESCRIBE_CLASS(CreateGameSessionDto, (), (SessionInfo), (), ())
    friend void Mark(platform::Marks<CreateGameSessionDto>& marks);
};

struct GameSessionModelDto {
    int32_t Id = 0;
    int32_t UserId = 0;
    platform::Json SessionInfo;  // as it was sent

    BOOST_DESCRIBE_CLASS(GameSessionModelDto, (), (Id, UserId, SessionInfo), (), ())
    friend void Mark(platform::Marks<GameSessionModelDto>& marks);
};

}  // namespace Fenn::GamingService::Sessions
