#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/MappedFile.h"

#include <filesystem>

namespace engine {

/// A recorded sound. Its samples never change, so that the sound thread may read them.
class AudioClip final : public Asset {
public:
    /// Interleaved samples of one or two channels; so many frames a second.
    AudioClip(std::vector<int16_t> samples, int channels, int rate);
    /// Throws std::runtime_error for what is no WAV file.
    static Ptr<AudioClip> FromWav(std::span<const std::byte> file);
    /// Leaves the samples in the file if they are fit to be played from there.
    static Ptr<AudioClip> FromFile(const std::filesystem::path& path);

    std::span<const int16_t> Samples() const { return _samples; }
    int Channels() const { return _channels; }
    int Rate() const { return _rate; }
    int FrameCount() const { return static_cast<int>(_samples.size()) / _channels; }
    /// In seconds.
    float Length() const { return static_cast<float>(FrameCount()) / static_cast<float>(_rate); }

private:
    std::vector<int16_t> _own;
    std::unique_ptr<MappedFile> _file;
    std::span<const int16_t> _samples;  // of one of these two
    int _channels;
    int _rate;
};

}  // namespace engine
