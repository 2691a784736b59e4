#include "tests/engine/sound/MakeOgg.h"

#include <algorithm>
#include <cmath>

#include <vorbis/vorbisenc.h>

namespace engine {

std::vector<uint8_t> MakeOgg(double seconds, int channels, int rate) {
    std::vector<uint8_t> bytes;
    auto take = [&bytes](const ogg_page& page) {
        bytes.insert(bytes.end(), page.header, page.header + page.header_len);
        bytes.insert(bytes.end(), page.body, page.body + page.body_len);
    };

    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state encoder;
    vorbis_block block;
    ogg_stream_state stream;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, channels, rate, 0.1f);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&encoder, &info);
    vorbis_block_init(&encoder, &block);
    ogg_stream_init(&stream, 1);

    ogg_packet headers[3];
    vorbis_analysis_headerout(&encoder, &comment, &headers[0], &headers[1], &headers[2]);
    for (ogg_packet& header : headers)
        ogg_stream_packetin(&stream, &header);
    ogg_page page;
    while (ogg_stream_flush(&stream, &page))
        take(page);

    int left = static_cast<int>(seconds * rate), done = 0;
    while (!ogg_page_eos(&page)) {
        int count = std::min(left, 1024);
        float** room = vorbis_analysis_buffer(&encoder, 1024);
        for (int i = 0; i < count; ++i, ++done) {
            for (int channel = 0; channel < channels; ++channel)
                room[channel][i] = 0.3f * std::sin(float(done) * 0.1f);
        }
        vorbis_analysis_wrote(&encoder, count); // 0 ends the sound
        left -= count;
        while (vorbis_analysis_blockout(&encoder, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&encoder, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page))
                    take(page);
            }
        }
    }

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&encoder);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return bytes;
}

} // namespace engine
