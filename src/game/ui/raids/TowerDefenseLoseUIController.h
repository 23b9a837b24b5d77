#pragma once

#include "game/ui/raids/LoseUIController.h"

namespace game {

class IWaveProgressSource;
class TowerDefenseRaidSaveHandler;
class TowerDefenseRaidHandler;

/// Says as well who fell, she or the ship, and how near it was.
class TowerDefenseLoseUIController final : public LoseUIController {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<TowerDefenseRaidSaveHandler> Save;
        Ref<IWaveProgressSource> Waves;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }
    void OnWake() override;
    DECLARE_REFLECTION(TowerDefenseLoseUIController, LoseUIController)

protected:
    std::string AdsPlacement() const override { return "rew_td_revive"; }
    bool IsRevivalFree() const override;
    int RevivalCount() const override;
    void Ask() override;
    void Revive() override;
    void GiveUp() override;

private:
    /// Up again? With how near it was.
    std::string Question(bool isForShip) const;

    Ref<SceneObject> _playerDeadRoot;
    Ref<SceneObject> _transportDeadRoot;
    Ref<Label> _standingText;
    Services _services;
};

}  // namespace game
