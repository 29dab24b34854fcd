#pragma once

#include <span>
#include <string>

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

    // The last one unpacked, row 0 at the bottom.
    void Paint(std::span<Colour32> pixels) const;

private:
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
};

}  // namespace platform
