#pragma once

#include "sticker_sandbox/stickers/Sticker.h"

namespace Varrow::Tindle {

// Wagons that come here look this way from now on.
class WagonDirectionZone : public Behaviour, public TriggerListener {
public:
    void OnTriggerEnter(Collider& other) override;

private:
    float setXScaleTo = 1;  // -1: mirrored

    BOOST_DESCRIBE_CLASS(WagonDirectionZone, (Behaviour), (), (), (setXScaleTo))
};

}  // namespace Varrow::Tindle
