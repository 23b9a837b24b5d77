/*
 * Reads a video file through the FFmpeg libraries and hands out scaled pictures and resampled
 * sound. Both tracks share one file, in which their packets are mixed, so NextPacket puts what
 * belongs to the other track into that track's queue. NextFrame feeds packets to a decoder until a
 * frame comes out, and ReadPicture and ReadSound convert that frame. The two share the file
 * position and the Decoded frame, so calls on one reader must not overlap.
 */
#include "engine/video/VideoReader.h"

#include "engine/video/VideoLibrary.h"

#include <deque>

namespace engine {

using namespace video;

namespace {

/// The library frees through a pointer to the pointer, which it empties.
template <auto& Free>
struct Freed {
    // Free refers to the function pointer variable itself, which is null until OpenLibraries has
    // run, so its value is read at the moment of freeing.
    template <class T>
    void operator()(T* pointer) const {
        Free(&pointer);
    }
};
using Container = std::unique_ptr<AVFormatContext, Freed<avformat_close_input>>;
using Codec = std::unique_ptr<AVCodecContext, Freed<avcodec_free_context>>;
using Packet = std::unique_ptr<AVPacket, Freed<av_packet_free>>;
using Frame = std::unique_ptr<AVFrame, Freed<av_frame_free>>;
using Resampler = std::unique_ptr<SwrContext, Freed<swr_free>>;

// The libraries report errors as negative numbers; zero and above is success.
void Check(int result) {
    if (result >= 0) return;
    char text[AV_ERROR_MAX_STRING_SIZE];
    av_strerror(result, text, sizeof(text));
    throw std::runtime_error(text);
}

/// One of the two tracks, with the packets that were read on the way to the other's.
struct Track {
    AVStream* Stream = nullptr;
    Codec Decoder;
    std::deque<Packet> Unread;
    bool IsDrained = false;

    void Open(AVFormatContext& file, AVMediaType kind) {
        const AVCodec* codec = nullptr;
        const int index = av_find_best_stream(&file, kind, -1, -1, &codec, 0);
        // A missing track or decoder is no error here: Stream stays null, and that is how the rest
        // knows that there is no such track.
        if (index < 0 || !codec) return;
        Decoder.reset(avcodec_alloc_context3(codec));
        Check(avcodec_parameters_to_context(Decoder.get(), file.streams[index]->codecpar));
        Check(avcodec_open2(Decoder.get(), codec, nullptr));
        Stream = file.streams[index];
    }
    double SecondsOf(int64_t timestamp) const {
        const int64_t start = Stream->start_time == AV_NOPTS_VALUE ? 0 : Stream->start_time;
        // Some files don't start at 0. With a start of 900, a timestamp of 4500 and a time base of
        // 1/90000 this gives 0.04 s.
        return static_cast<double>(timestamp - start) * av_q2d(Stream->time_base);
    }
    void Rewind() {
        Unread.clear();
        IsDrained = false;
        // Drops frames from before the jump and lets a decoder that has reached its end take
        // packets again.
        if (Decoder) avcodec_flush_buffers(Decoder.get());
    }
};

}  // namespace

struct VideoReader::Streams {
    Container File;
    Track Pictures;
    Track Sound;
    VideoFacts Facts;
    Frame Decoded{av_frame_alloc()};
    Frame Latest{av_frame_alloc()};
    // A plain pointer, because sws_getCachedContext takes the old context and either returns it or
    // frees it and makes another.
    SwsContext* Scaler = nullptr;
    Resampler Converter;

    ~Streams() { sws_freeContext(Scaler); }

    Packet NextPacket(Track& track) {
        while (track.Unread.empty()) {
            Packet packet(av_packet_alloc());
            // Null stands for the end of the file and also for a read error.
            if (av_read_frame(File.get(), packet.get()) < 0) return nullptr;
            for (Track* owner : {&Pictures, &Sound}) {
                if (owner->Stream && owner->Stream->index == packet->stream_index) {
                    // Packets of other streams, such as subtitles, find no owner and are freed at
                    // the end of this pass.
                    owner->Unread.push_back(std::move(packet));
                    break;
                }
            }
        }
        Packet first = std::move(track.Unread.front());
        track.Unread.pop_front();
        return first;
    }

    /// Into Decoded; false at the end.
    bool NextFrame(Track& track) {
        while (true) {
            const int result = avcodec_receive_frame(track.Decoder.get(), Decoded.get());
            if (result >= 0) return true;
            // EAGAIN means that the decoder wants another packet. Any other error, including the
            // regular end, finishes the track.
            if (result != AVERROR(EAGAIN) || track.IsDrained) return false;
            const Packet packet = NextPacket(track);
            // At the end of the file a null packet is sent once. It makes the decoder give out the
            // frames it still holds back, and after those it reports its end.
            track.IsDrained = !packet;
            avcodec_send_packet(track.Decoder.get(), packet.get());  // a damaged one costs its own pictures
        }
    }

