#pragma once

#include "platform/ui/Alignment.h"
#include "platform/ui/Layout.h"

namespace platform {

// Places its children, those that are switched on. They hang on its upper left corner then.
class LayoutGroup : public LayoutController, public IMeasured {
public:
    const Vector4& Padding() const { return padding; }
    void SetPadding(const Vector4& newPadding);
    void SetAlignment(Alignment newAlignment);

protected:
    std::vector<RectTransform*> Members() const;
    float PaddingAlong(Axis axis) const;
    float RoomAlong(Axis axis) const;  // less the padding

    // Where something of this size begins, from the left or top edge.
    float StartOf(float size, Axis axis) const;
    static void Put(RectTransform& child, Axis axis, float start, float size);

private:
    Vector4 padding;  // units: left, bottom, right, top
    Alignment alignment = Alignment::TopLeft;

    BOOST_DESCRIBE_CLASS(LayoutGroup, (LayoutController), (SetPadding, SetAlignment), (),
                         (padding, alignment))
};

// Children side by side, or one below the other.
class LineGroup : public LayoutGroup {
public:
    // How large a child becomes: as it is, as its content wishes, or with an equal share of the room.
    enum class Sizing { Kept, Wished, Filling };
    BOOST_DESCRIBE_NESTED_ENUM(Sizing, Kept, Wished, Filling)

    float Spacing() const { return spacing; }
    void SetSpacing(float units);

    float WishedWidth() const override { return Wished(Axis::Across); }
    float WishedHeight() const override { return Wished(Axis::Up); }
    void ArrangeHorizontally() override { Arrange(Axis::Across); }
    void ArrangeVertically() override { Arrange(Axis::Up); }

protected:
    explicit LineGroup(Axis direction) : direction(direction) {}

private:
    Sizing SizingAlong(Axis axis) const { return axis == Axis::Across ? widths : heights; }
    float SizeOf(const RectTransform& child, Axis axis) const;
    float Wished(Axis axis) const;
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
    float WishedWidth() const override;
    float WishedHeight() const override;
    void ArrangeHorizontally() override { Arrange(Axis::Across); }
    void ArrangeVertically() override { Arrange(Axis::Up); }

private:
    int Columns() const;
    float SizeOf(int count, Axis axis) const;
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
