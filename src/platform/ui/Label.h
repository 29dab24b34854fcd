#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/ui/Alignment.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/TextBlock.h"

namespace platform {

// Shows a text. Names, addresses and whatever else comes from outside belong into a plain one, where nothing
// is ever read as markup. A rich one knows <b>, <i>, <colour=#E8607A> and <link=id>, each up to its end.
class Label : public Graphic {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string newText);
    float Size() const { return size; }
    void SetSize(float units);
    void SetAlignment(Alignment newAlignment) { alignment = newAlignment; }

    // The id of the link under a point of the screen.
    std::optional<std::string> LinkAt(Vector2 screen) const;

    void Draw(Brush& brush, const Colour& shown) const override;
    float WishedWidth() const override;
    float WishedHeight() const override;

private:
    float CanvasScale() const;
    const TextBlock& Set(float scale, float width) const;
    Vector2 CornerOf(const TextBlock& block, float scale) const;

    std::string text;
    float size = 32;  // units
    Alignment alignment = Alignment::Centre;
    bool wraps = true;
    bool bold = false;
    bool rich = false;
    mutable std::vector<TextBlock> blocks;  // the latest few

    BOOST_DESCRIBE_CLASS(Label, (Graphic), (SetText, SetSize, SetAlignment), (),
                         (text, size, alignment, wraps, bold, rich))
};

}  // namespace platform
