/*
 * Runs the flights between home and raids, one at a time. Open and GoHome note the raid to come in
 * _nextRaidInfo and hold _isChanging while the scene loads; the message that the old scene unloads
 * then makes that raid the current one. So the current raid changes in the middle of a flight, not
 * at its start, and a load that fails before that message leaves it as it was.
 */
#include "game/raids/RaidSessionController.h"

#include "game/core/SceneMessages.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"
#include "game/raids/towerdefense/ITowerDefenseRaidInfoResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/scenes/SceneController.h"

namespace game {

RaidSessionController::RaidSessionController(SceneController& scenes, TowerDefenseRaidSaveHandler& defenseSave,
                                             ITowerDefenseRaidInfoResolver& raids, IMessagingService& messages,
                                             IResourcesService& resources)
    : _scenes(scenes), _defenseSave(defenseSave), _raids(raids), _resources(resources) {
    // Whoever else changes the scene leads home.
    const auto change = [this] { _currentRaidInfo = _isChanging ? _nextRaidInfo : nullptr; };
    messages.Subscribe<SceneUnloadingMessage>(Bind(this, change), SubscriptionType::Permanent);
    // The flag is cleared before the flight home, so that the end of that flight doesn't start
    // another.
    const auto arrive = [this] {
        if (std::exchange(_isCalledOff, false)) UnloadCurrentRaid();
    };
    messages.Subscribe<OnFadeHidedMessage>(Bind(this, arrive), SubscriptionType::Permanent);
}

void RaidSessionController::LoadRaid(const Ptr<RaidMainInfo>& raid, const ResourceCapacity& price) {
    if (_isChanging) return;
    _price = price;
    Open(raid, true).Forget();
}
void RaidSessionController::ResumeRaid(const Ptr<RaidMainInfo>& raid) {
    if (!_isChanging) Open(raid, false).Forget();
}
void RaidSessionController::UnloadCurrentRaid() {
    if (!_isChanging) GoHome().Forget();
}

void RaidSessionController::CallOff() {
    // Emptied first, so that a flight still under way finds nothing to take when it arrives.
    _price = {};
    // During a flight UnloadCurrentRaid does nothing, and the flag brings her home later.
    // Otherwise it stays false and she leaves now.
    _isCalledOff = _isChanging;  // scenes change one at a time
    UnloadCurrentRaid();
}

Task<bool> RaidSessionController::TryResumeTowerDefenseRaidFromSave() {
    if (!_defenseSave.HasActiveSession()) co_return false;
    const std::string id = _defenseSave.Data().ActiveRaidId;
    if (const Ptr<TowerDefenseRaidInfo> raid = _raids.TryResolve(id)) co_return co_await Open(raid, false);
    Log::Warning("[RaidSessionController] Cannot resolve TowerDefense raid by id '" + id +
                 "'. Clearing stale raid session.");
    // Written at once, or the next start would find the same session that leads nowhere.
    _defenseSave.ClearSession();
    _defenseSave.InstantlySave();
    co_return false;
}

Task<bool> RaidSessionController::Open(Ptr<RaidMainInfo> raid, bool isNew) {
    _nextRaidInfo = raid;
    OnRaidStarted.RaiseGuarded(raid->RaidId);
    if (isNew) PublisherLink::RaidStart(raid->RaidId);
    // Must be set before the load: the unloading message would otherwise take this for a change by
    // someone else and clear the current raid.
    _isChanging = true;
    const bool isOpen = raid->SceneData && co_await _scenes.LoadRaidLevel(*raid->SceneData);
    _isChanging = false;
    // Emptied after a failure too, so that a later ResumeRaid, which sets no price, doesn't take
    // this one.
    const ResourceCapacity price = std::exchange(_price, {});
    if (isOpen) {
        if (price.Data) _resources.RemoveResource(price.Data, price.Capacity);
        co_return true;
    }
    Log::Error("The raid " + raid->RaidId + " has no scene that can be opened");
    co_return false;
}

Task<> RaidSessionController::GoHome() {
    _nextRaidInfo = {};
    _isChanging = true;
    // Set before the load, so that the home scene can already ask for it while it starts; taken
    // back if the load fails.
    _shouldOpenRaidMapOnReturn = true;
    if (!co_await _scenes.LoadCurrentLevel()) _shouldOpenRaidMapOnReturn = false;
    _isChanging = false;
}

}  // namespace game
