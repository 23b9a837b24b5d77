/*
 * Encodes pictures as VP9 and sound as Opus with the FFmpeg libraries and interleaves them in one
 * WebM file. The constructor sets up both tracks and writes the header; AddPicture and AddSound
 * then fill a track's frame, stamp it with the track's time and pass it to Write, which moves
 * finished packets into the file. Finish has to come last and once, since it drains the encoders
 * and writes the trailer. Errors are thrown as exceptions.
 */
#include "FilmWriter.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace game {

namespace {

// FFmpeg reports errors as negative numbers; zero and positive results are successes.
void Check(int result, const char* what) {
    if (result < 0) throw std::runtime_error(std::string("The film can't be written: ") + what);
}

// The caller owns the context; here a Track takes it and frees it.
AVCodecContext* NewEncoder(const char* name) {
    const AVCodec* codec = avcodec_find_encoder_by_name(name);
    if (!codec) throw std::runtime_error(std::string("The libraries lack the encoder ") + name);
    return avcodec_alloc_context3(codec);
}

}  // namespace

// One encoder with its stream and the frame that is filled again and again. The formats of encoder
// and frame have to be set, and to agree, before Open, which allocates the frame's buffers by
// them.
struct FilmWriter::Track {
    AVCodecContext* Encoder = nullptr;
    AVStream* Stream = nullptr;
    AVFrame* Frame = av_frame_alloc();
    // Counted in the encoder's time base: one for each picture, one for each sample of a channel.
    int64_t Time = 0;

    ~Track() {
        avcodec_free_context(&Encoder);
        av_frame_free(&Frame);
    }
    void Open(AVFormatContext* file) {
        // Has to be set before the encoder opens: such a container keeps the codec's headers in
        // its own header and not in the packets.
        if (file->oformat->flags & AVFMT_GLOBALHEADER) Encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        Check(avcodec_open2(Encoder, nullptr, nullptr), "no encoder");
        // The stream belongs to the file and is freed with it.
        Stream = avformat_new_stream(file, nullptr);
        Stream->time_base = Encoder->time_base;
        Stream->avg_frame_rate = Encoder->framerate;
        Check(avcodec_parameters_from_context(Stream->codecpar, Encoder), "no stream");
        Check(av_frame_get_buffer(Frame, 0), "no memory");
    }
};

struct FilmWriter::Streams {
    AVFormatContext* File = nullptr;
    Track Pictures;
    Track Sound;
    SwsContext* Scaler = nullptr;
    // Samples that don't fill an encoder frame yet.
    std::vector<engine::AudioStream::Frame> Unwritten;

    // Also runs when the constructor of the writer throws halfway, so File, its output or the
    // scaler may still be null.
    ~Streams() {
        sws_freeContext(Scaler);
        if (File) avio_closep(&File->pb);
        avformat_free_context(File);
    }
};

FilmWriter::FilmWriter(const std::filesystem::path& file, Vector2Int size, int picturesPerSecond)
    : _streams(std::make_unique<Streams>()) {
    Streams& streams = *_streams;
    Check(avformat_alloc_output_context2(&streams.File, nullptr, "webm", file.c_str()), "no container");

    Track& pictures = streams.Pictures;
    pictures.Encoder = NewEncoder("libvpx-vp9");
    pictures.Encoder->width = pictures.Frame->width = size.X;
    pictures.Encoder->height = pictures.Frame->height = size.Y;
    pictures.Encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    pictures.Frame->format = AV_PIX_FMT_YUV420P;
    pictures.Encoder->time_base = {1, picturesPerSecond};
    pictures.Encoder->framerate = {picturesPerSecond, 1};
    pictures.Encoder->bit_rate = 720'000;  // at most: the films stay in the history
    // A key frame at least every 4 seconds, at 30 pictures a second every 120 pictures, which
    // bounds how far a player has to decode after a jump.
    pictures.Encoder->gop_size = picturesPerSecond * 4;
    pictures.Encoder->thread_count = 4;
    // Together with the bit rate above this asks for constant quality under a ceiling.
    av_opt_set_int(pictures.Encoder->priv_data, "crf", 34, 0);
    av_opt_set_int(pictures.Encoder->priv_data, "cpu-used", 2, 0);
    av_opt_set_int(pictures.Encoder->priv_data, "row-mt", 1, 0);
    // The encoder looks ahead and so returns packets later than it gets pictures; Finish fetches
    // the rest.
    av_opt_set_int(pictures.Encoder->priv_data, "lag-in-frames", 20, 0);
    pictures.Open(streams.File);
    streams.Scaler = sws_getContext(size.X, size.Y, AV_PIX_FMT_RGBA, size.X, size.Y, AV_PIX_FMT_YUV420P, SWS_BILINEAR,
                                    nullptr, nullptr, nullptr);

    Track& sound = streams.Sound;
    sound.Encoder = NewEncoder("libopus");
    sound.Encoder->sample_fmt = AV_SAMPLE_FMT_FLT;
    sound.Encoder->sample_rate = sound.Frame->sample_rate = SoundRate;
    sound.Encoder->ch_layout = sound.Frame->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
    sound.Encoder->time_base = {1, SoundRate};
    sound.Encoder->bit_rate = 64000;
    sound.Frame->format = AV_SAMPLE_FMT_FLT;
    // 48000 / 50 = 960 samples, 20 ms, which is a frame length that Opus accepts.
    sound.Frame->nb_samples = SoundRate / 50;
    sound.Open(streams.File);

    Check(avio_open(&streams.File->pb, file.c_str(), AVIO_FLAG_WRITE), "no file");
    // Comes after both tracks are open, because the header describes their streams. It may also
    // change a stream's time base, so Write converts the times.
    Check(avformat_write_header(streams.File, nullptr), "no header");
}

