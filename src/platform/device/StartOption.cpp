/*
 * Searches the launch arguments in order and returns what follows the first match, so a bare
 * "--name=" gives an empty text, not nullopt.
 */
#include "platform/device/StartOption.h"

#include "platform/runtime/Runtime.h"

namespace platform {

std::optional<std::string> FindStartOption(std::string_view name) {
    const std::string start = "--" + std::string(name) + "=";
    for (const std::string& option : The<Facts>().launchArguments)
        if (option.starts_with(start)) return option.substr(start.size());
    return std::nullopt;
}

}  // namespace platform
