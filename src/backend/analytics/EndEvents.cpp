#include "backend/analytics/EndEvents.h"

#include <fmt/format.h>

#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::ColoringEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::TracedItem)
PLATFORM_REGISTER(Fenn::Analytic::LettersEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::NumbersEndEvent)
PLATFORM_REGISTER(Fenn::Analytic::ShapesEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::PuzzleEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::SortEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::RunnerEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::SoundboardEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::TraceEndEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::TrainTracingEvent)
PLATFORM_REGISTER_NAMED(Snake, Fenn::Analytic::PhysicsEndEvent)

namespace Fenn::Analytic {

std::string ColoringEndEvent::ToString() const {
    return fmt::format("Colouring Round End Event - {}\nImage: {}\nFills: {} | Colours: {} | Refreshes: {}.",
                       Theme.value_or(""), Image.value_or(""), Fills, Colors, Refreshes);
}

void Mark(Marks<SortEndEvent>& marks) {
    marks(&SortEndEvent::SortAttempts).JsonName("attempts");
    marks(&SortEndEvent::Sorts).JsonName("successes");
}

}  // namespace Fenn::Analytic
