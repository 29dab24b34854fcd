#include "platform/film/FilmReader.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <vector>

#include "platform/base/Errors.h"

namespace platform {

FilmReader::FilmReader(const std::string& file) : file(&file) {
    ogg_sync_init(&pages);
    th_info_init(&info);
    th_comment_init(&comment);
    ReadHeaders();
    if (setup) decoder = th_decode_alloc(&info, setup);
    if (!decoder) {
        Close();
        throw FormatError("it is no Ogg Theora file");
    }
    length = FindLength();
}

FilmReader::~FilmReader() { Close(); }

void FilmReader::Close() {
    if (decoder) th_decode_free(decoder);
    th_setup_free(setup);
    th_comment_clear(&comment);
    th_info_clear(&info);
    ogg_stream_clear(&packets);
    ogg_sync_clear(&pages);
}

bool FilmReader::ReadPage(ogg_page& page) {
    constexpr size_t portion = 16384;
    while (ogg_sync_pageout(&pages, &page) != 1) {
        const size_t size = std::min(portion, file->size() - place);
        if (size == 0) return false;
        std::memcpy(ogg_sync_buffer(&pages, long(size)), file->data() + place, size);
        ogg_sync_wrote(&pages, long(size));
        place += size;
    }
    return true;
}

bool FilmReader::ReadPacket(ogg_packet& packet) {
    // A gap in the stream is passed over: what follows it can be shown again.
    while (ogg_stream_packetout(&packets, &packet) != 1) {
        ogg_page page;
        if (!ReadPage(page)) return false;
        ogg_stream_pagein(&packets, &page);  // refuses the pages of other streams
    }
    return true;
}

// The film is the first stream whose first packet is a Theora header.
void FilmReader::ReadHeaders() {
    ogg_page page;
    ogg_packet packet;
    while (ReadPage(page) && ogg_page_bos(&page)) {
        ogg_stream_clear(&packets);
        ogg_stream_init(&packets, ogg_page_serialno(&page));
        ogg_stream_pagein(&packets, &page);
        if (ogg_stream_packetout(&packets, &packet) == 1 &&
            th_decode_headerin(&info, &comment, &setup, &packet) > 0)
            break;
    }
    for (int i = 0; i < 2 && !setup && ReadPacket(packet); ++i)
        if (th_decode_headerin(&info, &comment, &setup, &packet) <= 0) return;
}

// The last page of the film that ends a picture tells its number.
double FilmReader::FindLength() const {
    constexpr size_t headerSize = 27;
    for (size_t end = file->size(); end > 0;) {
        const size_t page = file->rfind("OggS", end - 1);
        if (page == file->npos) break;
        end = page;
        if (page + headerSize > file->size()) continue;
        int64_t number = 0;
        int32_t stream = 0;
        std::memcpy(&number, file->data() + page + 6, sizeof number);
        std::memcpy(&stream, file->data() + page + 14, sizeof stream);
        if (stream == packets.serialno && number >= 0) return th_granule_time(decoder, number);
    }
    return 0;
}

bool FilmReader::Next() {
    ogg_packet packet;
    while (ReadPacket(packet)) {
        ogg_int64_t number = 0;
        const int result = th_decode_packetin(decoder, &packet, &number);
        if (result < 0) continue;  // damaged: the last picture stays a little longer
        shownUntil = th_granule_time(decoder, number);
        return true;
    }
    return false;
}

static uint32_t ToByte(int scaled) { return uint32_t(std::clamp(scaled >> 8, 0, 255)); }

constexpr int side = 16;  // pixels of the square blocks that a film is made of
using Line = std::array<uint8_t, side>;

// Marks the blocks of which a line differs from the last picture's, and takes it over.
template <size_t width>
static void TakeNews(const uint8_t* from, uint8_t* to, std::span<uint8_t> isNew) {
    for (uint8_t& isBlockNew : isNew) {
        if (std::memcmp(from, to, width) != 0) {
            std::memcpy(to, from, width);
            isBlockNew = true;
        }
        from += width;
        to += width;
    }
}

// Of the film's planes, those of colours may have half as many lines and columns.
static void TakeNews(const th_img_plane& plane, const th_img_plane& light, int y, std::span<uint8_t> painted,
                     std::span<uint8_t> isNew) {
    const bool isHalf = plane.width < light.width;
    const int height = side * plane.height / light.height, first = y * plane.height / light.height;
    for (int line = first; line < first + height; ++line) {
        const uint8_t* const from = plane.data + ptrdiff_t(line) * plane.stride;
        uint8_t* const to = &painted[size_t(line) * size_t(plane.width)];
        isHalf ? TakeNews<side / 2>(from, to, isNew) : TakeNews<side>(from, to, isNew);
    }
}

// The part of a plane's line that belongs to a block. Neighbours may share their colour.
static Line Read(const th_img_plane& plane, const th_img_plane& light, int x, int y) {
    const uint8_t* const from = plane.data + ptrdiff_t(y * plane.height / light.height) * plane.stride;
    Line line;
    if (plane.width == light.width)
        std::copy_n(from + x, side, line.begin());
    else
        for (size_t i = 0; i < side; ++i) line[i] = from[size_t(x) / 2 + i / 2];
    return line;
}

// So plain that the compiler does several pixels at once.
static std::array<Colour32, side> Mix(const Line& light, const Line& blue, const Line& red) {
    std::array<Colour32, side> line;
    for (size_t i = 0; i < side; ++i) {
        const int l = 298 * (light[i] - 16) + 128;
        const int b = blue[i] - 128;
        const int r = red[i] - 128;
        const uint32_t pixel =
            ToByte(l + 409 * r) | ToByte(l - 100 * b - 208 * r) << 8 | ToByte(l + 516 * b) << 16 | 255u << 24;
        line[i] = std::bit_cast<Colour32>(pixel);
    }
    return line;
}

Rect FilmReader::PaintBlock(const th_ycbcr_buffer& planes, int x, int y, std::span<Colour32> pixels) const {
    const Vector2Int size = Size();
    // The picture may begin and end within a block.
    const int left = x - int(info.pic_x), top = y - int(info.pic_y);
    const int from = std::max(left, 0), to = std::min(left + side, size.x);
    const int first = std::max(top, 0), last = std::min(top + side, size.y);
    for (int row = first; row < last; ++row) {
        const auto read = [&](const th_img_plane& plane) { return Read(plane, planes[0], x, y + row - top); };
        const auto line = Mix(read(planes[0]), read(planes[1]), read(planes[2]));
        for (int i = from; i < to; ++i)
            pixels[size_t(size.y - 1 - row) * size_t(size.x) + size_t(i)] = line[size_t(i - left)];
    }
    return Rect::Between({float(from), float(size.y - last)}, {float(to), float(size.y - first)});
}

std::vector<Rect> FilmReader::Paint(std::span<Colour32> pixels) {
    th_ycbcr_buffer planes;  // row 0 at the top
    th_decode_ycbcr_out(decoder, planes);
    const bool isFirst = painted[0].empty();
    for (size_t i = 0; i < painted.size(); ++i)
        painted[i].resize(size_t(planes[i].width) * size_t(planes[i].height));

    std::vector<Rect> changes;
    std::vector<uint8_t> isNew(size_t(planes[0].width / side));
    for (int y = 0; y < planes[0].height; y += side) {
        std::ranges::fill(isNew, isFirst);
        for (size_t i = 0; i < painted.size(); ++i) TakeNews(planes[i], planes[0], y, painted[i], isNew);
        for (size_t i = 0; i < isNew.size(); ++i)
            if (isNew[i]) changes.push_back(PaintBlock(planes, int(i) * side, y, pixels));
    }
    return changes;
}

}  // namespace platform
