/*
 * Reads the health each frame and moves the bar only when it has changed.
 */
#include "game/ui/hud/HeroHealthBar.h"

#include "game/entities/character/model/CharacterHpPercentProvider.h"
#include "game/ui/toolkit/widgets/BaseProgressBar.h"

namespace game {

DEFINE_REFLECTION(HeroHealthBar, NoBase, _bar)
REGISTER_TYPE(HeroHealthBar);

void HeroHealthBar::OnStart() {
    // Switching the object off also keeps OnUpdate from running without a health provider.
    if (!_health) return Owner().SetActive(false);
    // The first value is set without a tween, so the bar does not run up at the start.
    _shown = _health->HpPercent();
    _bar->SetFill(_shown);
}
void HeroHealthBar::OnUpdate() {
    const float health = _health->HpPercent();
    if (health == _shown) return;
    _shown = health;
    _bar->TweenTo(health, 0.2f, Ease::OutQuad);
}

}  // namespace game
