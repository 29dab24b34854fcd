#pragma once

#include <exception>
#include <string>

namespace Olm_Core::Logging {

// Writes log lines under a tag: "DownloadQueueManager: all done".
class Logger {
public:
    explicit Logger(std::string tag) : _tag(std::move(tag)) {}

    void Log(const std::string& message) const;
    void Warning(const std::string& message) const;
    void Error(const std::string& message) const;
    void Exception(const std::exception& exception) const;  // without the tag

private:
    std::string _tag;
};

}  // namespace Olm_Core::Logging
