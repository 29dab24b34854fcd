#pragma once

#include "sticker_sandbox/zones/SnapZones.h"

namespace Varrow::Tindle {

// Names the zones of a scene to which balloons can be tied.
class SnapZonesHolder : public Behaviour {
public:
    using Zones = std::vector<Ref<Fenn::Sandbox::Zones::SnapToZone>>;

    static Ref<SnapZonesHolder> Instance();  // the first one, or none

    const Zones& GetZones() const { return zones; }

    void OnWake() override;
    void OnDestroy() override;

private:
    Zones zones;

    BOOST_DESCRIBE_CLASS(SnapZonesHolder, (Behaviour), (), (), (zones))
};

}  // namespace Varrow::Tindle
