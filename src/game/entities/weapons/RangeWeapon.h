#pragma once

namespace game {

/// What happens to the hero's gun, for whoever follows from outside.
struct RangeWeapon {
    struct PickUpRangeWeapon {};
    struct OnPlayerRangeAttackEnter {};  // on the message bus
};

}  // namespace game
