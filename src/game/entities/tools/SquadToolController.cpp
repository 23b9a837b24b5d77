/*
 * Works out what a unit's tool does from its own data, the squad perks and a multiplier for the
 * unit's rarity. SetData has to come first: until there is data, all three damages are 0.
 */
#include "game/entities/tools/SquadToolController.h"

#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolData.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

REGISTER_TYPE(SquadToolController);

void SquadToolController::SetData(const Ptr<ToolData>& ownCopy, SquadUnitRarity rarity) {
    _damageMultiplier =
        PublisherTuning::remoteConfig.Current().SquadLootDamageMultiplierByRarity[static_cast<int>(rarity)];
    ToolController::SetData(ownCopy);
    if (services.ToolProgress) HandleLevelChanged();
}

void SquadToolController::HandleLevelChanged() {
    // Writes the hero's tool level into the data itself, which is why each unit needs its own
    // copy.
    if (model.Data) model.Data->Level = services.ToolProgress->Level();
}

int SquadToolController::WithPerks(int damage) const {
    return services.PerksBonusProvider ? services.PerksBonusProvider->ModifySquadToolDamageByPerks(damage) : damage;
}
// Perks come first, then the rarity, rounded up: 7 after perks times 1.5 is 10.5, so 11. The other
// two damages leave the rarity out.
int SquadToolController::Damage() const {
    if (!model.Data) return 0;
    return static_cast<int>(std::ceil(_damageMultiplier * static_cast<float>(WithPerks(model.Data->Damage))));
}
int SquadToolController::CritDamage() const { return model.Data ? WithPerks(model.Data->CritDamage) : 0; }
int SquadToolController::WeaponDamage() const { return model.Data ? WithPerks(model.Data->WeaponDamage) : 0; }

}  // namespace game
