#include "tools/packer/Art.h"

#include <cmath>
#include <cstdint>
#include <memory>

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include "platform/base/Errors.h"
#include "platform/description/Json.h"
#include "platform/loading/Packing.h"
#include "tools/packer/Outlines.h"

namespace packer {

using namespace platform;

namespace {

struct Pixel {
    uint8_t r = 0, g = 0, b = 0, a = 0;
};

// Rows from the bottom up, alpha not multiplied in.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<Pixel> pixels;
};

template <class T, void (*free)(T*)>
struct Freed {
    void operator()(T* thing) const { free(thing); }
};
using Surface = std::unique_ptr<cairo_surface_t, Freed<cairo_surface_t, cairo_surface_destroy>>;
using Context = std::unique_ptr<cairo_t, Freed<cairo_t, cairo_destroy>>;
using Drawing = std::unique_ptr<RsvgHandle, void (*)(gpointer)>;

uint8_t Divide(uint8_t channel, uint8_t alpha) {
    return uint8_t(std::min(255, (channel * 255 + alpha / 2) / alpha));
}

Picture Draw(std::string_view svg, float scale) {
    GError* error = nullptr;
    const Drawing drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
        &g_object_unref);
    const auto check = [&] {
        if (!error) return;
        const std::string what = error->message;
        g_error_free(error);
        throw FormatError("this is no drawing: " + what);
    };
    check();
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height))
        throw FormatError("the drawing does not say its width and height");

    Picture picture{int(std::ceil(width * scale)), int(std::ceil(height * scale)), {}};
    constexpr int largest = 4096;  // pixels, which every graphics card takes
    if (picture.width < 1 || picture.height < 1 || picture.width > largest || picture.height > largest)
        throw FormatError(
            fmt::format("a picture of {} by {} pixels cannot be made", picture.width, picture.height));

    const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height));
    const Context context(cairo_create(surface.get()));
    const RsvgRectangle all = {0, 0, width * scale, height * scale};
    rsvg_handle_render_document(drawing.get(), context.get(), &all, &error);
    check();
    cairo_surface_flush(surface.get());

    const uint8_t* const rows = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    picture.pixels.resize(size_t(picture.width) * size_t(picture.height));
    for (int y = 0; y < picture.height; ++y) {
        const auto* const row =
            reinterpret_cast<const uint32_t*>(rows + size_t(picture.height - 1 - y) * stride);
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t alpha = uint8_t(row[x] >> 24);
            if (alpha == 0) continue;
            picture.pixels[size_t(y) * picture.width + x] = {Divide(uint8_t(row[x] >> 16), alpha),
                                                             Divide(uint8_t(row[x] >> 8), alpha),
                                                             Divide(uint8_t(row[x]), alpha), alpha};
        }
    }
    return picture;
}

// Filters mix a shape's edge with what lies beside it: the clear pixels there get the shape's colour.
void SpreadEdges(Picture& picture) {
    constexpr int reach = 2;  // pixels
    std::vector<uint8_t> coloured(picture.pixels.size());
    for (size_t i = 0; i < coloured.size(); ++i) coloured[i] = picture.pixels[i].a > 0;
    for (int pass = 0; pass < reach; ++pass) {
        const std::vector<uint8_t> before = coloured;
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x) {
                const size_t place = size_t(y) * picture.width + x;
                if (before[place]) continue;
                int r = 0, g = 0, b = 0, count = 0;
                for (const auto [dx, dy] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
                    if (x + dx < 0 || x + dx >= picture.width || y + dy < 0 || y + dy >= picture.height)
                        continue;
                    const size_t beside = size_t(y + dy) * picture.width + (x + dx);
                    if (!before[beside]) continue;
                    r += picture.pixels[beside].r;
                    g += picture.pixels[beside].g;
                    b += picture.pixels[beside].b;
                    ++count;
                }
                if (count == 0) continue;
                picture.pixels[place] = {uint8_t(r / count), uint8_t(g / count), uint8_t(b / count), 0};
                coloured[place] = 1;
            }
    }
}

