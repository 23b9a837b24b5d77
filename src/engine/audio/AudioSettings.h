#pragma once

#include "engine/audio/MixerGroup.h"
#include "engine/data/Reflect.h"
#include "engine/math/Curve.h"

namespace engine {

enum class Rolloff { Logarithmic, Linear, Custom };
REFLECT_ENUM(Rolloff, Logarithmic, Linear, Custom)
enum class VelocityUpdate { Auto, Fixed, Dynamic };
REFLECT_ENUM(VelocityUpdate, Auto, Fixed, Dynamic)

/// How a source sounds, in one record that can be copied from source to source.
struct AudioSettings {
    Ptr<MixerGroup> Group;
    bool Mute = false;
    bool PlayOnActivate = false;
    bool Loop = false;
    float Volume = 1;
    float Pitch = 1;      // speed and height together
    float StereoPan = 0;  // -1 left .. 1 right; counts as far as the place doesn't

    float SpatialBlend = 0;  // 0: the same everywhere; 1: all comes from the place
    float Spread = 0;        // 0: from one side; 180: from everywhere
    float MinDistance = 1;   // full volume up to here
    float MaxDistance = 500;
    ::engine::Rolloff Rolloff = ::engine::Rolloff::Logarithmic;
    // Over distance / MaxDistance. The first is used by the custom rolloff; the others, when they have keys, take the
    // place of the value of the same name.
    Curve RolloffCurve;
    Curve SpatialBlendCurve;
    Curve SpreadCurve;

    bool IgnoreListenerVolume = false;
    bool IgnoreListenerPause = false;

    // Kept and copied; nothing reads them.
    int Priority = 128;
    float Doppler = 1;
    float ReverbMix = 1;
    Curve ReverbCurve;
    bool BypassEffects = false;
    bool BypassListenerEffects = false;
    bool BypassReverb = false;
    VelocityUpdate Velocity = VelocityUpdate::Auto;

    REFLECT(AudioSettings, Group, Mute, PlayOnActivate, Loop, Volume, Pitch, StereoPan, SpatialBlend, Spread,
            MinDistance, MaxDistance, Rolloff, RolloffCurve, SpatialBlendCurve, SpreadCurve, IgnoreListenerVolume,
            IgnoreListenerPause, Priority, Doppler, ReverbMix, ReverbCurve, BypassEffects, BypassListenerEffects,
            BypassReverb, Velocity)
};

}  // namespace engine
