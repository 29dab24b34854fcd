#pragma once

#include <string>

namespace Varrow::Tindle::Services {

// Remembers the theme of the activity that was started last.
class ThemeNameStorageService {
public:
    // The first word of the activity's identifier: "beach" of "Beach_puzzle".
    void SetCurrentActivityThemeName(const std::string& activityId);
    void Clear() { CurrentThemeName.clear(); }

    std::string CurrentThemeName;
};

}  // namespace Varrow::Tindle::Services
