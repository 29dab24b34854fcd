/*
 * Starts the flow stack with MainFlow as soon as this behaviour starts.
 */
#include "app/flows/Entry.h"

#include "app/flows/MainFlow.h"

PLATFORM_REGISTER(Varrow::Tindle::Environment::Entry)

namespace Varrow::Tindle::Environment {

void Entry::OnStart() { _flowMaster->StartWith<MainFlow>(); }

}  // namespace Varrow::Tindle::Environment
