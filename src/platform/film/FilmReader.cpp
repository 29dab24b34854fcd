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

// Gives each of two neighbours the colour that they share.
static void Widen(const uint8_t* shared, std::span<uint8_t> line) {
    uint8_t* const colours = line.data();
    for (size_t i = 0; i < line.size() / 2; ++i) colours[2 * i] = colours[2 * i + 1] = shared[i];
}

// So plain that the compiler does several pixels at once.
static void PaintLine(const uint8_t* light, const uint8_t* blue, const uint8_t* red,
                      std::span<Colour32> line) {
    for (size_t i = 0; i < line.size(); ++i) {
        const int l = 298 * (light[i] - 16) + 128;
        const int b = blue[i] - 128;
        const int r = red[i] - 128;
        const uint32_t pixel =
            ToByte(l + 409 * r) | ToByte(l - 100 * b - 208 * r) << 8 | ToByte(l + 516 * b) << 16 | 255u << 24;
        line[i] = std::bit_cast<Colour32>(pixel);
    }
}

void FilmReader::Paint(std::span<Colour32> pixels) const {
    th_ycbcr_buffer planes;  // row 0 at the top
    th_decode_ycbcr_out(decoder, planes);
    const int halfX = info.pixel_fmt == TH_PF_444 ? 0 : 1;
    const int halfY = info.pixel_fmt == TH_PF_420 ? 1 : 0;
    const size_t x = info.pic_x, width = info.pic_width, height = info.pic_height;
    std::vector<uint8_t> blue((x % 2 + width + 1) / 2 * 2), red(blue.size());
    const auto colours = [&](const th_img_plane& plane, ptrdiff_t y, std::vector<uint8_t>& wide) {
        const uint8_t* const from = plane.data + (y >> halfY) * plane.stride + (x >> halfX);
        if (!halfX) return from;
        Widen(from, wide);
        return static_cast<const uint8_t*>(wide.data() + x % 2);
    };
    for (size_t row = 0; row < height; ++row) {
        const auto y = ptrdiff_t(info.pic_y + height - 1 - row);
        PaintLine(planes[0].data + y * planes[0].stride + x, colours(planes[1], y, blue),
                  colours(planes[2], y, red), pixels.subspan(row * width, width));
    }
}

}  // namespace platform
