#pragma once

#include "engine/audio/AudioOutput.h"

namespace engine {

/// The loudspeakers, silent while the window is hidden. Without any in the machine the game is silent, and nothing else
/// changes.
class AudioDevice final : public Object {
public:
    AudioDevice();
    ~AudioDevice() override;

private:
    void FollowWindow();

    std::unique_ptr<AudioOutput> _output;
    uint32_t _device = 0;
    bool _isPaused = false;
};

}  // namespace engine
