#pragma once

namespace game {

/// The hero.
struct CharacterEvents {
    /// Cutscenes stop her from finding things to hit and enemies.
    struct ChangeOverlapPossibility {
        bool IsOverlapActive = true;
    };
    struct OnDamaged {};
    struct OnCharacterHealthOver {};
};

}  // namespace game
