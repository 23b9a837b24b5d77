/*
 * Counts the holders of a lock: after two calls of Lock, one Unlock still leaves it locked.
 */
#pragma once

#include "game/turrets/buildspots/IBuildInteractionLock.h"

namespace game {

class BuildInteractionLock final : public Object, public IBuildInteractionLock {
public:
    bool IsLocked() const override { return _lockCount > 0; }
    void Lock() override {
        if (_lockCount++ == 0) OnLockChanged(true);
    }
    void Unlock() override {
        // Stops at zero, or a surplus Unlock would cancel a later Lock.
        if (_lockCount > 0) --_lockCount;
        if (_lockCount == 0) OnLockChanged(false);
    }

private:
    int _lockCount = 0;
};

}  // namespace game
