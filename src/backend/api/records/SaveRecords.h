#pragma once

#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/description/Describe.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService::GameSaves {

struct CreateSaveRequestDto {
    platform::Json SaveData;

    BOOST_DESCRIBE_CLASS(CreateSaveRequestDto, (), (SaveData), (), ())
    friend void Mark(platform::Marks<CreateSaveRequestDto>& marks);
};

struct GameSaveInfo {
    int32_t Id = 0;
    int32_t UserId = 0;
    platform::Json SaveData;
    std::optional<std::string> FirstGameVersion;
    std::optional<std::string> LastGameVersion;
    platform::DateTime UpdatedAt;
    platform::DateTime CreatedAt;

    BOOST_DESCRIBE_CLASS(GameSaveInfo, (),
                         (Id, UserId, SaveData, FirstGameVersion, LastGameVersion, UpdatedAt, CreatedAt), (),
                         ())
    friend void Mark(platform::Marks<GameSaveInfo>& marks);
};

}  // namespace Fenn::GamingService::GameSaves
