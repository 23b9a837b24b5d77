/*
 * Makes clips of 16-bit samples in one or two channels from WAV files. FromFile maps the file and,
 * if it has the plain layout and holds all its data, lets the clip look straight into the mapping.
 * Otherwise FromWav has SDL decode the bytes, and Convert brings them to 16 bits. A clip thus
 * keeps either samples of its own or the mapped file.
 */
#include "engine/audio/AudioClip.h"

#include "engine/assets/AssetStore.h"

#include <SDL.h>

namespace engine {

namespace {

/// As 16-bit samples, with what lies beyond the first two channels left out.
std::vector<int16_t> Convert(const SDL_AudioSpec& from, int channels, std::span<const uint8_t> bytes) {
    SDL_AudioStream* stream = SDL_NewAudioStream(from.format, from.channels, from.freq, AUDIO_S16SYS,
                                                 static_cast<uint8_t>(channels), from.freq);
    if (!stream) throw std::runtime_error(SDL_GetError());
    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> owner(stream, &SDL_FreeAudioStream);
    SDL_AudioStreamPut(stream, bytes.data(), static_cast<int>(bytes.size()));
    // Without this the stream may hold back its last samples, and the count below would be too
    // small.
    SDL_AudioStreamFlush(stream);
    // The stream counts bytes: 2000 of them make 1000 samples, those of both channels together.
    std::vector<int16_t> samples(static_cast<size_t>(SDL_AudioStreamAvailable(stream)) / sizeof(int16_t));
    SDL_AudioStreamGet(stream, samples.data(), static_cast<int>(samples.size() * sizeof(int16_t)));
    return samples;
}

/// How nearly all WAV files begin; the samples follow.
struct PlainHead {
    char Riff[4];
    uint32_t RestSize;
    char Wave[8];
    uint32_t FormatSize;
    uint16_t Format;
    uint16_t Channels;
    uint32_t Rate;
    uint32_t BytesPerSecond;
    uint16_t FrameSize;
    uint16_t Bits;
    char Data[4];
    uint32_t DataSize;

    /// 16 bits, one or two channels: what the sound thread reads.
    bool IsPlayable() const {
        return std::string_view(Riff, 4) == "RIFF" && std::string_view(Wave, 8) == "WAVEfmt " && FormatSize == 16 &&
               Format == 1 && Bits == 16 && (Channels == 1 || Channels == 2) && Rate > 0 &&
               std::string_view(Data, 4) == "data";
    }
};
// The head is copied from the file byte by byte, so there must be no padding between its fields.
static_assert(sizeof(PlainHead) == 44);

Ptr<Object> ReadWav(const std::string&, const std::filesystem::path& path) { return AudioClip::FromFile(path); }

const detail::AssetReaderRegistration registration({{".wav"}, &ReadWav});

}  // namespace

// The samples are viewed in _own, since the parameter is empty after the move.
AudioClip::AudioClip(std::vector<int16_t> samples, int channels, int rate)
    : _own(std::move(samples)), _samples(_own), _channels(channels), _rate(rate) {
    if (channels < 1 || channels > 2 || rate <= 0) throw std::invalid_argument("A clip has one or two channels");
}

Ptr<AudioClip> AudioClip::FromFile(const std::filesystem::path& path) {
    auto file = std::make_unique<MappedFile>(path);
    const std::span<const std::byte> content = file->Content();
    PlainHead head{};
    if (content.size() >= sizeof(head)) std::memcpy(&head, content.data(), sizeof(head));
    // A file shorter than the head leaves it zeroed and fails IsPlayable, so the subtraction can't
    // wrap around. Data said to be longer than the file goes to SDL as well.
    if (!head.IsPlayable() || content.size() - sizeof(head) < head.DataSize) return FromWav(content);
    auto clip = New<AudioClip>(std::vector<int16_t>(), head.Channels, static_cast<int>(head.Rate));
    // No copy is made. A DataSize of 1000 gives 500 samples, starting at byte 44.
    clip->_samples = {reinterpret_cast<const int16_t*>(content.data() + sizeof(head)), head.DataSize / sizeof(int16_t)};
    // Keeps the mapping alive as long as the clip; moving the pointer leaves the mapped bytes
    // where they are.
    clip->_file = std::move(file);
    return clip;
}

Ptr<AudioClip> AudioClip::FromWav(std::span<const std::byte> file) {
    SDL_AudioSpec format;
    uint8_t* data = nullptr;
    uint32_t size = 0;
    SDL_RWops* reader = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    // The 1 has SDL close the reader, even when loading fails.
    if (!reader || !SDL_LoadWAV_RW(reader, 1, &format, &data, &size)) throw std::runtime_error(SDL_GetError());
    const std::unique_ptr<uint8_t, decltype(&SDL_FreeWAV)> owner(data, &SDL_FreeWAV);
    const int channels = std::min<int>(format.channels, 2);
    return New<AudioClip>(Convert(format, channels, {data, size}), channels, format.freq);
}

}  // namespace engine
