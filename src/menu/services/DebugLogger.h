#pragma once

#include <string_view>

// Log lines with the app's name in front.
namespace DebugLogger {

void Log(std::string_view message);
void Warn(std::string_view message);
void Error(std::string_view message);

}  // namespace DebugLogger
