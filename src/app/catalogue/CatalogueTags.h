#pragma once

namespace Varrow::Tindle::Activities::CatalogueTags {

constexpr const char* Theme = "theme";
constexpr const char* Mechanics = "mechanics";
constexpr const char* Status = "status";

// "data"/"Activity" holds every activity.
constexpr const char* Data = "data";
constexpr const char* Activity = "Activity";

constexpr const char* FreeStatus = "free";
constexpr const char* NewStatus = "new";  // shown as a gift until it is opened
constexpr const char* ComingSoon = "coming-soon";

}  // namespace Varrow::Tindle::Activities::CatalogueTags
