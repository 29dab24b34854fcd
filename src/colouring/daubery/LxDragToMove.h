#pragma once

#include "core/Words.h"
#include "platform/objects/Behaviour.h"
#include "platform/ui/PointerEvents.h"

namespace Daubery {

// Follows the finger that drags it.
class LxDragToMove : public Behaviour, public IDrag {
public:
    void OnDrag(PointerEvent& event) override;

private:
    BOOST_DESCRIBE_CLASS(LxDragToMove, (Behaviour), (), (), ())
};

}  // namespace Daubery
