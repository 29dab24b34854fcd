#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/description/Json.h"

namespace Fenn::GamingService::Configs {

// Another document, which some of the players get.
struct ConfigOverrideDto {
    int32_t Weight = 0;
    std::optional<std::string> Name;
    Json Data;

    BOOST_DESCRIBE_CLASS(ConfigOverrideDto, (), (Weight, Name, Data), (), ())
};

struct ConfigUpdateModelDto {
    Json Data;
    std::optional<std::vector<ConfigOverrideDto>> Overrides;

    BOOST_DESCRIBE_CLASS(ConfigUpdateModelDto, (), (Data, Overrides), (), ())
};

struct CreateConfigRequestDto {
    std::optional<std::string> Version;
    std::optional<std::string> ConfigCode;
    Json Data;
    std::optional<std::vector<ConfigOverrideDto>> Overrides;

    BOOST_DESCRIBE_CLASS(CreateConfigRequestDto, (), (Version, ConfigCode, Data, Overrides), (), ())
};

struct GameConfigModelDto {
    int32_t Id = 0;
    std::optional<std::string> GameCode;
    std::optional<std::string> ConfigCode;
    std::optional<std::string> Version;
    Json Data;
    std::optional<std::vector<ConfigOverrideDto>> Overrides;

    BOOST_DESCRIBE_CLASS(GameConfigModelDto, (), (Id, GameCode, ConfigCode, Version, Data, Overrides), (), ())
};

}  // namespace Fenn::GamingService::Configs
