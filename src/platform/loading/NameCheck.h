#pragma once

#include <functional>
#include <string>

namespace platform {

// Looks at the names in data that are otherwise looked up only when they are needed. Each check gives what is
// wrong with the name, or nothing. The packer sets them; the running app has none.
struct NameCheck {
    std::function<std::string(const std::string& key)> asset;
    std::function<std::string(const std::string& table, const std::string& entry)> text;
    std::function<std::string(const std::string& table, const std::string& entry)> localisedAsset;
};

}  // namespace platform
