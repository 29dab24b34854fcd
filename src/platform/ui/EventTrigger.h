#pragma once

#include <array>
#include <vector>

#include "platform/objects/SceneEvent.h"
#include "platform/ui/PointerEvents.h"

namespace platform {

// Hands on what fingers do to its object, to listeners in the data and in code. It takes part only in the
// kinds that somebody listens to.
class EventTrigger : public Component {
public:
    Listeners<PointerEvent&> On(PointerEventKind kind) { return Listeners(signals[size_t(kind)]); }

    bool Hears(PointerEventKind kind) const;
    void Tell(PointerEventKind kind, PointerEvent& event);

private:
    struct Entry {
        PointerEventKind kind = PointerEventKind::Click;
        SceneEvent<> called;

        BOOST_DESCRIBE_CLASS(Entry, (), (kind, called), (), ())
    };
    std::vector<Entry> entries;
    std::array<Signal<PointerEvent&>, 10> signals;  // by kind

    BOOST_DESCRIBE_CLASS(EventTrigger, (Component), (), (), (entries))
};

}  // namespace platform
