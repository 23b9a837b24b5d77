/*
 * Shows a breakable object's icon and the icons of what it pays, then lets the whole thing grow
 * from nothing.
 */
#include "game/ui/stations/BreakableObjectVisualizer.h"

#include "game/config/GameConfig.h"
#include "game/economy/resources/ResourceData.h"
#include "game/loot/LootableData.h"
#include "game/ui/toolkit/UITweensConfig.h"

namespace game {

DEFINE_REFLECTION(BreakableObjectVisualizer, NoBase, _icon, _resources)
REGISTER_TYPE(BreakableObjectVisualizer);

void BreakableObjectVisualizer::Show(const LootableData& lootable, float delay) {
    Owner().SetActive(true);
    _icon->SetSprite(lootable.Icon);
    const std::vector<Ptr<ResourceData>> paid = lootable.GetResources();
    // Places beyond the paid resources are switched off, as an earlier call may have filled them.
    for (size_t i = 0; i < _resources.size(); ++i) {
        _resources[i]->Owner().SetActive(i < paid.size());
        if (i < paid.size()) _resources[i]->SetSprite(paid[i]->Icon);
    }
    const ToolUpgradeBlock& timing = GameConfig::Instance->UITweens->ToolUpgrade;
    // A repeated call stops the former tween, so that two don't scale the same transform.
    _scale.Kill();
    Transform& transform = Owner().Transform();
    transform.SetLocalScale(Vector3::Zero);
    _scale = Tween::Scale(transform, 1, timing.BreakableScaleDuration);
    _scale.SetEase(timing.BreakableScaleCurve).SetDelay(delay).SetUnscaled();
}

}  // namespace game
