#pragma once

#include "core/Words.h"
#include "platform/objects/Behaviour.h"
#include "platform/ui/PointerEvents.h"

namespace Daubery {

class LxTapEvent : public Behaviour, public IPointerClick {
public:
    Listeners<> OnTap() { return onTap.Raised(); }

    void OnPointerClick(PointerEvent& event) override {
        if (!event.isDragging) onTap.Raise();
    }

private:
    SceneEvent<> onTap;

    BOOST_DESCRIBE_CLASS(LxTapEvent, (Behaviour), (), (), (onTap))
};

}  // namespace Daubery
