#include "backend/analytics/EndEvents.h"

#include <fmt/format.h>

#include "backend/analytics/WireNames.h"

PLATFORM_REGISTER(Fenn::Analytic::ColoringEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::TracedItem)
PLATFORM_REGISTER(Fenn::Analytic::LettersEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::NumbersEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::ShapesEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::PuzzleEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::SortEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::RunnerEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::SoundboardEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::TraceEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::TrainTracingEvent)
PLATFORM_REGISTER(Fenn::Analytic::PhysicsEndEvent)

namespace Fenn::Analytic {

std::string ColoringEndEvent::ToString() const {
    return fmt::format("Colouring Round End Event - {}\nImage: {}\nFills: {} | Colours: {} | Refreshes: {}.",
                       Theme.value_or(""), Image.value_or(""), Fills, Colors, Refreshes);
}

void Mark(Marks<ColoringEndEvent>& marks) { UseWireNames(marks); }
void Mark(Marks<TracedItem>& marks) { UseWireNames(marks); }
void Mark(Marks<PuzzleEndEvent>& marks) { UseWireNames(marks); }
void Mark(Marks<SortEndEvent>& marks) {
    UseWireNames(marks);
    marks(&SortEndEvent::SortAttempts).JsonName("attempts");
    marks(&SortEndEvent::Sorts).JsonName("successes");
}
void Mark(Marks<RunnerEndEvent>& marks) { UseWireNames(marks); }
void Mark(Marks<SoundboardEndEvent>& marks) { UseWireNames(marks); }
void Mark(Marks<TraceEndEvent>& marks) { UseWireNames(marks); }
void Mark(Marks<TrainTracingEvent>& marks) { UseWireNames(marks); }
void Mark(Marks<PhysicsEndEvent>& marks) { UseWireNames(marks); }

}  // namespace Fenn::Analytic
