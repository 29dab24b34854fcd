#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include <ogg/ogg.h>
#include <theora/theoradec.h>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

// Unpacks the pictures of an Ogg Theora file that lies in memory, which it does not own.
class FilmReader {
public:
    explicit FilmReader(const std::string& file);  // throws a `FormatError` when there is no film in it
    ~FilmReader();
    FilmReader(const FilmReader&) = delete;

    Vector2Int Size() const { return {int(info.pic_width), int(info.pic_height)}; }
    double Length() const { return length; }  // seconds

    // Unpacks the next picture; false when there is none.
    bool Next();
    double ShownUntil() const { return shownUntil; }  // seconds from the start of the film

    // Paints the last one unpacked over the one that was painted before, row 0 at the bottom. Returns boxes
    // around what changed.
    std::vector<Rect> Paint(std::span<Colour32> pixels);

private:
    Rect PaintBlock(const th_ycbcr_buffer& planes, int x, int y, std::span<Colour32> pixels) const;
    bool ReadPage(ogg_page& page);
    bool ReadPacket(ogg_packet& packet);
    void ReadHeaders();
    double FindLength() const;
    void Close();

    const std::string* file;
    size_t place = 0;
    ogg_sync_state pages = {};
    ogg_stream_state packets = {};  // of the film alone, whatever else is in the file
    th_info info = {};
    th_comment comment = {};
    th_setup_info* setup = nullptr;
    th_dec_ctx* decoder = nullptr;
    double length = 0;
    double shownUntil = 0;
    std::array<std::vector<uint8_t>, 3> painted;  // the planes of the last picture
};

}  // namespace platform