std::vector<std::vector<Vector2>> OutlinesOf(const Picture& picture, float scale) {
    auto outlines = FindOutlines({picture.width, picture.height}, [&](int x, int y) {
        return picture.pixels[size_t(y) * picture.width + x].a >= 128;
    });
    for (auto& outline : outlines)
        for (Vector2& corner : outline) corner = corner / scale;
    return outlines;
}

// By shares of the picture, up to so many pixels inside of its edges.
Json PartOf(const Picture& picture, const Rect& box, double inside) {
    const auto side = [inside](float from, float to, int length) {
        const double start = from > 0 ? from + inside : 0, end = to < float(length) ? to - inside : length;
        return std::pair{start / length, (end - start) / length};
    };
    const auto [x, width] = side(box.x, box.Max().x, picture.width);
    const auto [y, height] = side(box.y, box.Max().y, picture.height);
    return {x, y, width, height};
}

// Filters mix neighbours: what lies beside others hides nothing up to its very edge,
Json OpaquePart(const Picture& picture) {
    const Rect box = FindLargestBox({picture.width, picture.height}, [&](int x, int y) {
        return picture.pixels[size_t(y) * picture.width + x].a == 255;
    });
    return PartOf(picture, box, 0.5);
}

// and what is painted shows a little beyond it.
Json PaintedPart(const Picture& picture) {
    int left = picture.width, right = 0, bottom = picture.height, top = 0;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            if (picture.pixels[size_t(y) * picture.width + x].a == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            bottom = std::min(bottom, y);
            top = std::max(top, y + 1);
        }
    if (left >= right) return {0, 0, 0, 0};
    return PartOf(picture, Rect::Between({float(left), float(bottom)}, {float(right), float(top)}), -0.5);
}

Json Header(const Picture& picture, const ArtRules& rules) {
    Json header = {{"width", picture.width}, {"height", picture.height}};
    if (rules.readable) header["readable"] = true;
    header["opaque"] = OpaquePart(picture);
    header["painted"] = PaintedPart(picture);
    if (rules.as == "texture") {
        header["filter"] = rules.filter;
        header["wrap"] = rules.wrap;
        return header;
    }
    const auto scaled = [&](float length) { return double(length * rules.scale); };
    header["pivot"] = {double(rules.pivot.x), double(rules.pivot.y)};
    header["pixelsPerUnit"] = scaled(rules.pixelsPerUnit);
    header["border"] = {scaled(rules.border.x), scaled(rules.border.y), scaled(rules.border.z),
                        scaled(rules.border.w)};
    header["outlines"] = Json::array();
    for (const auto& outline : rules.outlines.empty() ? OutlinesOf(picture, rules.scale) : rules.outlines) {
        Json path = Json::array();
        for (const Vector2 corner : outline) path.push_back({scaled(corner.x), scaled(corner.y)});
        header["outlines"].push_back(std::move(path));
    }
    return header;
}

}  // namespace

std::string MakePicture(std::string_view svg, const ArtRules& rules) {
    if (rules.as != "sprite" && rules.as != "texture")
        throw FormatError(
            fmt::format("a drawing becomes a \"sprite\" or a \"texture\", not a \"{}\"", rules.as));
    Picture picture = Draw(svg, rules.scale);
    SpreadEdges(picture);
    const std::string_view pixels(reinterpret_cast<const char*>(picture.pixels.data()),
                                  picture.pixels.size() * sizeof(Pixel));
    return WriteJson(Header(picture, rules)) + "\n" + Pack(pixels);
}

std::string AsReadable(const std::string& packed) {
    const size_t end = packed.find('\n');
    Json header = ParseJson(packed.substr(0, end));
    header["readable"] = true;
    return WriteJson(header) + packed.substr(end);
}

}  // namespace packer
