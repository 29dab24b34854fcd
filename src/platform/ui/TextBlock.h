#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

class PixelTexture;

// A text set in lines, ready to be drawn. All places are pixels of the screen, from its upper left corner.
class TextBlock {
public:
    struct Plan {
        std::string text;
        float size = 32;      // pixels
        float width = 0;      // where lines break; 0: only where the text says so
        float alignment = 0;  // share of the free room to the left of each line
        bool isBold = false;
        bool isRich = false;

        friend bool operator==(const Plan&, const Plan&) = default;
    };

    struct Letter {
        Rect place;
        Rect uv;
        std::shared_ptr<PixelTexture> sheet;
        std::optional<Colour> colour;  // its own, in place of the label's
        int link = -1;
    };

    TextBlock() = default;
    explicit TextBlock(Plan plan);

    const Plan& GetPlan() const { return plan; }
    Vector2 Size() const { return size; }
    const std::vector<Letter>& Letters() const { return letters; }

    const std::string* LinkAt(Vector2 place) const;

private:
    Plan plan;
    Vector2 size;
    std::vector<Letter> letters;
    std::vector<std::string> links;
};

}  // namespace platform
