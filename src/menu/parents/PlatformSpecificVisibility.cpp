#include "menu/parents/PlatformSpecificVisibility.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::PlatformSpecificVisibility)

namespace Varrow::Tindle::UI {

void PlatformSpecificVisibility::OnStart() {
    const std::string& system = The<Facts>().platform;
    if (system == "Android") Object().SetActive(!_hideOnAndroid);
    if (system == "IPhonePlayer") Object().SetActive(!_hideOnIOS);
}

}  // namespace Varrow::Tindle::UI
