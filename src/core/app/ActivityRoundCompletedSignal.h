#pragma once

namespace Fenn::Foundation::Signals {

// The child has completed a round of an activity.
struct ActivityRoundCompletedSignal {};

}  // namespace Fenn::Foundation::Signals
