#pragma once

#include <cstdint>
#include <vector>

#include "platform/objects/Behaviour.h"
#include "platform/ui/RectTransform.h"

namespace platform {

enum class Axis { Across, Up };

// Something with a size that it would like to have, in units; 0 when it does not mind.
struct IMeasured {
    virtual ~IMeasured() = default;
    virtual float WishedWidth() const = 0;
    virtual float WishedHeight() const = 0;  // at its present width
};

// Gives sizes and places to its own rectangle or to its children. Switched off, it leaves them as they are.
class LayoutController : public Behaviour {
public:
    LayoutController();

    void OnEnable() override;

    // The widths of a whole tree are settled before its heights, parents first.
    virtual void ArrangeHorizontally() = 0;
    virtual void ArrangeVertically() = 0;

protected:
    RectTransform& Rectangle() const;
    void Changed() const;

private:
    BOOST_DESCRIBE_CLASS(LayoutController, (Behaviour), (), (), ())
};

// Keeps all rectangles laid out: The<Layout>(). Work is done when a place is read, or before drawing.
class Layout {
public:
    Layout();

    void Add(LayoutController& controller) { controllers.emplace_back(&controller); }

    // Sizes, texts or pictures have changed, and groups may have to be arranged anew.
    void Outdate() { isStale = true, ++version; }

    // Rectangles have moved, and nothing else.
    void Move() { ++version; }

    void Settle();
    uint64_t Version() const { return version; }

    // While one lives, rectangles count as laid out. For work that reads many and runs no code of others.
    class Rest {
    public:
        Rest();
        ~Rest() { --layout.resting; }
        Rest(const Rest&) = delete;

    private:
        Layout& layout;
    };
    bool IsResting() const { return resting > 0; }

private:
    void Arrange();

    std::vector<Ref<LayoutController>> controllers;
    uint64_t version = 1;
    uint64_t shape = 0;  // of the world, when it was last looked at
    bool isStale = true;
    int resting = 0;
};

}  // namespace platform