    std::vector<std::byte> Scale(const AVFrame& frame, Vector2Int size) {
        Scaler = sws_getCachedContext(Scaler, frame.width, frame.height, static_cast<AVPixelFormat>(frame.format),
                                      size.X, size.Y, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (!Scaler) throw std::runtime_error("Pictures of this kind can't be shown");
        const int rowLength = size.X * 4;
        std::vector<std::byte> pixels(static_cast<size_t>(rowLength) * size.Y);
        // Writing starts at the last row and steps backwards, which turns the picture upside down.
        // For 4 x 2 pixels a row has 16 bytes: the top row goes to byte 16, the bottom row to byte
        // 0.
        uint8_t* lastRow = reinterpret_cast<uint8_t*>(pixels.data()) + pixels.size() - rowLength;
        const int backwards = -rowLength;
        sws_scale(Scaler, frame.data, frame.linesize, 0, frame.height, &lastRow, &backwards);
        return pixels;
    }

    void PrepareConverter(AVFrame& frame, int rate) {
        // The first frame of sound and the first rate settle the conversion; later calls keep it,
        // whatever rate they pass.
        if (Converter) return;
        AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
        SwrContext* converter = nullptr;
        // The output is interleaved stereo in floats and goes straight into AudioStream::Frame,
        // which must have that layout.
        Check(swr_alloc_set_opts2(&converter, &stereo, AV_SAMPLE_FMT_FLT, rate, &frame.ch_layout,
                                  static_cast<AVSampleFormat>(frame.format), frame.sample_rate, 0, nullptr));
        // Owned before swr_init is checked, so that it is freed if that throws.
        Converter.reset(converter);
        Check(swr_init(converter));
    }
};

VideoReader::VideoReader(const std::filesystem::path& file) {
    OpenLibraries();
    // After OpenLibraries, because Streams allocates its frames through the function pointers that
    // are filled there.
    _streams = std::make_unique<Streams>();
    av_log_set_level(AV_LOG_FATAL);  // faults reach the log through us
    AVFormatContext* opened = nullptr;
    Check(avformat_open_input(&opened, file.c_str(), nullptr, nullptr));
    // Handed over after the check, since avformat_open_input frees the context itself when it
    // fails.
    _streams->File.reset(opened);
    Check(avformat_find_stream_info(opened, nullptr));
    _streams->Pictures.Open(*opened, AVMEDIA_TYPE_VIDEO);
    _streams->Sound.Open(*opened, AVMEDIA_TYPE_AUDIO);

    const AVStream* stream = _streams->Pictures.Stream;
    if (!stream || stream->codecpar->width <= 0) throw std::runtime_error("The file has no pictures");
    VideoFacts& facts = _streams->Facts;
    facts.Width = stream->codecpar->width;
    facts.Height = stream->codecpar->height;
    facts.HasSound = _streams->Sound.Stream != nullptr;
    const AVRational frameRate = av_guess_frame_rate(opened, _streams->Pictures.Stream, nullptr);
    if (frameRate.num > 0) facts.FrameRate = static_cast<float>(av_q2d(frameRate));
    if (opened->duration > 0) facts.Length = static_cast<double>(opened->duration) / AV_TIME_BASE;
    // Not all files store a count. The estimate for 10.5 s at 24 pictures a second is 252, and 0
    // if length or rate is unknown.
    facts.FrameCount = stream->nb_frames > 0 ? stream->nb_frames : std::llround(facts.Length * facts.FrameRate);
}

VideoReader::~VideoReader() = default;

const VideoFacts& VideoReader::Facts() const { return _streams->Facts; }

std::optional<VideoPicture> VideoReader::ReadPicture(Vector2Int size, double notBefore) {
    Streams& streams = *_streams;
    bool hasAny = false;
    double time = 0;
    while (streams.NextFrame(streams.Pictures)) {
        // avcodec_receive_frame clears its target even when it has nothing to give, so the newest
        // picture is kept in Latest. Skipped pictures are decoded, as later ones may build on
        // them, but not scaled.
        std::swap(streams.Decoded, streams.Latest);
        hasAny = true;
        time = streams.Pictures.SecondsOf(streams.Latest->best_effort_timestamp);
        if (time >= notBefore) break;
    }
    if (!hasAny) return std::nullopt;
    return VideoPicture{.Time = time, .Pixels = streams.Scale(*streams.Latest, size)};
}

std::vector<AudioStream::Frame> VideoReader::ReadSound(int rate) {
    Streams& streams = *_streams;
    std::vector<AudioStream::Frame> sound;
    // The resampler may hold back a whole frame and give nothing. An empty result would mean the
    // end to the caller, so reading goes on until something comes.
    while (sound.empty() && streams.Sound.Stream && streams.NextFrame(streams.Sound)) {
        AVFrame& frame = *streams.Decoded;
        streams.PrepareConverter(frame, rate);
        // An upper bound, by which the buffer is sized; it is cut to the real count below.
        const int most = swr_get_out_samples(streams.Converter.get(), frame.nb_samples);
        sound.resize(static_cast<size_t>(std::max(most, 0)));
        auto* output = reinterpret_cast<uint8_t*>(sound.data());
        const int count = swr_convert(streams.Converter.get(), &output, most,
                                      const_cast<const uint8_t**>(frame.extended_data), frame.nb_samples);
        sound.resize(static_cast<size_t>(std::max(count, 0)));
    }
    return sound;
}

void VideoReader::Rewind() {
    // Stream -1 makes the 0 a time of the whole file. What was queued or decoded before the jump
    // must go afterwards, or it would turn up in the new round.
    av_seek_frame(_streams->File.get(), -1, 0, AVSEEK_FLAG_BACKWARD);
    _streams->Pictures.Rewind();
    _streams->Sound.Rewind();
}

}  // namespace engine
