/*
 * Encodes 16-bit samples to an Ogg Vorbis file held in a string. Sound passes from the analysis to
 * blocks, from blocks to packets and from packets to pages, whose bytes are appended to the file;
 * the headers must go first.
 */
#include "platform/sound/VorbisWriter.h"

#include <algorithm>

#include <vorbis/vorbisenc.h>

#include "platform/base/Errors.h"

namespace platform {

namespace {

// Holds the library's states for one file. It keeps only a reference to the samples, so they must
// outlive it, and `Write` serves once because it moves the file out.
class Encoder {
public:
    Encoder(const AudioClip::Samples& samples, float quality) : samples(samples) {
        vorbis_info_init(&info);
        if (vorbis_encode_init_vbr(&info, samples.channels, samples.rate, quality) != 0) {
            // Only `info` is set up by now, and the destructor will not run after the throw.
            vorbis_info_clear(&info);
            throw ArgumentError("Sounds of this rate and with so many channels cannot be written.");
        }
        vorbis_comment_init(&comment);
        vorbis_analysis_init(&state, &info);
        vorbis_block_init(&state, &block);
        ogg_stream_init(&packets, 1);
    }
    ~Encoder() {
        // What was set up last goes first, as the later states point to the earlier ones.
        ogg_stream_clear(&packets);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&state);
        vorbis_comment_clear(&comment);
        vorbis_info_clear(&info);
    }
    Encoder(const Encoder&) = delete;

    std::string Write() {
        WriteHeaders();
        constexpr size_t portion = 1024;
        const size_t moments = samples.values.size() / size_t(samples.channels);
        // 2500 moments go as 1024, 1024 and 452.
        for (size_t start = 0; start < moments; start += portion)
            Encode(start, std::min(portion, moments - start));
        Encode(moments, 0);  // which tells the end
        return std::move(file);
    }

private:
    void WriteHeaders() {
        ogg_packet headers[3];
        vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) ogg_stream_packetin(&packets, &header);
        // Flushing writes out a page even if it is not full, where `ogg_stream_pageout` would wait
        // for more packets.
        WritePages(&ogg_stream_flush);  // sound begins on a page of its own
    }

    void Encode(size_t start, size_t count) {
        float** const channels = vorbis_analysis_buffer(&state, int(count));
        // Values lying by turns are parted into one row for each channel and scaled: -32768
        // becomes -1, and 16384 becomes 0.5.
        for (size_t i = 0; i < count; ++i)
            for (size_t c = 0; c < size_t(samples.channels); ++c)
                channels[c][i] = float(samples.values[(start + i) * size_t(samples.channels) + c]) / 32768;
        // A count of 0 marks the end of the stream, and the blocks that were held back come out
        // below.
        vorbis_analysis_wrote(&state, int(count));
        // Blocks do not match portions: one portion may complete none or several.
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&state, &packet) == 1) ogg_stream_packetin(&packets, &packet);
        }
        WritePages(&ogg_stream_pageout);
    }

    void WritePages(int (*take)(ogg_stream_state*, ogg_page*)) {
        ogg_page page;
        while (take(&packets, &page) != 0) {
            file.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
            file.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
        }
    }

    const AudioClip::Samples& samples;
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state packets;
    std::string file;
};

}  // namespace

std::string WriteVorbis(const AudioClip::Samples& samples, float quality) {
    return Encoder(samples, quality).Write();
}

}  // namespace platform
