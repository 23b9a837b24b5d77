/*
 * Loads the config of defense raids once, in the constructor, and keeps its usable raids in the
 * config's order. Lookups by id scan that list, and the constructor uses the same lookup to find
 * repeated ids.
 */
#include "game/raids/towerdefense/TowerDefenseRaidInfoResolver.h"

#include "game/assets/SOLoader.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidInfoResolverConfig, NoBase, RaidInfos)
REGISTER_TYPE(TowerDefenseRaidInfoResolverConfig);

TowerDefenseRaidInfoResolver::TowerDefenseRaidInfoResolver(ISOLoader& loader) {
    const auto config = loader.Load<TowerDefenseRaidInfoResolverConfig>(TowerDefenseRaidInfoResolverConfig::ConfigKey);
    // Without the config the list stays empty and TryResolve gives null for whatever id it gets.
    if (!config) return;
    for (const Ptr<TowerDefenseRaidInfo>& raid : config->RaidInfos) {
        if (!raid) continue;
        if (raid->RaidId.empty()) {
            Log::Warning("[TowerDefenseRaidInfoResolver] Found TowerDefense raid info with empty RaidId.");
        } else if (TryResolve(raid->RaidId)) {
            // The earlier raid with this id is already in the list, so this one is left out.
            Log::Warning("[TowerDefenseRaidInfoResolver] Duplicate TowerDefense raid id '" + raid->RaidId + "'.");
        } else {
            _ordered.push_back(raid);
        }
    }
}

Ptr<TowerDefenseRaidInfo> TowerDefenseRaidInfoResolver::TryResolve(std::string_view raidId) const {
    const auto found =
        std::ranges::find_if(_ordered, [=](const Ptr<TowerDefenseRaidInfo>& raid) { return raid->RaidId == raidId; });
    return found == _ordered.end() ? nullptr : *found;
}

}  // namespace game
