#pragma once

#include <cstdint>
#include <vector>

#include "platform/objects/Behaviour.h"
#include "platform/objects/World.h"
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

    // All widths are arranged before all heights, those of parents first.
    virtual void ArrangeHorizontally() = 0;
    virtual void ArrangeVertically() = 0;

protected:
    RectTransform& Rectangle() const;
    void OnDataLoaded() override;

private:
    BOOST_DESCRIBE_CLASS(LayoutController, (Behaviour), (), (), ())
};

// The rectangle of an object; throws a `StateError` when it has none.
RectTransform& RectangleOf(const Component& component);

// What an object's components wish for it; its present size when none of them minds.
float WishedSize(const RectTransform& rectangle, Axis axis);

// Keeps the whole UI laid out: The<Layout>(). Nothing is done before a place is read.
class Layout {
public:
    Layout();

    void Add(LayoutController& controller) { controllers.emplace_back(&controller); }

    // A size, a text or a picture has changed, so that everything may have to be arranged anew.
    void Outdate() { isStale = true, ++version; }

    void Settle() {
        if (!IsSettled()) Arrange();
    }
    bool IsSettled() const { return isArranging || (!isStale && shape == world->ShapeNumber()); }

    // Another one whenever rectangles may have to be fitted anew.
    uint64_t Version() const { return version; }

private:
    void Arrange();
    std::vector<LayoutController*> InTurn();

    const World* world;
    std::vector<Ref<LayoutController>> controllers;
    uint64_t version = 1;
    uint64_t shape = 0;  // of the world, when it was last arranged
    bool isStale = true;
    bool isArranging = false;
};

}  // namespace platform
