/*
 * Registers the raid assets for reflection and works out what can't be read from their fields
 * directly: the full list of gains, and the task of the next visit.
 */
#include "game/raids/RaidMainInfo.h"

#include "game/localization/LocalizationTextSetter.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/scenes/AllSceneData.h"

namespace game {

DEFINE_REFLECTION(RaidMainInfo, NoBase, RaidName, RaidId, RaidChunksDataPath, SceneData, PowerToOpen, EnterCost,
                  TransportLevelRequired, Resources, Money)
REGISTER_TYPE(RaidMainInfo);
REGISTER_TYPE(LootRaidInfo);

RaidMainInfo::~RaidMainInfo() = default;

std::vector<ResourceCapacity> RaidMainInfo::Gains() const {
    // A resource that stands in both lists appears twice; amounts aren't added up.
    std::vector<ResourceCapacity> gains = Resources;
    gains.insert(gains.end(), Money.begin(), Money.end());
    return gains;
}

LootRaidTaskType LootRaidInfo::GetCurrentTaskType(const ILootRaidService& lootRaidService) const {
    // Also keeps the modulo below from dividing by zero.
    if (RaidTaskTypes.empty()) {
        Log::Warning("The raid " + RaidId + " has no task, looting is taken");
        return LootRaidTaskType::Looting;
    }
    // With Looting and KillEnemies in the list, 3 completed visits give 3 % 2 = 1, so KillEnemies.
    const auto visit = static_cast<size_t>(lootRaidService.CompletedCountById(RaidId));
    return RaidTaskTypes[visit % RaidTaskTypes.size()];
}

}  // namespace game
