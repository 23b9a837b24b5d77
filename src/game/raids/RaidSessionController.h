#pragma once

#include "game/raids/RaidMainInfo.h"

namespace game {

class ITowerDefenseRaidInfoResolver;
class SceneController;
class TowerDefenseRaidSaveHandler;

/// The raid that the player is in: opens its scene, and brings her home again. A second call while the scene changes
/// does nothing. The raid is the current one as long as its scene: until the scenes change, all that happens belongs to
/// the old one, and when the new one can't be opened, she stays there.
class RaidSessionController final : public Object {
public:
    RaidSessionController(SceneController& scenes, TowerDefenseRaidSaveHandler& defenseSave,
                          ITowerDefenseRaidInfoResolver& raids, IMessagingService& messages,
                          IResourcesService& resources);

    /// She flies off.
    Event<const std::string&> OnRaidStarted;

    /// None at home.
    const Ptr<RaidMainInfo>& CurrentRaidInfo() const { return _currentRaidInfo; }
    bool IsOnRaid() const { return static_cast<bool>(_currentRaidInfo); }
    bool IsOnTowerDefenseRaid() const { return IsOnRaid() && _currentRaidInfo->RaidType() == RaidType::TowerDefense; }

    /// The price is taken when she is there: without a flight she keeps it.
    void LoadRaid(const Ptr<RaidMainInfo>& raid, const ResourceCapacity& price = {});
    /// For whoever finds that the raid can't be played: she pays nothing, and is home as soon as the curtain has gone.
    void CallOff();
    /// Without counting as a new start.
    void ResumeRaid(const Ptr<RaidMainInfo>& raid);
    /// Opens the defense raid in which the game was closed. False if there is none, or if it can't be opened now.
    Task<bool> TryResumeTowerDefenseRaidFromSave();
    void UnloadCurrentRaid();

    /// True once after each return: the raid map opens again.
    bool TryConsumeOpenRaidMapOnReturnRequest() { return std::exchange(_shouldOpenRaidMapOnReturn, false); }

private:
    Task<bool> Open(Ptr<RaidMainInfo> raid, bool isNew);
    Task<> GoHome();

    SceneController& _scenes;
    TowerDefenseRaidSaveHandler& _defenseSave;
    ITowerDefenseRaidInfoResolver& _raids;
    IResourcesService& _resources;
    Ptr<RaidMainInfo> _currentRaidInfo;
    Ptr<RaidMainInfo> _nextRaidInfo;
    ResourceCapacity _price;
    bool _isChanging = false;
    bool _isCalledOff = false;
    bool _shouldOpenRaidMapOnReturn = false;
};

}  // namespace game
