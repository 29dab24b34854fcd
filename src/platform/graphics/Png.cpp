/*
 * Converts between PNG files in memory and RGBA pixels with libpng's simplified interface. PNG
 * stores the top row first while textures here begin at the bottom, so both directions pass a
 * negative row stride. Failures are thrown as exceptions with libpng's message.
 */
#include "platform/graphics/Png.h"

#include <fmt/format.h>
#include <png.h>

#include "platform/base/Errors.h"

namespace platform {

constexpr int64_t largestPicture = 8192 * 8192;  // pixels; more is a broken or hostile file

std::shared_ptr<PixelTexture> ReadPng(std::string_view file) {
    png_image image = {.version = PNG_IMAGE_VERSION};
    // A shared pointer runs its deleter even for null, so libpng's memory is freed on every way
    // out, including the throws.
    const std::shared_ptr<void> done(nullptr, [&](void*) { png_image_free(&image); });
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size()))
        throw FormatError(fmt::format("This is no PNG picture: {}", image.message));
    // Checked before memory is taken for the pixels. The product needs 64 bits: 65536 by 65536
    // would be 0 in 32.
    if (int64_t(image.width) * image.height > largestPicture)
        throw FormatError(fmt::format("A picture of {} by {} is too large.", image.width, image.height));

    // Set between the two reading steps, this makes libpng convert grey, palette and 16-bit
    // pictures to four bytes a pixel.
    image.format = PNG_FORMAT_RGBA;
    std::vector<Colour32> pixels(size_t(image.width) * image.height);
    // At a width of 100 this is -400: the file's first row lands at the end of the list.
    const int upwards = -int(image.width * sizeof(Colour32));
    if (!png_image_finish_read(&image, nullptr, pixels.data(), upwards, nullptr))
        throw FormatError(fmt::format("The PNG picture is broken: {}", image.message));
    return std::make_shared<PixelTexture>(Vector2Int{int(image.width), int(image.height)}, std::move(pixels));
}

std::string WritePng(std::span<const Colour32> pixels, Vector2Int size) {
    // libpng gets a bare pointer and could not notice a list that is too short.
    if (pixels.size() != size_t(size.x) * size_t(size.y))
        throw ArgumentError(fmt::format("{} pixels do not fill {} by {}.", pixels.size(), size.x, size.y));
    png_image image = {.version = PNG_IMAGE_VERSION,
                       .width = png_uint_32(size.x),
                       .height = png_uint_32(size.y),
                       .format = PNG_FORMAT_RGBA,
                       .flags = PNG_IMAGE_FLAG_FAST};
    std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    // Goes in as the room there is, an upper bound, and comes out as the bytes written, to which
    // the string is then cut.
    png_alloc_size_t length = file.size();
    const int upwards = -int(size_t(size.x) * sizeof(Colour32));
    if (!png_image_write_to_memory(&image, file.data(), &length, 0, pixels.data(), upwards, nullptr))
        throw Error(fmt::format("The picture cannot be written: {}", image.message));
    file.resize(length);
    return file;
}

}  // namespace platform
