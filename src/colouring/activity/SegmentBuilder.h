#pragma once

#include <span>

#include "platform/graphics/PixelTexture.h"

namespace Daubery::ColoringBook {

// Finds the regions of a drawing: the pixels that its lines enclose. They touch by their sides, not by their
// corners, and are numbered from the lower left.
//
// It works on whole runs of pixels, and keeps its memory for the next drawing.
class SegmentBuilder {
public:
    // Of `lines` or `linkedLines`, up to before the last.
    struct Places {
        int first = 0;
        int last = 0;
    };

    // Clear pixels side by side, up to before MaxX.
    struct Line {
        int Y = 0;
        int MinX = 0;
        int MaxX = 0;
        Places Ups, Dns;  // those that it touches in the rows above and below
        bool Used = false;
    };

    struct Segment {
        int MinX, MinY, MaxX, MaxY;  // up to before the larger ones
        int Count;                   // of pixels
        Places Lines;
    };

    // What is at most as opaque as the threshold, from 0 to 1, can be painted.
    void BuildSegments(const std::shared_ptr<Texture>& texture, float outlineThreshold);

    int GetSegmentCount() const { return int(segments.size()); }
    const Segment& GetSegment(int index) const { return segments[index]; }
    std::span<const Line* const> LinesOf(const Segment& segment) const {
        return std::span(linkedLines).subspan(segment.Lines.first, segment.Lines.last - segment.Lines.first);
    }

private:
    void FastFindLines(std::span<const Colour32> row, int y, uint8_t threshold);
    void FastLinkLines(int min, int mid, int max);
    void CollectSegment(Line& first);
    void AddToScan(Line& line);

    std::vector<Line> lines;
    std::vector<const Line*> linkedLines;  // by region
    std::vector<Segment> segments;
};

}  // namespace Daubery::ColoringBook
