#pragma once

#include "game/entities/squad/SquadTypes.h"
#include "game/entities/tools/ToolController.h"

namespace game {

/// The tool of one of her crew: what it breaks depends on the hero's level, how hard it hits on the unit.
class SquadToolController final : public ToolController {
public:
    /// A copy that belongs to this unit alone, with the damage that the unit does.
    void SetData(const Ptr<ToolData>& ownCopy, SquadUnitRarity rarity);

    int Damage() const override;
    int CritDamage() const override;
    int WeaponDamage() const override;
    bool IsMultiply() const override { return false; }

protected:
    void HandleLevelChanged() override;

private:
    int WithPerks(int damage) const;

    float _damageMultiplier = 1;
    REFLECT_DERIVED(SquadToolController, ToolController)
};

}  // namespace game