FilmWriter::~FilmWriter() = default;

void FilmWriter::AddPicture(std::span<const std::byte> pixels) {
    Track& track = _streams->Pictures;
    // The encoder may still refer to the buffers of the last picture; then the frame gets new
    // ones.
    Check(av_frame_make_writable(track.Frame), "no memory");
    const int row = track.Frame->width * 4;
    // Starting at the last row and stepping backwards turns the picture upright. At 1280x720 a row
    // has 5120 bytes and the last one starts at byte 3681280. The pixels have to fill the size
    // given to the constructor.
    const uint8_t* lastRow = reinterpret_cast<const uint8_t*>(pixels.data()) + pixels.size() - row;
    const int backwards = -row;
    sws_scale(_streams->Scaler, &lastRow, &backwards, 0, track.Frame->height, track.Frame->data, track.Frame->linesize);
    track.Frame->pts = track.Time++;
    Write(track);
}

void FilmWriter::AddSound(std::span<const engine::AudioStream::Frame> sound) {
    Track& track = _streams->Sound;
    auto& unwritten = _streams->Unwritten;
    unwritten.insert(unwritten.end(), sound.begin(), sound.end());
    const auto count = static_cast<size_t>(track.Frame->nb_samples);
    // Pictures and Opus frames differ in length: of 1600 samples 960 are written and 640 wait, the
    // next 1600 make 2240, which gives two frames and leaves 320, and a third call uses up the
    // rest.
    while (unwritten.size() >= count) {
        Check(av_frame_make_writable(track.Frame), "no memory");
        // The format is interleaved, so both channels lie in the first plane.
        std::memcpy(track.Frame->data[0], unwritten.data(), count * sizeof(unwritten[0]));
        unwritten.erase(unwritten.begin(), unwritten.begin() + static_cast<ptrdiff_t>(count));
        track.Frame->pts = track.Time;
        track.Time += track.Frame->nb_samples;
        Write(track);
    }
}

void FilmWriter::Write(Track& track, bool isLast) {
    // A null frame tells the encoder that nothing more comes, and it gives out what it held back.
    Check(avcodec_send_frame(track.Encoder, isLast ? nullptr : track.Frame), "a frame");
    AVPacket* packet = av_packet_alloc();
    // One frame can yield no packet or several. The loop ends when the encoder wants more input or
    // is drained.
    while (avcodec_receive_packet(track.Encoder, packet) >= 0) {
        if (packet->duration == 0) packet->duration = 1;  // players tell the length by the last one
        // From the encoder's units to the stream's: picture 30 at 1/30 s becomes 1000 in a stream
        // that counts milliseconds.
        av_packet_rescale_ts(packet, track.Encoder->time_base, track.Stream->time_base);
        packet->stream_index = track.Stream->index;
        // Takes over the packet's data and leaves the packet blank, so the same one can be filled
        // again.
        Check(av_interleaved_write_frame(_streams->File, packet), "a packet");
    }
    av_packet_free(&packet);
}

void FilmWriter::Finish() {
    Write(_streams->Pictures, true);
    Write(_streams->Sound, true);
    // Both encoders are drained by now, as no packet may follow the trailer.
    Check(av_write_trailer(_streams->File), "its end");
}

}  // namespace game
