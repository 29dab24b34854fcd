#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform {

// What stands behind "--name=" among the app's start options.
std::optional<std::string> FindStartOption(std::string_view name);

}  // namespace platform
