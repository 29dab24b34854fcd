#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/ui/Typeface.h"

namespace platform {

// A text set in lines, ready to be drawn. All lengths are pixels; places count from its upper left corner, y
// up.
class TextBlock {
public:
    struct Plan {
        std::string text;
        int size = 32;
        float width = 0;      // where lines break; 0: only where the text says so
        float alignment = 0;  // share of the free room that lies to the left of a line
        bool isBold = false;
        bool isRich = false;  // reads <b>, <i>, <colour=#E8607A> and <link=id>, each up to its end

        friend bool operator==(const Plan&, const Plan&) = default;
    };

    struct Letter {
        Rect place;
        Rect uv;
        std::shared_ptr<PixelTexture> sheet;
        std::optional<Colour> colour;  // in place of the whole text's
    };

    explicit TextBlock(Plan newPlan);

    const Plan& GetPlan() const { return plan; }
    Vector2 Size() const { return size; }
    const std::vector<Letter>& Letters() const { return letters; }
    std::optional<std::string> LinkAt(Vector2 place) const;

private:
    // What the markup says of a letter.
    struct Look {
        int bold = 0;
        int italic = 0;
        std::vector<Colour> colours;
        std::string link;
    };
    struct Piece {
        char32_t letter;
        size_t look;
        float x = 0;  // of the pen, from the start of the line
        float advance = 0;
    };
    struct LinkArea {
        Rect area;
        std::string id;
    };

    void ReadPieces();
    bool ReadTag(std::string_view tag);
    Typeface& FaceOf(const Look& look) const;
    size_t EndOfLine(size_t start);
    void SetLine(size_t start, size_t end, float top);

    Plan plan;
    Vector2 size;
    std::vector<Letter> letters;
    std::vector<LinkArea> links;

    std::vector<Look> looks;  // while it is being set
    std::vector<Piece> pieces;
};

}  // namespace platform
