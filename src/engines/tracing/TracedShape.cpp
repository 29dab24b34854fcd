/*
 * Shows a shape and steps through its strokes. The index starts before the first stroke, so
 * `GetCurrentPath` gives null until `MoveToNextPath` or `GetNextPath` has run. The list of strokes
 * is built on first use and then kept.
 */
#include "engines/tracing/TracedShape.h"

namespace Tindle::Tracing {

void TracedShape::Show() {
    EnableOutline(true);
    Object().SetActive(true);
}

void TracedShape::Hide() {
    EnableOutline(false);
    Object().SetActive(false);
}

void TracedShape::EnableOutline(bool enable) {
    if (outline) outline->SetEnabled(enable);
}

bool TracedShape::MoveToNextPath() {
    // The index also goes past the last stroke and stays there until `ResetEnumerator`.
    ++CurrentPathIndex;
    return GetCurrentPath() != nullptr;
}

TracedShape::Path TracedShape::GetNextPath() {
    MoveToNextPath();
    return GetCurrentPath();
}

TracedShape::Path TracedShape::GetCurrentPath() {
    const bool isOnPath = CurrentPathIndex >= 0 && CurrentPathIndex < int(Paths().size());
    return isOnPath ? Paths()[size_t(CurrentPathIndex)] : nullptr;
}

const std::vector<TracedShape::Path>& TracedShape::Paths() {
    if (paths) return *paths;
    // Set before the search, so that a shape without strokes is searched and reported only once,
    // too.
    paths.emplace();
    // Curves on inactive objects count as well. `PathIndex` numbers only the strokes that are
    // kept: when the second of three is too short, the third gets 1.
    for (const Ref<CurvePath>& curve : Object().FindAllBelow<CurvePath>(Inactive::Included)) {
        std::vector<Pose> poses = PosesOn(*curve);
        if (poses.empty())
            Log::Error(fmt::format("{} is too short to be traced and is left out.", NameOf(curve.Get())));
        else
            paths->push_back(std::make_shared<PathData>(std::move(poses), curve, int(paths->size())));
    }
    if (paths->empty()) Log::Error(fmt::format("{} has no stroke to trace.", NameOf(this)));
    return *paths;
}

}  // namespace Tindle::Tracing
