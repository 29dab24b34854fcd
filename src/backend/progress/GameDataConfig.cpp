/*
 * Registers the configuration's described types, the nested ones before those that hold them.
 */
#include "backend/progress/GameDataConfig.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::GameData::Models::NameIconEntry)
PLATFORM_REGISTER(Fenn::GameData::Models::Activity)
PLATFORM_REGISTER(Fenn::GameData::Models::Theme)
PLATFORM_REGISTER(Fenn::GameData::GameDataConfig)
