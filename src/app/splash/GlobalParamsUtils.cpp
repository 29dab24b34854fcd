/*
 * Derives the device type, store name and video support from the app-wide Facts. GetDeviceType and
 * IsTablet share Diagonal but differ in their limit and in how they treat an unknown density.
 */
#include "app/splash/GlobalParamsUtils.h"

#include <cmath>

namespace Varrow::Tindle::Utils {

// Inches; endless where the density is unknown.
static float Diagonal(float dotsPerInch) {
    const Vector2Int size = The<Facts>().screenSize;
    // For example, 1080 by 1920 pixels at 400 dots per inch is about 5.5 inches.
    return std::hypot(float(size.x), float(size.y)) / dotsPerInch;
}

bool GlobalParamsUtils::IsSupportingVideo() { return The<Facts>().platformLevel > 29; }

DeviceType GlobalParamsUtils::GetDeviceType() {
    const Facts& facts = The<Facts>();
    if (facts.platform == "WebGLPlayer") return DeviceType::Web;
    if (facts.platform != "Android" && facts.platform != "IPhonePlayer") return DeviceType::Desktop;
    return Diagonal(facts.dotsPerInch) < 7 ? DeviceType::Phone : DeviceType::Tablet;
}

std::string GlobalParamsUtils::GetDeviceTypeName() {
    constexpr const char* names[] = {"phone", "tablet", "web", "desktop"};
    // The names stand in the order of DeviceType's values, so a new type needs its name at the
    // matching place.
    return names[int(GetDeviceType())];
}

bool GlobalParamsUtils::IsAmazonKindle() {
    const std::string model = LowerCase(The<Facts>().deviceModel);
    const std::string name = LowerCase(The<Facts>().deviceName);
    return model.find("kindle") != model.npos || model.find("amazon") != model.npos ||
           name.find("amazon") != name.npos;
}

std::string GlobalParamsUtils::GetStoreName() { return IsAmazonKindle() ? "amazon" : "google"; }

bool ScreenDetector::IsTablet() {
    const float dotsPerInch = The<Facts>().dotsPerInch;
    // With an unknown density, 480 by 800 pixels is taken as 5.8 inches and no tablet, whereas
    // GetDeviceType sees an endless diagonal and says Tablet on a mobile platform.
    return Diagonal(dotsPerInch > 0 ? dotsPerInch : 160) >= 6.3f;
}

}  // namespace Varrow::Tindle::Utils
