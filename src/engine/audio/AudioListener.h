#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace engine {

/// Silence for as long as somebody holds it.
class MuteHold final : public Object {
public:
    MuteHold();
    ~MuteHold() override;
};

/// Ears: where the object stands, sounds with a place are heard. The last one that was enabled counts; without any the
/// main camera listens.
class AudioListener final : public Component {
public:
    /// 0..1, over everything.
    static float Volume();
    static void SetVolume(float volume);
    /// Stops the clocks of all sources.
    static bool Paused();
    static void SetPaused(bool paused);
    /// Full-screen adverts and promotion windows overlap, so none of them saves and restores the volume.
    static Ptr<MuteHold> HoldMute();
    /// Full volume and not paused, as at the start.
    static void Reset();
    /// What is heard of the whole: the volume, or nothing during a hold.
    static float Loudness();

    struct Ears {
        Vector3 Position;
        Vector3 Right = Vector3::Right;
    };
    static Ears Present();

    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
