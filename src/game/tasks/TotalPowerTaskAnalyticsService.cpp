/*
 * Sends the publisher one line of text about the player's strength when a power task starts, at
 * most once for each task id that is on record. The message leads to OnTaskStarted, which checks
 * the saved ids, lets Describe gather the text from the raids, equipment, squad and turrets, and
 * then records the id.
 */
#include "game/tasks/TotalPowerTaskAnalyticsService.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/inventory/IInventoryService.h"
#include "game/inventory/IInventoryUpgradesService.h"
#include "game/inventory/ITotalPowerProvider.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/tasks/TaskEvents.h"
#include "game/turrets/buildspots/IGlobalTurretUpgradeService.h"

namespace game {

namespace {

/// "r12": a rare one of level 12. Rarities of things and of units have the same names.
template <class Rarity>
std::string Grade(Rarity rarity, int level) {
    // The result begins with a blank, so that grades can be strung together. A name whose first
    // letter isn't in the list gives x, as in " x3" for level 3.
    const std::string_view name = NameOf(rarity);
    const bool isKnown = std::string_view("CGRELM").contains(name.front());
    return Format(" {0}{1}", isKnown ? static_cast<char>(name.front() - 'A' + 'a') : 'x', level);
}

}  // namespace

void TotalPowerTaskAnalyticsService::Initialize() {
    _services.Messages.Subscribe<TotalPowerTaskStartedMessage>(
        Bind<&TotalPowerTaskAnalyticsService::OnTaskStarted>(this), SubscriptionType::Permanent);
}

void TotalPowerTaskAnalyticsService::OnTaskStarted(const TotalPowerTaskStartedMessage& task) {
    // A reference into the record, so the push_back below changes what Save writes.
    std::vector<std::string>& sent = _record->SentTaskIds;
    if (std::ranges::find(sent, task.TaskId) != sent.end()) return;
    PublisherSdk::SendEvent("power_task_start", Describe(task.TargetPower));
    // Recorded after sending: if the game ends in between, the event is sent again later instead
    // of being lost.
    sent.push_back(task.TaskId);
    _record.Save();
}

std::string TotalPowerTaskAnalyticsService::Describe(int targetPower) const {
    // Turns power into a number of upgrades: 300 is reported as 3.
    constexpr int PowerOfTurretUpgrade = 100;
    return Format("next_raid:{0} target:{1} power:{2} gear:{3} attachments:{4} units:{5} turrets:{6}", NextRaid(),
                  targetPower, _services.TotalPower.GetTotalPowerValue(), Worn(false), Worn(true), Units(),
                  _services.Turrets.GetAccumulatedPower() / PowerOfTurretUpgrade);
}

std::string TotalPowerTaskAnalyticsService::NextRaid() const {
    // Takes the first raid in the given order that was never completed. Empty entries and the
    // debug raid are passed over.
    for (const Ptr<TowerDefenseRaidInfo>& raid : _services.Raids.OrderedRaidInfos()) {
        if (!raid || raid->RaidId == "raid_td_debug" || _services.WonRaids.GetCompletedCount(raid->RaidId) > 0)
            continue;
        return raid->RaidId;
    }
    return "none";
}

std::string TotalPowerTaskAnalyticsService::Worn(bool isOnGun) const {
    std::string text;
    for (const Ref<IInventoryItem>& item : _services.Inventory.GetEquippedItems()) {
        const InventoryItemType type = item->Data().Type;
        // The order of the enum decides: Barrel and all types after it belong to the gun, those
        // before it to the gear. A new type must be placed accordingly.
        if ((type >= InventoryItemType::Barrel) != isOnGun) continue;
        text += Grade(item->Rarity().Type, _services.Upgrades.GetUpgradeLevel(type));
    }
    // Drops the leading blank, so " r12 c3" becomes "r12 c3". The minimum keeps the start within
    // an empty text, where substr(1) would throw.
    return text.substr(std::min<size_t>(1, text.size()));
}

std::string TotalPowerTaskAnalyticsService::Units() const {
    std::string text;
    for (const UnitSquadData* unit : _services.Squad.GetSelectedUnitData()) {
        // A unit without a card is still listed, with level 0.
        const UnitCardData* card = _services.Squad.TryGetCardDataById(unit->Id);
        text += Grade(unit->Rarity, card ? card->Level : 0);
    }
    return text.substr(std::min<size_t>(1, text.size()));
}

}  // namespace game
