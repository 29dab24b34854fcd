/*
 * Puts the tag and a colon before each message and passes the line to the platform's log, at the
 * level that the method names.
 */
#include "core/checks/Logger.h"

#include "platform/base/Log.h"

namespace Olm_Core::Logging {

void Logger::Log(const std::string& message) const { platform::Log::Info(_tag + ": " + message); }
void Logger::Warning(const std::string& message) const { platform::Log::Warning(_tag + ": " + message); }
void Logger::Error(const std::string& message) const { platform::Log::Error(_tag + ": " + message); }
void Logger::Exception(const std::exception& exception) const { platform::Log::Exception(exception); }

}  // namespace Olm_Core::Logging
