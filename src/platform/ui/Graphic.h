#pragma once

#include <span>

#include "platform/base/Colour.h"
#include "platform/graphics/Painter.h"
#include "platform/ui/Layout.h"

namespace platform {

// What a part of the UI is drawn with. Places are units of its rectangle, from its pivot.
class Brush {
public:
    Brush(Painter& painter, const Matrix& toWorld, const Matrix& toScreen, float canvasScale)
        : painter(&painter), toWorld(toWorld), toScreen(toScreen), canvasScale(canvasScale) {}

    void Paint(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const Texture* texture);
    void Paint(Rect place, Rect uv, Colour colour, const Texture* texture);

    // Pixels of the screen for a unit, without what turns and bounces of the moment do to it.
    float PixelsPerUnit() const;

    // The nearest place whose corner falls between pixels.
    Vector2 Snap(Vector2 place) const;

private:
    Painter* painter;
    Matrix toWorld;
    Matrix toScreen;  // from the same places
    float canvasScale;
};

// A part of the UI that can be seen or touched. It fills its rectangle.
class Graphic : public Component, public IMeasured {
public:
    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour) { colour = newColour; }

    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool on) { touchable = on; }

    // Whether a point of its rectangle, from the pivot, counts as the graphic.
    virtual bool IsHitAt(Vector2) const { return true; }

    // In its colour, less what the groups above it take off its alpha.
    virtual void Draw(Brush& brush, const Colour& colour) const = 0;

    float WishedWidth() const override { return 0; }
    float WishedHeight() const override { return 0; }

protected:
    RectTransform& Rectangle() const;
    void ContentChanged() const;  // it may wish another size

private:
    Colour colour;
    bool touchable = true;  // takes the touches that would go to what lies behind it

    BOOST_DESCRIBE_CLASS(Graphic, (Component), (SetColour), (), (colour, touchable))
};

// Takes touches and shows nothing.
class InputBlocker : public Graphic {
public:
    void Draw(Brush&, const Colour&) const override {}

private:
    BOOST_DESCRIBE_CLASS(InputBlocker, (Graphic), (), (), ())
};

}  // namespace platform
