#pragma once

#include <string>

#include <fmt/format.h>

#include "platform/description/Type.h"

namespace Olm_Core::UI {

// The keys that windows' templates are loaded by: the name of the window's class, without its namespace.
class WindowAssetKeyConstructor {
public:
    std::string ConstructKey(const std::string& keyOverride) const {
        return fmt::format(fmt::runtime(_keyFormat), keyOverride);
    }
    std::string ConstructKey(const Type& windowType) const {
        return ConstructKey(std::string(windowType.SimpleName()));
    }

private:
    std::string _keyFormat = "{0}";
};

}  // namespace Olm_Core::UI
