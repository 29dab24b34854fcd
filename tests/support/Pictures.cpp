#include "support/Pictures.h"

#include <cstdlib>
#include <functional>
#include <numeric>

#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/base/Files.h"
#include "platform/drawing/Display.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Png.h"
#include "platform/runtime/Runtime.h"

Picture Picture::OfScreen() { return Picture(*The<Display>().Pixels()); }

Picture Picture::OfScreenAnew() {
    Graphics& graphics = The<Graphics>();
    graphics.PushTarget(The<Display>().Pixels());
    graphics.Clear({1, 0, 1});
    graphics.PopTarget();
    return OfScreen();
}

Picture::Picture(const RenderTexture& texture) : size(texture.Size()), pixels(texture.Read()) {}

Picture::Picture(const PixelTexture& texture)
    : size(texture.Size()), pixels(texture.Pixels().begin(), texture.Pixels().end()) {}

Colour32 Picture::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= size.x || y >= size.y) throw ArgumentError("That is outside of the picture.");
    return pixels[size_t(x) + size_t(y) * size_t(size.x)];
}

int Picture::Count(Colour colour, Rect box, int tolerance) const {
    const Colour32 wanted = colour.To32();
    const auto isNear = [=](uint8_t a, uint8_t b) { return std::abs(a - b) <= tolerance; };
    int count = 0;
    for (int y = int(box.y); y < int(box.Max().y); ++y)
        for (int x = int(box.x); x < int(box.Max().x); ++x) {
            const Colour32 c = At(x, y);
            count += isNear(c.r, wanted.r) && isNear(c.g, wanted.g) && isNear(c.b, wanted.b) &&
                     isNear(c.a, wanted.a);
        }
    return count;
}

int Picture::CountDifferences(const Picture& other) const {
    if (size != other.size) throw ArgumentError("Pictures of different sizes cannot be compared.");
    return std::inner_product(pixels.begin(), pixels.end(), other.pixels.begin(), 0, std::plus(),
                              std::not_equal_to());
}

float Picture::Share(Colour colour, Rect box, int tolerance) const {
    return float(Count(colour, box, tolerance)) / (box.width * box.height);
}

void Picture::Save(const std::string& name) const {
    const testing::TestInfo* const test = testing::UnitTest::GetInstance()->current_test_info();
    const std::string folder = test ? std::string(test->test_suite_name()) + "." + test->name() : "other";
    WriteFile(std::filesystem::path(TINDLE_PICTURES) / folder / (name + ".png"), WritePng(pixels, size));
}
