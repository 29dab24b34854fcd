/*
 * Registers the voice of the mirror activity with the platform.
 */
#include "activities/mirror/BathTimeTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::BathTime::BathTimeTracingAudioManager)
