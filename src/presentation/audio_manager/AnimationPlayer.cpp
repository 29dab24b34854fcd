/*
 * Registers the player with the platform; its methods stand in the header.
 */
#include "presentation/audio_manager/AnimationPlayer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Animation::Runtime::AnimationPlayer)
