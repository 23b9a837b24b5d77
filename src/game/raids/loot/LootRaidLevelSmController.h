/*
 * Declares the lose state of a loot raid and the controller that creates it. Both work with the
 * same Services: the controller gets them in Construct, keeps them and gives the state a copy in
 * CreateStateMachine, so Construct has to come first.
 */
#pragma once

#include "game/scenes/level/GeneralLevelSMController.h"

namespace game {

class IRaidCompleteCanvas;
class LootRaidProgressHandler;

/// A fall in a loot raid: a window asks her what now, and she gets up or goes home.
class LootRaidLoseLevelState final : public BaseLevelState {
public:
    struct Services : Dependencies {
        Ref<LootRaidProgressHandler> Progress;
        Ref<UISMController> Screens;
        Ref<IMessagingService> Messages;
        // The lose state itself makes no use of this. The controller hands it on to
        // RaidCompleteLevelState.
        Ref<IRaidCompleteCanvas> CompleteCanvas;
    };
    LootRaidLoseLevelState(Ref<ILevelSM> levelController, Services services)
        : BaseLevelState(std::move(levelController)), _services(std::move(services)) {}
    void Enter() override;

private:
    void Revive();
    void OnFadedIn();
    Services _services;
};

class LootRaidLevelSmController final : public GeneralLevelSMController {
public:
    using Services = LootRaidLoseLevelState::Services;
    void Construct(Services services) { _services = std::move(services); }
    DECLARE_REFLECTION(LootRaidLevelSmController, GeneralLevelSMController)

protected:
    void CreateStateMachine() override;
    BackgroundMusicTypes Music() const override { return BackgroundMusicTypes::Raid; }

private:
    Services _services;
};

}  // namespace game
