#pragma once

#include "engine/data/EventList.h"

namespace game {

/// What a repair brings to life: a machine that takes the place of the broken one, or a gate that was there all the
/// time.
class RepairedObject final : public Component {
public:
    /// It happens now, before the player's eyes.
    void OnRepair();
    /// It happened earlier.
    void OnImmediatelyRepair();

private:
    /// Where the player can walk from now on, with what stood there.
    void OpenWay(bool isAtOnce);

    EventList _onRepaired;  // in both cases
    Optional<ClipPlayer> _animation;
    Optional<Collider> _blocker;  // stood in the way until now

public:
    DECLARE_REFLECTION(RepairedObject)
};

}  // namespace game
