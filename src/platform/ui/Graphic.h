#pragma once

#include <span>

#include "platform/base/Colour.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Plane.h"

namespace platform {

class Painter;
class Texture;

// What a part of the UI is drawn with. Places are units of its rectangle, from its pivot.
class Brush {
public:
    Brush(Painter& painter, const Matrix& toWorld, const Matrix& worldToScreen, float canvasScale)
        : painter(&painter), toWorld(toWorld), plane(worldToScreen * toWorld), canvasScale(canvasScale) {}

    // A part of a texture, by shares from its lower left corner; without texture a plain area.
    void Paint(Rect place, Rect uv, const Colour& colour, const Texture* texture);

    // Pixels of the screen for a unit, as it is when nothing bounces or grows for a moment.
    float Scale() const;

    // The nearest place that falls between pixels.
    Vector2 Snap(Vector2 place) const;

private:
    Painter* painter;
    Matrix toWorld;
    Plane plane;
    float canvasScale;
};

// A part of the UI that can be seen or touched. It fills its rectangle.
class Graphic : public Component, public IMeasured {
public:
    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour) { colour = newColour; }

    // Whether it takes the touches that would go to what lies behind it.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool on) { touchable = on; }

    // Whether a place in its rectangle, from the pivot, counts as the graphic.
    virtual bool IsHitAt(Vector2) const { return true; }

    // In its colour, less what the groups above it take off its alpha.
    virtual void Draw(Brush& brush, const Colour& shown) const = 0;

    float WishedWidth() const override { return 0; }
    float WishedHeight() const override { return 0; }

protected:
    RectTransform& Rectangle() const { return RectangleOf(*this); }
    void OnDataLoaded() override { Rectangle(); }

private:
    Colour colour;
    bool touchable = true;

    BOOST_DESCRIBE_CLASS(Graphic, (Component), (SetColour, SetTouchable), (), (colour, touchable))
};

// Takes touches and shows nothing.
class InputBlocker : public Graphic {
public:
    void Draw(Brush&, const Colour&) const override {}

private:
    BOOST_DESCRIBE_CLASS(InputBlocker, (Graphic), (), (), ())
};

}  // namespace platform
