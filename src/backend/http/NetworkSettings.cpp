/*
 * Registers the settings type, from a source file so it happens once.
 */
#include "backend/http/NetworkSettings.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Networking::NetworkSettings)
