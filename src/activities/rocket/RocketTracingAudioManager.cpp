#include "activities/rocket/RocketTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Rocket::RocketTracingAudioManager)
