/*
 * Passes trigger contacts on to derived zones, but just while the zone is switched on. The physics
 * callbacks test the switch and then call the overridable hooks, which do nothing by default.
 */
#pragma once

#include "platform/physics/Contacts.h"

namespace Olm_Core::Templates::Base::Zones {

// An area that notices who comes and goes. While it is off it misses both.
class BaseZone : public Behaviour, public TriggerListener {
public:
    bool ZoneActive() const { return zoneActive; }
    // Just sets the flag: colliders that are already inside are not reported when the zone comes
    // on.
    void SetZoneActive(bool on) { zoneActive = on; }
    const Ref<Collider>& ZoneCollider() const { return _zoneCollider; }

    void OnWake() override {
        // Waking overwrites whatever SetZoneActive had set before.
        zoneActive = _activateZoneByDefault;
        _zoneCollider = Object().Find<Collider>();
    }
    // Final, so that a derived zone cannot get round the switch; it overrides ProcessTriggerEnter
    // instead.
    void OnTriggerEnter(Collider& other) final {
        if (zoneActive) ProcessTriggerEnter(other);
    }
    void OnTriggerExit(Collider& other) final {
        if (zoneActive) ProcessTriggerExit(other);
    }

protected:
    virtual void ProcessTriggerEnter(Collider&) {}
    virtual void ProcessTriggerExit(Collider&) {}

private:
    bool _activateZoneByDefault = true;
    Ref<Collider> _zoneCollider;
    bool zoneActive = true;

    BOOST_DESCRIBE_CLASS(BaseZone, (Behaviour), (SetZoneActive), (), (_activateZoneByDefault))
};

}  // namespace Olm_Core::Templates::Base::Zones
