#pragma once

namespace game {

/// The hero's levels.
struct CharacterLevelEvents {
    struct OnLevelUpWindowShow {};
    struct OnLevelUpWindowHide {};
};

}  // namespace game
