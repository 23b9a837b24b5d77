/*
 * Sends the health of lootables to the store that fits where the player is: the home save, the
 * defense raid's save, or none. Without a session controller everything counts as home.
 */
#include "game/raids/SceneLootables.h"

#include "game/loot/ILootableSaveService.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"

namespace game {

bool SceneLootables::IsAtHome() const { return !_services.Session || !_services.Session->IsOnRaid(); }
bool SceneLootables::IsOnDefenseRaid() const {
    return _services.DefenseRaid && _services.Session && _services.Session->IsOnTowerDefenseRaid();
}

std::optional<int> SceneLootables::TryGetHealth(uint32_t id) const {
    if (IsAtHome()) return _services.Home->TryGetHealth(id);
    // In a loot raid there is nothing to find, and Save drops what it gets.
    return IsOnDefenseRaid() ? _services.DefenseRaid->TryGetRaidLootable(id) : std::nullopt;
}

void SceneLootables::Save(uint32_t id, int health) {
    if (IsAtHome()) {
        _services.Home->Save(id, health);
    } else if (IsOnDefenseRaid()) {
        _services.DefenseRaid->SaveRaidLootable(id, health);
        _services.DefenseRaid->Save();
    }
}

}  // namespace game
