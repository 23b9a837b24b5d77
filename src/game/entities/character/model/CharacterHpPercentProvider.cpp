/*
 * Expresses the health as a share of the maximum: 30 of 120 gives 0.25.
 */
#include "game/entities/character/model/CharacterHpPercentProvider.h"

#include "game/entities/character/model/BaseCharacterController.h"

namespace game {

float CharacterHpPercentProvider::HpPercent() const {
    const int max = _controller->GetMaxHealth();
    // Counts as full health and avoids dividing by zero.
    if (max < 1) return 1;
    return Clamp01(static_cast<float>(_controller->Model().CurrentHealth) / static_cast<float>(max));
}

}  // namespace game
