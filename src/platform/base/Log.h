#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "platform/base/Signal.h"

namespace platform {

struct LogLine {
    enum class Level { Info, Warning, Error, Exception };

    Level level = Level::Info;
    std::string text;
};

// One line at a time, to whoever listens and to the standard error stream. Secrets, tokens, signed addresses
// and the bodies of answers have no place here.
//
// Whatever a line is about can be named with `NameOf`: an object by its name, a component by its name and
// type.
class Log {
public:
    static void Info(std::string_view text) { Write(LogLine::Level::Info, text); }
    static void Warning(std::string_view text) { Write(LogLine::Level::Warning, text); }
    static void Error(std::string_view text) { Write(LogLine::Level::Error, text); }

    // An exception with its causes; `where` tells what was being done.
    static void Exception(const std::exception& exception, std::string_view where = {});

    // The same for the exception being handled. A cancellation is no failure and leaves no line.
    static void CurrentException(std::string_view where = {});

    static Listeners<const LogLine&> Written() { return Listeners(written); }

    // Lines below this level stay off the standard error stream.
    static void SetLoudness(LogLine::Level quietest) { loudness = quietest; }

private:
    static void Write(LogLine::Level level, std::string_view text);

    static inline Signal<const LogLine&> written;
    static inline LogLine::Level loudness = LogLine::Level::Info;
};

}  // namespace platform
