#pragma once

namespace game {

/// While anybody holds it, nothing is built or upgraded in the scene, and what is ready claims itself. Each Lock needs
/// its Unlock.
class IBuildInteractionLock {
public:
    virtual ~IBuildInteractionLock() = default;
    Event<bool> OnLockChanged;
    virtual bool IsLocked() const = 0;
    virtual void Lock() = 0;
    virtual void Unlock() = 0;
};

}  // namespace game
