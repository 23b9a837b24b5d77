/*
 * Declares a lose window that fills in the steps of LoseUIController for a defense raid, with the
 * raid, its save and the messages as its sources.
 */
#pragma once

#include "game/ui/raids/LoseUIController.h"

namespace game {

class TowerDefenceRaidSaveHandler;
class TowerDefenseRaidHandler;

/// Says as well who fell: she or the ship.
class TowerDefenceLoseUIController final : public LoseUIController {
public:
    void Construct(Ref<TowerDefenseRaidHandler> raid, Ref<TowerDefenceRaidSaveHandler> save,
                   Ref<IMessagingService> messages);
    // Needs Construct first, since it subscribes to the raid.
    void OnWake() override;
    DECLARE_REFLECTION(TowerDefenceLoseUIController, LoseUIController)

protected:
    std::string AdsPlacement() const override { return "rew_td_revive"; }
    bool IsRevivalFree() const override;
    void Ask() override;
    void Revive() override;
    void GiveUp() override;

private:
    // Ask switches these two as opposites, so they are not shown together.
    Ref<SceneObject> _playerDeadRoot;
    Ref<SceneObject> _transportDeadRoot;
    Ref<TowerDefenseRaidHandler> _raid;
    Ref<TowerDefenceRaidSaveHandler> _save;
    Ref<IMessagingService> _messages;
};

}  // namespace game
