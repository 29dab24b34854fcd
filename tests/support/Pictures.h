#pragma once

#include <string>
#include <vector>

#include "platform/graphics/PixelTexture.h"
#include "platform/graphics/RenderTexture.h"

// A picture that a test looks at, and people can: `Save` writes it to build/pictures/<test>/.
class Picture {
public:
    static Picture OfScreen();      // what the app has shown last
    static Picture OfScreenAnew();  // the same, with every pixel painted again
    explicit Picture(const platform::RenderTexture& texture);
    explicit Picture(const platform::PixelTexture& texture);

    platform::Vector2Int Size() const { return size; }

    // Pixels count from the lower left corner.
    platform::Colour32 At(int x, int y) const;

    // How many pixels of a box have this colour; each channel may differ by `tolerance`.
    int Count(platform::Colour colour, platform::Rect box, int tolerance = 2) const;
    int Count(platform::Colour colour, int tolerance = 2) const { return Count(colour, All(), tolerance); }

    // The same as a share of all pixels of the box, 0 to 1.
    float Share(platform::Colour colour, platform::Rect box, int tolerance = 2) const;
    float Share(platform::Colour colour, int tolerance = 2) const { return Share(colour, All(), tolerance); }

    // How many pixels differ at all.
    int CountDifferences(const Picture& other) const;

    void Save(const std::string& name) const;

private:
    platform::Rect All() const { return {0, 0, float(size.x), float(size.y)}; }

    platform::Vector2Int size;
    std::vector<platform::Colour32> pixels;
};
