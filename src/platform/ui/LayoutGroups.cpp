/*
 * Places children in lines or grids, and fits rectangles to their content. Each pass handles one
 * axis: padding and alignment give a start from the left or top edge, and Put writes the child's
 * size and position along that axis while keeping the other. Groups also work out a wished size
 * from their children, which a SizeFitter on the same object or a group above can read.
 */
#include "platform/ui/LayoutGroups.h"

#include <algorithm>
#include <cmath>

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::LayoutGroup)
PLATFORM_REGISTER(platform::LineGroup)
PLATFORM_REGISTER(platform::HorizontalLayoutGroup)
PLATFORM_REGISTER(platform::VerticalLayoutGroup)
PLATFORM_REGISTER(platform::GridLayoutGroup)
PLATFORM_REGISTER(platform::SizeFitter)

namespace platform {

static float Along(Vector2 v, Axis axis) { return axis == Axis::Across ? v.x : v.y; }

static Vector2 With(Vector2 v, Axis axis, float value) {
    return axis == Axis::Across ? Vector2{value, v.y} : Vector2{v.x, value};
}

void LayoutGroup::SetPadding(const Vector4& newPadding) {
    if (newPadding == padding) return;
    padding = newPadding;
    The<Layout>().Outdate();
}

void LayoutGroup::SetAlignment(Alignment newAlignment) {
    if (newAlignment == alignment) return;
    alignment = newAlignment;
    The<Layout>().Outdate();
}

// In the order of the children, which is also the order of placing. Those without a RectTransform
// are passed over.
std::vector<RectTransform*> LayoutGroup::Members() const {
    std::vector<RectTransform*> members;
    for (const auto& child : Object().Children())
        if (child->IsSwitchedOn())
            if (auto* const rectangle = dynamic_cast<RectTransform*>(&child->Place()))
                members.push_back(rectangle);
    return members;
}

float LayoutGroup::PaddingAlong(Axis axis) const {
    return axis == Axis::Across ? padding.x + padding.z : padding.y + padding.w;
}

float LayoutGroup::RoomAlong(Axis axis) const { return Along(Rectangle().Size(), axis) - PaddingAlong(axis); }

float LayoutGroup::StartOf(float size, Axis axis) const {
    const Vector2 share = ShareBefore(alignment);
    const float free = RoomAlong(axis) - size;
    // With a room of 200, a size of 120 and a padding of 10, a share of 0.5 starts at 10 + 80 *
    // 0.5 = 50. Shares count from the bottom, so 1 - share.y turns them round for the top edge. A
    // size beyond the room makes this negative, and it overhangs by the same shares.
    return axis == Axis::Across ? padding.x + free * share.x : padding.w + free * (1 - share.y);
}

void LayoutGroup::Put(RectTransform& child, Axis axis, float start, float size) {
    // Read before the anchor changes, as a stretched child would then fall back to its bare size
    // delta.
    const Vector2 extent = With(child.Size(), axis, size);
    child.SetAnchor({0, 1});
    child.SetSizeDelta(extent);
    // From the parent's upper left corner to the child's pivot, with y going up: start 10, size 40
    // and a pivot of 0.5 give -10 - 20 = -30.
    const float place =
        axis == Axis::Across ? start + size * child.Pivot().x : -start - size * (1 - child.Pivot().y);
    child.SetAnchoredPosition(With(child.AnchoredPosition(), axis, place));
}

void LineGroup::SetSpacing(float units) {
    if (units == spacing) return;
    spacing = units;
    The<Layout>().Outdate();
}

float LineGroup::SizeOf(const RectTransform& child, Axis axis) const {
    // Filling counts as Wished here: a group that is asked for its wish has no room to share out
    // yet.
    return SizingAlong(axis) == Sizing::Kept ? Along(child.Size(), axis) : WishedSize(child, axis);
}

float LineGroup::Wished(Axis axis) const {
    float sum = 0, largest = 0;
    const std::vector<RectTransform*> members = Members();
    for (const RectTransform* child : members) {
        const float size = SizeOf(*child, axis);
        sum += size;
        largest = std::max(largest, size);
    }
    // The size is unsigned, so without the check an empty group would count a huge number of gaps.
    const float gaps = members.empty() ? 0 : spacing * float(members.size() - 1);
    return PaddingAlong(axis) + (axis == direction ? sum + gaps : largest);
}

void LineGroup::Arrange(Axis axis) {
    const std::vector<RectTransform*> members = Members();
    if (members.empty()) return;
    const bool isFilling = SizingAlong(axis) == Sizing::Filling;
    // Across the line, each child is aligned by itself.
    if (axis != direction) {
        for (RectTransform* child : members) {
            const float size = isFilling ? RoomAlong(axis) : SizeOf(*child, axis);
            Put(*child, axis, StartOf(size, axis), size);
        }
        return;
    }
    const float gaps = spacing * float(members.size() - 1);
    // A room of 320 with three children and a spacing of 10 gives each (320 - 20) / 3 = 100.
    const float share = (RoomAlong(axis) - gaps) / float(members.size());
    // The line is aligned as one piece; when filling it takes the whole room and starts right at
    // the padding.
    float start = StartOf(isFilling ? RoomAlong(axis) : Wished(axis) - PaddingAlong(axis), axis);
    for (RectTransform* child : members) {
        const float size = isFilling ? share : SizeOf(*child, axis);
        Put(*child, axis, start, size);
        start += size + spacing;
    }
}

int GridLayoutGroup::Columns() const {
    if (columns > 0) return columns;
    // Each cell brings one spacing, so one is added for the last: (320 + 10) / (100 + 10) is 3.
    // The 0.01 keeps an exact fit from losing a column, and at least 1 is needed as the callers
    // divide by it.
    return std::max(1, int((RoomAlong(Axis::Across) + spacing.x + 0.01f) / (cellSize.x + spacing.x)));
}

float GridLayoutGroup::SizeOf(int count, Axis axis) const {
    return count == 0 ? 0
                      : float(count) * (Along(cellSize, axis) + Along(spacing, axis)) - Along(spacing, axis);
}

float GridLayoutGroup::WishedWidth() const {
    const int count = int(Members().size());
    // Columns would depend on the present width, so the wish is a near square instead: 7 children
    // ask for 3 across.
    const int across = columns > 0 ? std::min(columns, count) : int(std::ceil(std::sqrt(float(count))));
    return SizeOf(across, Axis::Across) + PaddingAlong(Axis::Across);
}

float GridLayoutGroup::WishedHeight() const {
    // Rounded up: 7 children in 3 columns take (7 + 2) / 3 = 3 rows.
    const int rows = (int(Members().size()) + Columns() - 1) / Columns();
    return SizeOf(rows, Axis::Up) + PaddingAlong(Axis::Up);
}

void GridLayoutGroup::Arrange(Axis axis) {
    const std::vector<RectTransform*> members = Members();
    const int count = int(members.size()), across = Columns();
    // Two children in three columns count as two cells, so that they are aligned without an empty
    // third.
    const int cells = axis == Axis::Across ? std::min(across, count) : (count + across - 1) / across;
    const float start = StartOf(SizeOf(cells, axis), axis);
    for (int i = 0; i < count; ++i) {
        const int cell = axis == Axis::Across ? i % across : i / across;
        Put(*members[size_t(i)], axis, start + float(cell) * (Along(cellSize, axis) + Along(spacing, axis)),
            Along(cellSize, axis));
    }
}

void SizeFitter::ArrangeHorizontally() {
    RectTransform& rectangle = Rectangle();
    if (fitsWidth) rectangle.SetSize({WishedSize(rectangle, Axis::Across), rectangle.Size().y});
}

void SizeFitter::ArrangeVertically() {
    RectTransform& rectangle = Rectangle();
    // Widths are done by now, so a wrapping text is measured at its final width.
    if (fitsHeight) rectangle.SetSize({rectangle.Size().x, WishedSize(rectangle, Axis::Up)});
}

}  // namespace platform
