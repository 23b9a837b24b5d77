#pragma once

namespace game {

/// The hero's gun.
struct RangeWeapon {
    struct PickUpRangeWeapon {};
    struct OnPlayerRangeAttackEnter {};  // on the message bus
};

}  // namespace game
