/*
 * Registers the tracing classes and wakes the tracer with a sound manager that is not null, since
 * progress is told through it unchecked.
 */
#include "engines/tracing/PathTracer.h"

PLATFORM_REGISTER(Fenn::TraceCore::TracePaths)
PLATFORM_REGISTER(Fenn::TraceCore::TracingPathCanvas)
PLATFORM_REGISTER(Fenn::TraceCore::TraceMask)
PLATFORM_REGISTER(Fenn::TraceCore::TraceTutorial)
PLATFORM_REGISTER(Fenn::TraceCore::PathTracer)

namespace Fenn::TraceCore {

void PathTracer::OnWake() {
    Initialise(Camera::Main());
    audioManager = GetAudioManager();
    if (!audioManager) audioManager = silence;
}

}  // namespace Fenn::TraceCore
