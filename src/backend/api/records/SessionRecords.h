#pragma once

#include "platform/base/Describe.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService::Sessions {

struct CreateGameSessionDto {
    Json SessionInfo;

    BOOST_DESCRIBE_CLASS(CreateGameSessionDto, (), (SessionInfo), (), ())
};

struct GameSessionModelDto {
    int32_t Id = 0;
    int32_t UserId = 0;
    Json SessionInfo;  // as it was sent

    BOOST_DESCRIBE_CLASS(GameSessionModelDto, (), (Id, UserId, SessionInfo), (), ())
};

}  // namespace Fenn::GamingService::Sessions
