#include "activity_framework/items_tray/TrayItem.h"

namespace Olm_Core::Templates::Physics::ItemsTray {

// A tray's picture by the name that data of this kind of activity may use.
class PhysicsTrayItem : public Base::ItemsTray::TrayItem {
    BOOST_DESCRIBE_CLASS(PhysicsTrayItem, (Base::ItemsTray::TrayItem), (), (), ())
};

PLATFORM_REGISTER(PhysicsTrayItem)

}  // namespace Olm_Core::Templates::Physics::ItemsTray
