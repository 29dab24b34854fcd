#pragma once

#include <vector>

#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"

namespace Varrow::Tindle::Utils {

// Shows one picture after the other, round and round.
class ImageSequencer : public Behaviour {
public:
    void OnStart() override { StartRoutine(Cycle()); }

private:
    Routine Cycle();

    Ref<Image> _image;
    std::vector<std::shared_ptr<Sprite>> _sequence;
    float _interval = 1;  // seconds

    BOOST_DESCRIBE_CLASS(ImageSequencer, (Behaviour), (), (), (_image, _sequence, _interval))
};

}  // namespace Varrow::Tindle::Utils

namespace Varrow::Tindle {

// Says in the log that its object was pressed.
class PointerTest : public Behaviour, public IPointerDown {
public:
    void OnPointerDown(PointerEvent& event) override;

private:
    BOOST_DESCRIBE_CLASS(PointerTest, (Behaviour), (), (), ())
};

}  // namespace Varrow::Tindle
