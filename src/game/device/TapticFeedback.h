#pragma once

#include "engine/phone/IHaptics.h"

namespace game {

/// Short vibrations from anywhere, for interface code that nobody injects. Silent while the player has them switched
/// off, and before the HapticController has brought the device.
struct TapticFeedback {
    static void Use(const Ref<IHaptics>& haptics);
    static bool IsDisabled();
    static bool TapticOn();
    static void SetTapticOn(bool on);

    static void Warning() { Play(Haptic::Warning); }
    static void Failure() { Play(Haptic::Failure); }
    static void Success() { Play(Haptic::Success); }
    static void Selection() { Play(Haptic::Selection); }
    static void Light() { Play(Haptic::Light); }
    static void Medium() { Play(Haptic::Medium); }
    static void Heavy() { Play(Haptic::Heavy); }
    static void SoftImpact() { Play(Haptic::Light); }
    static void RigidImpact() { Play(Haptic::Heavy); }
    static void Default() { Play(Haptic::Standard); }
    static void Vibrate() { Play(Haptic::Vibrate); }

private:
    static void Play(Haptic kind);
};

}  // namespace game
