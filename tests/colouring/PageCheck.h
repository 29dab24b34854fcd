#pragma once

#include <queue>

#include <gtest/gtest.h>

#include "support/Pictures.h"

// Whether a child can colour a page: 5 to 15 regions with room for a fingertip, no specks between the lines,
// and no gap in a line. It saves the page with each region in its own colour.
class PageCheck {
public:
    // The number of each pixel's region, 0 where there is none.
    PageCheck(std::string name, Vector2Int fullSize, const std::vector<int>& all)
        : name(std::move(name)), size{fullSize.x / step, fullSize.y / step} {
        scale = float(size.x) / 1024;
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x) regions.push_back(all[size_t((x + y * fullSize.x) * step)]);
        places.resize(size_t(*std::ranges::max_element(all)) + 1);
        for (int i = int(all.size()) - 1; i >= 0; --i)
            places[size_t(all[size_t(i)])] = i % fullSize.x / step + i / fullSize.x / step * size.x;
    }

    void Run() {
        Measure();
        const int count = int(places.size()) - 1;
        EXPECT_GE(count, 5) << name;
        EXPECT_LE(count, 15) << name;
        Save();

        std::vector<float> rooms(size_t(count) + 1);
        for (int i = 0; i < int(regions.size()); ++i)
            if (room[i] > rooms[regions[i]]) {
                rooms[regions[i]] = room[i];
                places[regions[i]] = i;
            }
        for (int region = 1; region <= count; ++region) {
            EXPECT_GE(rooms[region], fingertip * scale)
                << name << ": no fingertip fits into the region at " << PlaceOf(places[region]);
            FindLeaks(region);
        }
    }

private:
    static constexpr int step = 2;          // every second pixel is looked at
    static constexpr float fingertip = 36;  // radius, in pixels of the drawing
    static constexpr float gap = 10;        // a passage as narrow as a line is one

    // How far each pixel is from the nearest line, or the page's edge: there and back again.
    void Measure() {
        room.assign(regions.size(), 0);
        const auto look = [&](int x, int y, int dx, int dy, float way) {
            const int i = x + y * size.x, beside = i + dx + dy * size.x;
            const bool isInside = x + dx >= 0 && x + dx < size.x && y + dy >= 0 && y + dy < size.y;
            const float there = isInside && regions[beside] == regions[i] ? room[beside] : 0;
            room[i] = std::min(room[i], there + way);
        };
        constexpr float diagonal = 1.4142f;
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x) {
                if (regions[x + y * size.x] == 0) continue;
                room[x + y * size.x] = float(size.x);
                look(x, y, -1, 0, 1);
                look(x, y, 0, -1, 1);
                look(x, y, -1, -1, diagonal);
                look(x, y, 1, -1, diagonal);
            }
        for (int y = size.y - 1; y >= 0; --y)
            for (int x = size.x - 1; x >= 0; --x) {
                if (regions[x + y * size.x] == 0) continue;
                look(x, y, 1, 0, 1);
                look(x, y, 0, 1, 1);
                look(x, y, 1, 1, diagonal);
                look(x, y, -1, 1, diagonal);
            }
    }

    // Without its narrow passages a region is still in one piece.
    void FindLeaks(int region) {
        std::string first;
        std::vector<bool> seen(regions.size());
        for (int i = 0; i < int(regions.size()); ++i) {
            if (seen[i] || regions[i] != region || room[i] < fingertip * scale) continue;
            if (!first.empty())
                ADD_FAILURE() << name << ": a line leaks between " << first << " and " << PlaceOf(i);
            first = PlaceOf(i);
            std::queue<int> open({i});
            seen[i] = true;
            while (!open.empty()) {
                const int at = open.front();
                open.pop();
                for (const int beside : {at - 1, at + 1, at - size.x, at + size.x})
                    if (beside >= 0 && beside < int(regions.size()) && !seen[beside] &&
                        regions[beside] == region && room[beside] >= gap / 2 * scale) {
                        seen[beside] = true;
                        open.push(beside);
                    }
            }
        }
    }

    // As the drawing counts, from its upper left corner.
    std::string PlaceOf(int pixel) const {
        return fmt::format("({:.0f}, {:.0f})", float(pixel % size.x) / scale,
                           float(size.y - pixel / size.x) / scale);
    }

    void Save() const {
        std::vector<Colour32> pixels(regions.size());
        for (size_t i = 0; i < pixels.size(); ++i)
            if (const int region = regions[i])
                pixels[i] = {uint8_t(90 + region * 67 % 160), uint8_t(90 + region * 113 % 160),
                             uint8_t(90 + region * 29 % 160)};
        Picture(PixelTexture(size, std::move(pixels))).Save(name);
    }

    std::string name;
    Vector2Int size;
    std::vector<int> regions;
    std::vector<int> places;  // a pixel of each region
    float scale;              // pixels for one of the drawing
    std::vector<float> room;
};
