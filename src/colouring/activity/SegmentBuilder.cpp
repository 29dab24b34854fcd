/*
 * Splits a drawing into its paintable regions in three steps: each row is cut into runs of clear
 * pixels, each run is linked to those it touches in the row before, and a flood over these links
 * gathers the regions. Links are index ranges into `lines`, while the gathered regions hold
 * pointers into it, so all rows must be done before the first region is collected.
 */
#include "colouring/activity/SegmentBuilder.h"

#include "colouring/painting/LxHelper.h"

namespace Daubery::ColoringBook {

void SegmentBuilder::BuildSegments(const std::shared_ptr<Texture>& texture, float outlineThreshold) {
    lines.clear();
    linkedLines.clear();
    segments.clear();
    auto drawing = std::dynamic_pointer_cast<PixelTexture>(texture);
    if (!drawing || !drawing->IsReadable()) drawing = LX::Common::LxHelper::GetReadableCopy(texture);
    const auto [width, height] = drawing->Size();
    // Rounds down: 0.5 gives 127, so alpha 127 can be painted and 128 is outline.
    const uint8_t threshold = uint8_t(int(outlineThreshold * 255));
    lines.reserve(size_t(width) * size_t(height) / 10);

    int below = 0;
    for (int y = 0; y < height; ++y) {
        const int start = int(lines.size());
        FastFindLines(drawing->Pixels().subspan(size_t(y) * width, width), y, threshold);
        // A row without runs leaves an empty range, so the row after it links to nothing across
        // the gap.
        FastLinkLines(below, start, int(lines.size()));
        below = start;
    }
    for (Line& line : lines)
        if (!line.Used) CollectSegment(line);
}

void SegmentBuilder::FastFindLines(std::span<const Colour32> row, int y, uint8_t threshold) {
    const int width = int(row.size());
    for (int x = 0; x < width; ++x) {
        if (row[x].a > threshold) continue;
        const int start = x;
        while (x < width && row[x].a <= threshold) ++x;
        // x now stands on an outline pixel or at the end of the row, so the loop's own step skips
        // nothing clear.
        lines.push_back({.Y = y, .MinX = start, .MaxX = x});
    }
}

// Joins the row from `mid` on with the one before it. Both go from left to right, and so do their
// neighbours.
void SegmentBuilder::FastLinkLines(int min, int mid, int max) {
    int first = min;
    for (int i = mid; i < max; ++i) {
        Line& line = lines[i];
        while (first < mid && lines[first].MaxX <= line.MinX) ++first;
        // `first` stays put, since a wide run below may touch the next run too. With [0,3) and
        // [5,9) below, a run [2,6) links to both; a run [3,5) touches only corners and links to
        // neither.
        int last = first;
        for (; last < mid && lines[last].MinX < line.MaxX; ++last) {
            Places& ups = lines[last].Ups;
            // 0 means no link yet, as a set `last` is at least 1.
            if (ups.last == 0) ups.first = i;
            ups.last = i + 1;
        }
        line.Dns = {first, last};
    }
}

void SegmentBuilder::AddToScan(Line& line) {
    // Marked when queued, so a run reached from two neighbours is counted once.
    if (std::exchange(line.Used, true)) return;
    linkedLines.push_back(&line);
}

void SegmentBuilder::CollectSegment(Line& first) {
    Segment segment = {first.MinX, first.Y, first.MaxX, first.Y + 1, 0, {int(linkedLines.size()), 0}};
    AddToScan(first);
    // The list is queue and result in one. It grows during the loop, hence the index instead of an
    // iterator.
    for (size_t next = segment.Lines.first; next < linkedLines.size(); ++next) {
        const Line& line = *linkedLines[next];
        segment.MinX = std::min(segment.MinX, line.MinX);
        segment.MinY = std::min(segment.MinY, line.Y);
        segment.MaxX = std::max(segment.MaxX, line.MaxX);
        segment.MaxY = std::max(segment.MaxY, line.Y + 1);
        segment.Count += line.MaxX - line.MinX;
        for (const Places beside : {line.Ups, line.Dns})
            for (int i = beside.first; i < beside.last; ++i) AddToScan(lines[i]);
    }
    segment.Lines.last = int(linkedLines.size());
    segments.push_back(segment);
}

}  // namespace Daubery::ColoringBook
