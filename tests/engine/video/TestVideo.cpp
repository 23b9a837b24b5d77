/*
 * Encodes a synthetic video with FFmpeg: MPEG-4 pictures and, on request, uncompressed stereo
 * sound. Each track sets up its encoder and its one reusable frame, opens them against the file,
 * and then turns frames into packets for it. All tracks must be open before the header is written,
 * and both encoders must be emptied before the trailer. Brightness and loudness follow simple
 * formulas, so a reader can tell from a pixel or a sample what it should be.
 */
#include "engine/video/TestVideo.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace engine {

namespace {

constexpr int Width = 64;
constexpr int Height = 48;
constexpr int SoundRate = 8000;

// Owns its encoder and frame, but not the stream, which is freed with the file's context. A track
// that was never opened has a null encoder, which the destructor's call accepts.
struct Track {
    AVCodecContext* Encoder = nullptr;
    AVStream* Stream = nullptr;
    AVFrame* Frame = av_frame_alloc();

    ~Track() {
        avcodec_free_context(&Encoder);
        av_frame_free(&Frame);
    }
    // Needs the encoder's settings and the frame's format and size beforehand: opening the encoder
    // fixes the former, and the frame's buffer is allocated from the latter.
    void Open(AVFormatContext* file) {
        // Some containers keep the codec's header once for the whole file, and the encoder has to
        // know this before it is opened.
        if (file->oformat->flags & AVFMT_GLOBALHEADER) Encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        if (avcodec_open2(Encoder, nullptr, nullptr) < 0) throw std::runtime_error("No encoder for the test's video");
        Stream = avformat_new_stream(file, nullptr);
        Stream->time_base = Encoder->time_base;
        Stream->avg_frame_rate = Encoder->framerate;
        avcodec_parameters_from_context(Stream->codecpar, Encoder);
        av_frame_get_buffer(Frame, 0);
    }
    // A null frame tells the encoder that no more will come, so it gives out what it still holds.
    // The loop ends when the encoder wants more input or is empty, as both are negative results.
    void Write(AVFormatContext* file, AVFrame* frame) {
        avcodec_send_frame(Encoder, frame);
        AVPacket* packet = av_packet_alloc();
        while (avcodec_receive_packet(Encoder, packet) >= 0) {
            if (packet->duration == 0) packet->duration = 1;  // players tell the length by the last one
            // Writing the header may change the stream's time base, so times are converted: at 25
            // pictures a second, picture 1 becomes 40 in a stream that counts milliseconds.
            av_packet_rescale_ts(packet, Encoder->time_base, Stream->time_base);
            packet->stream_index = Stream->index;
            // Takes over the packet's data and leaves the packet blank, so the loop can fill it
            // again.
            av_interleaved_write_frame(file, packet);
        }
        av_packet_free(&packet);
    }
};

}  // namespace

void WriteTestVideo(const std::filesystem::path& path, int frameCount, int frameRate, bool hasSound) {
    AVFormatContext* file = nullptr;
    avformat_alloc_output_context2(&file, nullptr, nullptr, path.c_str());

    Track pictures;
    pictures.Encoder = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4));
    pictures.Encoder->width = pictures.Frame->width = Width;
    pictures.Encoder->height = pictures.Frame->height = Height;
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
        // The sound for one picture: 8000 / 25 = 320 samples. The division is a whole one, so both
        // tracks are equally long at rates that divide 8000.
        sound.Frame->nb_samples = SoundRate / frameRate;
        sound.Open(file);
    }

    avio_open(&file->pb, path.c_str(), AVIO_FLAG_WRITE);
    if (avformat_write_header(file, nullptr) < 0) throw std::runtime_error("The test's video can't be written");
    for (int i = 0; i < frameCount; ++i) {
        // The encoder may still hold the buffer of the last picture; this gives the frame one of
        // its own before it is overwritten.
        av_frame_make_writable(pictures.Frame);
        // Brightness rises from 16 by 200 over the video: of 120 pictures, number 60 gets 116 and
        // the last 214. Whole lines are filled, with their padding.
        std::memset(pictures.Frame->data[0], 16 + i * 200 / frameCount,
                    static_cast<size_t>(pictures.Frame->linesize[0]) * Height);
        // 128 is the neutral value of both colour planes, which leaves pure grey; they have half
        // the picture's height.
        for (const int plane : {1, 2})
            std::memset(pictures.Frame->data[plane], 128,
                        static_cast<size_t>(pictures.Frame->linesize[plane]) * Height / 2);
        pictures.Frame->pts = i;
        pictures.Write(file, pictures.Frame);
        if (!hasSound) continue;
        av_frame_make_writable(sound.Frame);
        auto* samples = reinterpret_cast<int16_t*>(sound.Frame->data[0]);
        // A quarter of full scale, 8192 / 32768, for the left and right samples that lie in turn.
        std::fill_n(samples, sound.Frame->nb_samples * 2, int16_t{8192});
        // Counted in samples, as the time base is 1 / 8000: the sound of picture 3 begins at 960.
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
