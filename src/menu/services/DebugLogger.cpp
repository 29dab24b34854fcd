#include "menu/services/DebugLogger.h"

using namespace platform;

static std::string Marked(std::string_view message) {
    return fmt::format("[{}] {}", The<Facts>().productName, message);
}

void DebugLogger::Log(std::string_view message) { platform::Log::Info(Marked(message)); }
void DebugLogger::Warn(std::string_view message) { platform::Log::Warning(Marked(message)); }
void DebugLogger::Error(std::string_view message) { platform::Log::Error(Marked(message)); }
