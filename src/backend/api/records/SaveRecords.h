#pragma once

#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService::GameSaves {

struct CreateSaveRequestDto {
    Json SaveData;

    BOOST_DESCRIBE_CLASS(CreateSaveRequestDto, (), (SaveData), (), ())
};

struct GameSaveInfo {
    int32_t Id = 0;
    int32_t UserId = 0;
    Json SaveData;
    std::optional<std::string> FirstGameVersion;
    std::optional<std::string> LastGameVersion;
    DateTime UpdatedAt;
    DateTime CreatedAt;

    BOOST_DESCRIBE_CLASS(GameSaveInfo, (),
                         (Id, UserId, SaveData, FirstGameVersion, LastGameVersion, UpdatedAt, CreatedAt), (),
                         ())
};

}  // namespace Fenn::GamingService::GameSaves
