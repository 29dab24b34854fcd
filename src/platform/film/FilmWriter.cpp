#include "platform/film/FilmWriter.h"

#include <algorithm>

#include "platform/base/Errors.h"

namespace platform {

static uint32_t ToBlocks(int pixels) { return uint32_t(pixels + 15) & ~15u; }

FilmWriter::FilmWriter(const Plan& filmPlan) : plan(filmPlan) {
    th_info_init(&info);
    info.frame_width = ToBlocks(plan.size.x);
    info.frame_height = ToBlocks(plan.size.y);
    info.pic_width = uint32_t(plan.size.x);
    info.pic_height = uint32_t(plan.size.y);
    info.fps_numerator = uint32_t(plan.picturesPerSecond);
    info.fps_denominator = 1;
    info.pixel_fmt = TH_PF_444;  // flat colours keep sharp edges
    info.quality = plan.quality;
    info.keyframe_granule_shift = 6;
    encoder = th_encode_alloc(&info);
    if (!encoder) throw ArgumentError("No film can be made of this size, speed and quality.");
    ogg_stream_init(&packets, 1);
    for (auto& plane : planes) plane.resize(size_t(info.frame_width) * info.frame_height);
    WriteHeaders();
}

FilmWriter::~FilmWriter() {
    th_encode_free(encoder);
    th_info_clear(&info);
    ogg_stream_clear(&packets);
}

void FilmWriter::WriteHeaders() {
    th_comment comment;
    th_comment_init(&comment);
    ogg_packet packet;
    while (th_encode_flushheader(encoder, &comment, &packet) > 0) {
        ogg_stream_packetin(&packets, &packet);
        if (packet.packetno == 0) WritePages(&ogg_stream_flush);  // the first one has a page of its own
    }
    th_comment_clear(&comment);
    WritePages(&ogg_stream_flush);
}

void FilmWriter::WritePages(int (*take)(ogg_stream_state*, ogg_page*)) {
    ogg_page page;
    while (take(&packets, &page) != 0) {
        file.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
        file.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
    }
}

void FilmWriter::Add(std::span<const Colour32> picture) {
    if (picture.size() != size_t(plan.size.x) * size_t(plan.size.y))
        throw ArgumentError("The picture has another size than the film.");
    if (isWaiting) Encode(false);
    // Whole blocks are filled with the colours of the edge, which would fray next to others.
    const Vector2Int last = {plan.size.x - 1, plan.size.y - 1};
    for (int row = 0; row < int(info.frame_height); ++row) {
        const Colour32* const line = &picture[size_t(last.y - std::min(row, last.y)) * size_t(plan.size.x)];
        const size_t start = size_t(row) * info.frame_width;
        for (int x = 0; x < int(info.frame_width); ++x) {
            const auto [r, g, b, a] = line[std::min(x, last.x)];
            planes[0][start + size_t(x)] = uint8_t(((66 * r + 129 * g + 25 * b + 128) >> 8) + 16);
            planes[1][start + size_t(x)] = uint8_t(((-38 * r - 74 * g + 112 * b + 128) >> 8) + 128);
            planes[2][start + size_t(x)] = uint8_t(((112 * r - 94 * g - 18 * b + 128) >> 8) + 128);
        }
    }
    isWaiting = true;
}

void FilmWriter::Encode(bool isLast) {
    th_ycbcr_buffer buffer;
    for (size_t i = 0; i < planes.size(); ++i)
        buffer[i] = {int(info.frame_width), int(info.frame_height), int(info.frame_width), planes[i].data()};
    th_encode_ycbcr_in(encoder, buffer);
    ogg_packet packet;
    while (th_encode_packetout(encoder, isLast, &packet) > 0) ogg_stream_packetin(&packets, &packet);
    WritePages(isLast ? &ogg_stream_flush : &ogg_stream_pageout);
}

std::string FilmWriter::Finish() {
    if (isWaiting) Encode(true);
    isWaiting = false;
    return std::move(file);
}

}  // namespace platform
