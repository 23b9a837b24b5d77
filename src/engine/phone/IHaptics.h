#pragma once

namespace engine {

enum class Haptic { Warning, Failure, Success, Selection, Light, Medium, Heavy, Standard, Vibrate };

/// Short vibrations under the player's finger.
class IHaptics {
public:
    virtual ~IHaptics() = default;
    virtual bool Enabled() const = 0;
    virtual void SetEnabled(bool enabled) = 0;
    virtual void Play(Haptic kind) = 0;
};

}  // namespace engine
