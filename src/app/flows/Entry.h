#pragma once

#include "app/flows/Flow.h"

namespace Varrow::Tindle::Environment {

// Stands in the template `Project` (content/app/), and begins with the first flow.
class Entry : public Behaviour {
public:
    void OnStart() override;

private:
    Service<Olm_Core::Flows::FlowMaster> _flowMaster;

    BOOST_DESCRIBE_CLASS(Entry, (Behaviour), (), (), (_flowMaster))
};

}  // namespace Varrow::Tindle::Environment
