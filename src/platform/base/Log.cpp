/*
 * Sends each line to the standard error stream, if it is loud enough, and then to the listeners,
 * who get it whatever the loudness. Exceptions are first turned into text with their type and
 * causes.
 */
#include "platform/base/Log.h"

#include <array>
#include <cstdio>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace platform {

void Log::Write(LogLine::Level level, std::string_view text) {
    if (level >= loudness) {
        // Indexed by Level, so the order must follow that enumeration.
        constexpr std::array prefixes = {"", "warning: ", "error: ", "error: "};
        fmt::print(stderr, "{}{}\n", prefixes[static_cast<size_t>(level)], text);
    }
    written.Raise({level, std::string(text)});
}

void Log::Exception(const std::exception& exception, std::string_view where) {
    const std::string what = fmt::format("{}: {}", TypeName(typeid(exception)), DescribeChain(exception));
    Write(LogLine::Level::Exception, where.empty() ? what : fmt::format("{}: {}", where, what));
}

// Call it only while an exception is being handled: otherwise Caught gives null, and there is
// nothing to describe. Only the outermost exception is checked for a cancellation; one that is
// merely a cause is logged.
void Log::CurrentException(std::string_view where) {
    const CaughtError error = Caught();
    if (dynamic_cast<const OperationCancelled*>(error.get())) return;
    Exception(*error, where);
}

void ReportListenerError() { Log::CurrentException("A listener failed"); }

}  // namespace platform
