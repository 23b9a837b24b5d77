#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

/// What takes videos apart. These libraries bring a hundred others, which would lengthen each start by 0.1 s, so they
/// are opened with the first video. Here their functions have the names that they have there.
namespace engine::video {

/// On any thread. Throws std::runtime_error if they can't be opened.
void OpenLibraries();

#define VIDEO_FUNCTIONS(FORMAT, SCALE, SAMPLE) \
    FORMAT(avformat_open_input)                \
    FORMAT(avformat_close_input)               \
    FORMAT(avformat_find_stream_info)          \
    FORMAT(av_find_best_stream)                \
    FORMAT(av_guess_frame_rate)                \
    FORMAT(av_read_frame)                      \
    FORMAT(av_seek_frame)                      \
    FORMAT(avcodec_alloc_context3)             \
    FORMAT(avcodec_free_context)               \
    FORMAT(avcodec_parameters_to_context)      \
    FORMAT(avcodec_open2)                      \
    FORMAT(avcodec_send_packet)                \
    FORMAT(avcodec_receive_frame)              \
    FORMAT(avcodec_flush_buffers)              \
    FORMAT(av_packet_alloc)                    \
    FORMAT(av_packet_free)                     \
    FORMAT(av_frame_alloc)                     \
    FORMAT(av_frame_free)                      \
    FORMAT(av_log_set_level)                   \
    FORMAT(av_strerror)                        \
    SCALE(sws_getCachedContext)                \
    SCALE(sws_scale)                           \
    SCALE(sws_freeContext)                     \
    SAMPLE(swr_alloc_set_opts2)                \
    SAMPLE(swr_init)                           \
    SAMPLE(swr_get_out_samples)                \
    SAMPLE(swr_convert)                        \
    SAMPLE(swr_free)

#define DECLARE_VIDEO_FUNCTION(name) inline decltype(&::name) name = nullptr;
VIDEO_FUNCTIONS(DECLARE_VIDEO_FUNCTION, DECLARE_VIDEO_FUNCTION, DECLARE_VIDEO_FUNCTION)
#undef DECLARE_VIDEO_FUNCTION

}  // namespace engine::video
