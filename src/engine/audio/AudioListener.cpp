/*
 * Holds the volume, the pause flag and the count of mute holds for the whole game, and works out
 * where sounds are heard from. AudioSource asks for all of it when it counts time and sets the
 * gains of its voices.
 */
#include "engine/audio/AudioListener.h"

#include "engine/audio/AudioSource.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

REGISTER_TYPE(AudioListener);

namespace {

float volume = 1;
bool isPaused = false;
int muteHolds = 0;
std::vector<AudioListener*> listeners;  // the enabled ones, the latest last

}  // namespace

MuteHold::MuteHold() { ++muteHolds; }
MuteHold::~MuteHold() { --muteHolds; }

float AudioListener::Volume() { return volume; }
void AudioListener::SetVolume(float value) { volume = Clamp01(value); }
Ptr<MuteHold> AudioListener::HoldMute() { return New<MuteHold>(); }
float AudioListener::Loudness() { return muteHolds > 0 ? 0 : volume; }

bool AudioListener::Paused() { return isPaused; }
void AudioListener::SetPaused(bool paused) {
    if (isPaused == paused) return;
    AudioSource::CatchUpAll();  // up to now the old state held
    isPaused = paused;
}

// Mute holds stay counted: each MuteHold takes itself off when destroyed, and a count zeroed here
// would then fall below zero.
void AudioListener::Reset() {
    volume = 1;
    isPaused = false;
}

void AudioListener::OnEnable() { listeners.push_back(this); }
// The listener enabled before this one takes over again.
void AudioListener::OnDisable() { std::erase(listeners, this); }

AudioListener::Ears AudioListener::Present() {
    const Transform* place = nullptr;
    if (!listeners.empty()) {
        place = &listeners.back()->Owner().Transform();
    } else if (const Ref<Camera> camera = Camera::Main()) {
        place = &camera->Owner().Transform();
    }
    return place ? Ears{.Position = place->Position(), .Right = place->Right()} : Ears{};
}

}  // namespace engine
