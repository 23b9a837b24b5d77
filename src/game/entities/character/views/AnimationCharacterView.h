#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Moves the character's figure.
class AnimationCharacterView : public CharacterView {
public:
    /// It lies and suffers, or stands up from that.
    void OnWrithingAnim(bool /*isWrithing*/) {}
    /// Into the attack with another gun.
    void ResetRangeAttackAnim() {}
};

}  // namespace game
