#pragma once

#include "platform/ui/Alignment.h"
#include "platform/ui/Layout.h"

namespace platform {

// Places its children, those that are switched on, in an order of its own.
class LayoutGroup : public LayoutController, public IMeasured {
public:
    const Vector4& Padding() const { return padding; }
    void SetPadding(const Vector4& newPadding);
    void SetAlignment(Alignment newAlignment);

protected:
    std::vector<RectTransform*> Members() const;
    float PaddingAlong(Axis axis) const;

    // From the group's left or top edge.
    void Put(RectTransform& child, Axis axis, float from, float size) const;

    Vector4 padding;  // units: left, bottom, right, top
    Alignment alignment = Alignment::TopLeft;

private:
    BOOST_DESCRIBE_CLASS(LayoutGroup, (LayoutController), (SetAlignment), (padding, alignment), ())
};

// Children side by side, or one below the other.
class LineGroup : public LayoutGroup {
public:
    // How large a child becomes: as it is, as its content wishes, or with an equal share of the room.
    enum class Sizing { Kept, Wished, Filling };
    BOOST_DESCRIBE_NESTED_ENUM(Sizing, Kept, Wished, Filling)

    float Spacing() const { return spacing; }
    void SetSpacing(float units);
    void SetSizing(Sizing widths, Sizing heights);

    float WishedWidth() const override { return Wished(Axis::Across); }
    float WishedHeight() const override { return Wished(Axis::Up); }
    void ArrangeHorizontally() override { Arrange(Axis::Across); }
    void ArrangeVertically() override { Arrange(Axis::Up); }

protected:
    explicit LineGroup(Axis direction) : direction(direction) {}

private:
    float Wished(Axis axis) const;
    float SizeOf(const RectTransform& child, Axis axis) const;
    void Arrange(Axis axis);

    Axis direction;
    float spacing = 0;  // units
    Sizing widths = Sizing::Kept;
    Sizing heights = Sizing::Kept;

    BOOST_DESCRIBE_CLASS(LineGroup, (LayoutGroup), (SetSpacing), (), (spacing, widths, heights))
};

class HorizontalLayoutGroup : public LineGroup {
public:
    HorizontalLayoutGroup() : LineGroup(Axis::Across) {}

private:
    BOOST_DESCRIBE_CLASS(HorizontalLayoutGroup, (LineGroup), (), (), ())
};

class VerticalLayoutGroup : public LineGroup {
public:
    VerticalLayoutGroup() : LineGroup(Axis::Up) {}

private:
    BOOST_DESCRIBE_CLASS(VerticalLayoutGroup, (LineGroup), (), (), ())
};

// Cells of one size, row by row from the top.
class GridLayoutGroup : public LayoutGroup {
public:
    void SetCells(Vector2 newCellSize, Vector2 newSpacing);

    float WishedWidth() const override;
    float WishedHeight() const override;
    void ArrangeHorizontally() override { Arrange(Axis::Across); }
    void ArrangeVertically() override { Arrange(Axis::Up); }

private:
    int Columns() const;
    void Arrange(Axis axis);

    Vector2 cellSize = {100, 100};
    Vector2 spacing;
    int columns = 0;  // 0: as many as fit

    BOOST_DESCRIBE_CLASS(GridLayoutGroup, (LayoutGroup), (), (), (cellSize, spacing, columns))
};

// Makes its own rectangle as large as what stands on its object wishes: a text, a picture, a group.
class SizeFitter : public LayoutController {
public:
    void ArrangeHorizontally() override;
    void ArrangeVertically() override;

private:
    bool fitsWidth = true;
    bool fitsHeight = true;

    BOOST_DESCRIBE_CLASS(SizeFitter, (LayoutController), (), (), (fitsWidth, fitsHeight))
};

}  // namespace platform
