/*
 * Arranges the UI on demand, when something was outdated or the world's shape number has changed.
 * Controllers join the list when they are built and are dropped once their reference is empty.
 * While it arranges, the layout counts as settled, so controllers can read and write rectangles
 * without starting it again.
 */
#include "platform/ui/Layout.h"

#include <algorithm>
#include <map>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::LayoutController)

namespace platform {

RectTransform& RectangleOf(const Component& component) {
    if (auto* const rectangle = dynamic_cast<RectTransform*>(&component.Place())) return *rectangle;
    throw StateError(NameOf(&component) + " needs a \"rect\" on its object.");
}

float WishedSize(const RectTransform& rectangle, Axis axis) {
    float wished = 0;
    for (const Ref<IMeasured>& part : rectangle.Object().FindAll<IMeasured>())
        wished = std::max(wished, axis == Axis::Across ? part->WishedWidth() : part->WishedHeight());
    if (wished > 0) return wished;
    return axis == Axis::Across ? rectangle.Size().x : rectangle.Size().y;
}

LayoutController::LayoutController() { The<Layout>().Add(*this); }
RectTransform& LayoutController::Rectangle() const { return RectangleOf(*this); }
// Called only for its StateError, so that a missing "rect" shows at loading.
void LayoutController::OnDataLoaded() { Rectangle(); }

Layout::Layout() : world(&The<World>()) {
    The<Phases>().At(Phase::Layout).Add([this] { Settle(); });
}

// Parents first, and on one object what sizes it before what fills it.
std::vector<LayoutController*> Layout::InTurn() {
    std::erase_if(controllers, [](const Ref<LayoutController>& controller) { return !controller; });
    std::multimap<int, LayoutController*> turns;
    for (const Ref<LayoutController>& controller : controllers) {
        if (!controller->IsEnabled() || controller->IsGoing() || controller->Object().IsTemplate()) continue;
        // Below three ancestors a SizeFitter gets 6 and a group 7, and controllers on their
        // children start at 8.
        int turn = dynamic_cast<const IMeasured*>(controller.Get()) ? 1 : 0;
        for (const SceneObject* above = controller->Object().Parent(); above; above = above->Parent())
            turn += 2;
        turns.emplace(turn, controller.Get());
    }
    std::vector<LayoutController*> inTurn;
    for (const auto& [turn, controller] : turns) inTurn.push_back(controller);
    return inTurn;
}

void Layout::Arrange() {
    constexpr int mostRounds = 4;  // what is still not settled by then never will be
    // Outdating also raises the version, without which rectangles would keep their old fit.
    if (shape != world->ShapeNumber()) Outdate();
    const std::vector<LayoutController*> inTurn = InTurn();
    isArranging = true;
    const auto arrange = [&](void (LayoutController::*step)()) {
        for (LayoutController* controller : inTurn) {
            // One failing controller is logged, and the others still get their turn.
            try {
                (controller->*step)();
            } catch (...) {
                Log::CurrentException(NameOf(controller));
            }
        }
    };
    // Setters that change a size outdate the layout again, so rounds go on until one changes
    // nothing. A text that grows in one round is seen by the groups above it in the next.
    for (int round = 0; isStale && round < mostRounds; ++round) {
        isStale = false;
        arrange(&LayoutController::ArrangeHorizontally);
        arrange(&LayoutController::ArrangeVertically);
    }
    // Also after the last round, or a layout that never rests would be arranged at every read.
    isStale = false;
    shape = world->ShapeNumber();
    isArranging = false;
}

}  // namespace platform
