#include "engine/audio/AudioClip.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"

#include <SDL.h>
#include <algorithm>
#include <memory>
#include <stdexcept>

namespace engine {

namespace {

/// As 16-bit samples, with what lies beyond the first two channels left out.
std::vector<int16_t> Convert(const SDL_AudioSpec& from, int channels, std::span<const uint8_t> bytes) {
    SDL_AudioStream* stream = SDL_NewAudioStream(from.format, from.channels, from.freq, AUDIO_S16SYS,
                                                 static_cast<uint8_t>(channels), from.freq);
    if (!stream) throw std::runtime_error(SDL_GetError());
    const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> owner(stream, &SDL_FreeAudioStream);
    SDL_AudioStreamPut(stream, bytes.data(), static_cast<int>(bytes.size()));
    SDL_AudioStreamFlush(stream);
    std::vector<int16_t> samples(static_cast<size_t>(SDL_AudioStreamAvailable(stream)) / sizeof(int16_t));
    SDL_AudioStreamGet(stream, samples.data(), static_cast<int>(samples.size() * sizeof(int16_t)));
    return samples;
}

Ptr<Object> ReadWav(const std::string&, const std::filesystem::path& path) {
    const std::string file = Files::Read(path).value();
    return AudioClip::FromWav(std::as_bytes(std::span(file)));
}

const detail::AssetReaderRegistration registration({{".wav"}, &ReadWav});

}  // namespace

AudioClip::AudioClip(std::vector<int16_t> samples, int channels, int rate)
    : _samples(std::move(samples)), _channels(channels), _rate(rate) {
    if (channels < 1 || channels > 2 || rate <= 0) throw std::invalid_argument("A clip has one or two channels");
}

Ptr<AudioClip> AudioClip::FromWav(std::span<const std::byte> file) {
    SDL_AudioSpec format;
    uint8_t* data = nullptr;
    uint32_t size = 0;
    SDL_RWops* reader = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    if (!reader || !SDL_LoadWAV_RW(reader, 1, &format, &data, &size)) throw std::runtime_error(SDL_GetError());
    const std::unique_ptr<uint8_t, decltype(&SDL_FreeWAV)> owner(data, &SDL_FreeWAV);
    const int channels = std::min<int>(format.channels, 2);
    return New<AudioClip>(Convert(format, channels, {data, size}), channels, format.freq);
}

}  // namespace engine
