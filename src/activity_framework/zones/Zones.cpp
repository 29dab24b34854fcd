/*
 * Switches a zone on or off as an operation, through the same flag that the zone's contact
 * callbacks test.
 */
#include "activity_framework/base/Operation.h"
#include "activity_framework/zones/BaseZone.h"

namespace Olm_Core::Templates::Base::Zones {

class SetZoneActiveOperation : public Operations::Operation {
    void Do() override {
        // Without a zone the operation does nothing.
        if (_baseZone) _baseZone->SetZoneActive(_activeState);
    }

    Ref<BaseZone> _baseZone;
    bool _activeState = false;

    BOOST_DESCRIBE_CLASS(SetZoneActiveOperation, (Operations::Operation), (), (), (_baseZone, _activeState))
};

PLATFORM_REGISTER(BaseZone, SetZoneActiveOperation)

}  // namespace Olm_Core::Templates::Base::Zones
