#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include <ogg/ogg.h>
#include <theora/theoraenc.h>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

// Makes an Ogg Theora film from drawn pictures.
class FilmWriter {
public:
    struct Plan {
        Vector2Int size;
        int picturesPerSecond = 25;
        int quality = 48;  // 0 to 63
    };

    explicit FilmWriter(const Plan& plan);
    ~FilmWriter();
    FilmWriter(const FilmWriter&) = delete;

    // Row 0 at the bottom. Throws an `ArgumentError` when it has another size than planned.
    void Add(std::span<const Colour32> picture);

    // The whole file. Nothing can be added to it.
    std::string Finish();

private:
    void WriteHeaders();
    void Encode(bool isLast);
    void WritePages(int (*take)(ogg_stream_state*, ogg_page*));

    Plan plan;
    th_info info = {};
    th_enc_ctx* encoder = nullptr;
    ogg_stream_state packets = {};
    std::array<std::vector<uint8_t>, 3> planes;  // of the picture that is not encoded yet
    bool isWaiting = false;                      // the last picture has to be marked as such
    std::string file;
};

}  // namespace platform
