#pragma once

#include <string>

#include "core/Words.h"
#include "platform/tasks/Task.h"

namespace Varrow::Tindle {

// Opens the first scene; the platform runs already. Only the app itself, which begins in the scene "start",
// gets the services of the project: the shows bring their own.
Task<> Start(std::string scene = "start");

}  // namespace Varrow::Tindle
