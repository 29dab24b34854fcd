#pragma once

#include <optional>

#include "backend/progress/GameDataConfig.h"
#include "backend/progress/UserData.h"

namespace Fenn::GameData::Models {

// What parents are told about their child's play.
struct Statistics {
    int32_t Version = 0;
    int32_t ActivitiesCompleted = 0;  // different ones
    std::optional<NameIconEntry> FavouriteActivity;
    std::vector<NameIconEntry> Top3Skills;  // three at most
    std::optional<NameIconEntry> FavouriteSong;

    static Statistics Of(const UserData& userData, const GameDataConfig& config);
};

}  // namespace Fenn::GameData::Models
