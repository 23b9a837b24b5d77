#pragma once

#include <atomic>

namespace engine {

/// Sound that is made while it is heard: one thread writes, the sound thread reads, neither ever waits. Frames of two
/// channels at the output's rate. When nothing was written in time there is silence, and the count stands still.
class AudioStream {
public:
    struct Frame {
        float Left = 0;
        float Right = 0;
    };

    /// How many frames may be written now.
    size_t Space() const { return Capacity - (_written.load() - _played.load(std::memory_order_acquire)); }
    void Write(std::span<const Frame> frames) {
        uint64_t place = _written.load(std::memory_order_relaxed);
        for (const Frame& frame : frames) _frames[place++ % Capacity] = frame;
        _written.store(place, std::memory_order_release);
    }
    bool Read(Frame& frame) {
        const uint64_t place = _played.load(std::memory_order_relaxed);
        if (place == _written.load(std::memory_order_acquire)) return false;
        frame = _frames[place % Capacity];
        _played.store(place + 1, std::memory_order_release);
        return true;
    }
    /// The clock of whatever must go along with the sound.
    uint64_t PlayedFrames() const { return _played.load(std::memory_order_relaxed); }

private:
    static constexpr size_t Capacity = 1 << 14;  // about a third of a second
    std::array<Frame, Capacity> _frames;
    std::atomic<uint64_t> _written = 0;
    std::atomic<uint64_t> _played = 0;
};

}  // namespace engine
