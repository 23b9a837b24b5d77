#pragma once

#include "game/scenes/level/GeneralLevelSMController.h"

namespace game {

class IRaidCompleteCanvas;
class TowerDefenseRaidHandler;

/// She or the ship fell in a defense raid: a window asks her what now, and she gets up or goes home.
class TowerDefenseLoseLevelState final : public BaseLevelState {
public:
    struct Services : Dependencies {
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<UISMController> Screens;
        Ref<IMessagingService> Messages;
        Ref<IRaidCompleteCanvas> CompleteCanvas;
        Ref<PlayerCharacterController> Hero;
    };
    TowerDefenseLoseLevelState(Ref<ILevelSM> levelController, Services services)
        : BaseLevelState(std::move(levelController)), _services(std::move(services)) {}
    void Enter() override;

private:
    void Revive();
    void OnFadedIn();
    Services _services;
};

/// A defense raid. Whoever builds its ground places the hero and her crew.
class TowerDefenseRaidLevelSmController final : public GeneralLevelSMController {
public:
    using Services = TowerDefenseLoseLevelState::Services;
    void Construct(Services services) { _services = std::move(services); }
    void Init() override;

    DECLARE_REFLECTION(TowerDefenseRaidLevelSmController, GeneralLevelSMController)

protected:
    void CreateStateMachine() override;
    BackgroundMusicTypes Music() const override { return BackgroundMusicTypes::Raid; }

private:
    void RepeatFall();

    Services _services;
};

}  // namespace game
