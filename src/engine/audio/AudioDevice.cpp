/*
 * Opens the default sound device and lets its callback pull mixed frames from an AudioOutput. The
 * output is made first, because the callback is handed a pointer to it, and is dropped again if no
 * device opens, so that AudioOutput::Current() is null. Afterwards the window's events pause and
 * resume the device.
 */
#include "engine/audio/AudioDevice.h"

#include "engine/log/Log.h"
#include "engine/screen/Window.h"

#include <SDL.h>

namespace engine {

namespace {

void Fill(void* output, uint8_t* bytes, int size) {
    auto* frames = reinterpret_cast<AudioStream::Frame*>(bytes);
    static_cast<AudioOutput*>(output)->Render({frames, static_cast<size_t>(size) / sizeof(AudioStream::Frame)});
}

}  // namespace

AudioDevice::AudioDevice() {
    constexpr int Rate = 48000;
    constexpr int FramesAtOnce = 512;  // about 11 ms
    _output = std::make_unique<AudioOutput>(Rate);
    const SDL_AudioSpec wanted{.freq = Rate,
                               .format = AUDIO_F32SYS,
                               .channels = 2,
                               .samples = FramesAtOnce,
                               .callback = &Fill,
                               .userdata = _output.get()};
    // No change of format is allowed, so SDL converts if need be and Fill can count on stereo
    // floats.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (_device == 0) {
        Log::Info(std::string("There is no sound: ") + SDL_GetError());
        _output = nullptr;
        return;
    }
    SDL_PauseAudioDevice(_device, 0);
    if (Window* window = Window::Current()) window->OnSystemEvent.Add(Bind<&AudioDevice::FollowWindow>(this));
}

AudioDevice::~AudioDevice() {
    // Members are destroyed after this body, so _output outlives the last callback.
    if (_device != 0) SDL_CloseAudioDevice(_device);  // returns when the sound thread is out of the output
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioDevice::FollowWindow() {
    const bool isHidden = Window::Current()->IsHidden();
    if (std::exchange(_isPaused, isHidden) != isHidden) SDL_PauseAudioDevice(_device, isHidden);
}

}  // namespace engine
