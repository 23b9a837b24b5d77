#pragma once

namespace game {

/// The hero's levels.
struct CharacterLevelEvents {
    struct OnLevelUpWindowShow {};
    struct OnLevelUpWindowHide {};
    // While its choice is under way, no further level opens it.
    struct OnUpgradeBlock {};
    struct OnUpgradeUnblock {};
};

}  // namespace game
