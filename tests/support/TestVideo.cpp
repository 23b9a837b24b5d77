/*
 * Encodes a small video file with FFmpeg's libraries: MPEG-4 pictures painted by code and, on
 * request, uncompressed 16-bit stereo sound. WriteTestVideo opens a Track for each stream, writes
 * the header, and then alternates between one picture and the sound that belongs to its time. At
 * the end it drains the encoders and writes the trailer. Tracks must be open before the header,
 * which describes their streams.
 */
#include "support/TestVideo.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace engine {

namespace {

constexpr int SoundRate = 8000;

// Owns its encoder and frame. The stream belongs to the file's context and goes with it, so the
// destructor leaves it alone.
struct Track {
    AVCodecContext* Encoder = nullptr;
    AVStream* Stream = nullptr;
    AVFrame* Frame = av_frame_alloc();

    ~Track() {
        avcodec_free_context(&Encoder);
        av_frame_free(&Frame);
    }
    // The encoder's settings and the frame's format and size must be set before: both are read
    // here.
    void Open(AVFormatContext* file) {
        // Some containers want the codec's setup in the file's header instead of in the stream.
        // The encoder must know this before it is opened.
        if (file->oformat->flags & AVFMT_GLOBALHEADER) Encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        if (avcodec_open2(Encoder, nullptr, nullptr) < 0) throw std::runtime_error("No encoder for the test's video");
        Stream = avformat_new_stream(file, nullptr);
        Stream->time_base = Encoder->time_base;
        Stream->avg_frame_rate = Encoder->framerate;
        // Copied after opening, because only then has the encoder filled in its setup data.
        avcodec_parameters_from_context(Stream->codecpar, Encoder);
        av_frame_get_buffer(Frame, 0);
    }
    // A null frame tells the encoder that no more will come, and it gives out what it still holds.
    // One frame may yield no packet or several, hence the loop.
    void Write(AVFormatContext* file, AVFrame* frame) {
        avcodec_send_frame(Encoder, frame);
        AVPacket* packet = av_packet_alloc();
        while (avcodec_receive_packet(Encoder, packet) >= 0) {
            if (packet->duration == 0) packet->duration = 1;  // players tell the length by the last one
            // The header may have changed the stream's time base. With 1/25 in the encoder and
            // 1/12800 in the stream, picture 3 moves from 3 to 1536.
            av_packet_rescale_ts(packet, Encoder->time_base, Stream->time_base);
            packet->stream_index = Stream->index;
            av_interleaved_write_frame(file, packet);
        }
        av_packet_free(&packet);
    }
};

/// A picture of all one brightness, or a painted one: rows from the top down, colours at half the size.
void Paint(AVFrame* frame, const TestPainting& painting, float time) {
    // The weights of the brightness plane add up to 219, so it gets 16 + 200 * time: 116 at time
    // 0.5.
    const float grey = time * 200 / 219;
    // Takes the colour at a pixel's centre and turns y around, since rows run downwards: row 0 of
    // 48 asks for 0.99. With divisor 2, the upper left pixel of each block of four speaks for the
    // block.
    const auto plane = [&](int index, int divisor, auto valueAt) {
        for (int y = 0; y < frame->height / divisor; ++y) {
            for (int x = 0; x < frame->width / divisor; ++x) {
                const Color color =
                    painting.ColorAt
                        ? painting.ColorAt(
                              (static_cast<float>(x * divisor) + 0.5f) / static_cast<float>(frame->width),
                              1 - (static_cast<float>(y * divisor) + 0.5f) / static_cast<float>(frame->height), time)
                        : Color{grey, grey, grey, 1};
                // Rows are linesize apart, which may be more than the width.
                frame->data[index][y * frame->linesize[index] + x] = static_cast<uint8_t>(valueAt(color));
            }
        }
    };
    // The cast cuts off the fraction; the extra 0.01 keeps 115.9999 from becoming 115.
    plane(0, 1, [](Color c) { return 16.01f + 65.5f * c.R + 128.5f * c.G + 25 * c.B; });
    // The weights of each colour plane cancel out, so greys stay at about 128.
    plane(1, 2, [](Color c) { return 128 - 37.8f * c.R - 74.2f * c.G + 112 * c.B; });
    plane(2, 2, [](Color c) { return 128 + 112 * c.R - 93.8f * c.G - 18.2f * c.B; });
}

}  // namespace

void WriteTestVideo(const std::filesystem::path& path, int frameCount, int frameRate, bool hasSound,
                    const TestPainting& painting) {
    AVFormatContext* file = nullptr;
    avformat_alloc_output_context2(&file, nullptr, nullptr, path.c_str());

    Track pictures;
    pictures.Encoder = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4));
    pictures.Encoder->width = pictures.Frame->width = painting.Width;
    pictures.Encoder->height = pictures.Frame->height = painting.Height;
    pictures.Encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    pictures.Encoder->time_base = {1, frameRate};
    pictures.Encoder->framerate = {frameRate, 1};
    pictures.Frame->format = AV_PIX_FMT_YUV420P;
    pictures.Open(file);

    Track sound;
    if (hasSound) {
        sound.Encoder = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_PCM_S16LE));
        sound.Encoder->sample_fmt = AV_SAMPLE_FMT_S16;
        sound.Encoder->sample_rate = sound.Frame->sample_rate = SoundRate;
        sound.Encoder->ch_layout = sound.Frame->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
        sound.Encoder->time_base = {1, SoundRate};
        sound.Frame->format = AV_SAMPLE_FMT_S16;
        // At 25 pictures a second this is 320 samples for each picture. At 30 it is 266, the
        // fraction being dropped.
        sound.Frame->nb_samples = SoundRate / frameRate;
        sound.Open(file);
    }

    avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE);
    if (avformat_write_header(file, nullptr) < 0) throw std::runtime_error("The test's video can't be written");
    for (int i = 0; i < frameCount; ++i) {
        // The encoder may still refer to the buffer; then this makes a new one, so that painting
        // doesn't change an earlier picture.
        av_frame_make_writable(pictures.Frame);
        Paint(pictures.Frame, painting, static_cast<float>(i) / static_cast<float>(frameCount));
        pictures.Frame->pts = i;
        pictures.Write(file, pictures.Frame);
        if (!hasSound) continue;
        av_frame_make_writable(sound.Frame);
        auto* samples = reinterpret_cast<int16_t*>(sound.Frame->data[0]);
        // Two channels, side by side, at a quarter of full scale.
        std::fill_n(samples, sound.Frame->nb_samples * 2, int16_t{8192});
        // Counted in samples: with 320 for each picture, the sound of picture 2 begins at 640.
        sound.Frame->pts = static_cast<int64_t>(i) * sound.Frame->nb_samples;
        sound.Write(file, sound.Frame);
    }
    pictures.Write(file, nullptr);
    if (hasSound) sound.Write(file, nullptr);
    av_write_trailer(file);
    avio_closep(&file->pb);
    avformat_free_context(file);
}

}  // namespace engine
