#pragma once

#include <string>

#include <boost/describe/enum.hpp>

namespace Varrow::Tindle::Utils {

enum class DeviceType { Phone = 0, Tablet = 1, Web = 2, Desktop = 3 };
BOOST_DESCRIBE_ENUM(DeviceType, Phone, Tablet, Web, Desktop)

// Facts of the device, as analytics want them.
namespace GlobalParamsUtils {
bool IsSupportingVideo();
DeviceType GetDeviceType();
std::string GetDeviceTypeName();  // in small letters
bool IsAmazonKindle();
std::string GetStoreName();
}  // namespace GlobalParamsUtils

// For layouts: a tablet begins at 6.3 inches here, and at 7 for analytics.
namespace ScreenDetector {
bool IsTablet();
}

}  // namespace Varrow::Tindle::Utils
