/*
 * Adds two end states to the general level state machine, one for a fall in a loot raid and one
 * for its completion. The lose state opens its screen, announces the fall and then waits for one
 * of two messages. A revive goes through a fade before the level returns to Process, while leaving
 * goes straight to the progress handler.
 */
#include "game/raids/loot/LootRaidLevelSmController.h"

#include "game/core/LevelEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/IRaidWindows.h"
#include "game/raids/RaidCompleteLevelState.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/UISMController.h"

namespace game {

DEFINE_REFLECTION(LootRaidLevelSmController, GeneralLevelSMController)
REGISTER_TYPE(LootRaidLevelSmController);

void LootRaidLevelSmController::CreateStateMachine() {
    GeneralLevelSMController::CreateStateMachine();
    AddState(LevelType::Lose, New<LootRaidLoseLevelState>(*this, _services));
    AddState(LevelType::RaidComplete, New<RaidCompleteLevelState>(*this, _services.Screens, _services.CompleteCanvas));
}

void LootRaidLoseLevelState::Enter() {
    _services.Screens->SetDefaultFullscreenState(levelController.Get());
    EventHolder<LevelEvents::OnLoseEnter>::CallEvent({});
    subscriptions.Hear<LootRaidEvents::OnLootRaidRevive>(*_services.Messages,
                                                         Bind<&LootRaidLoseLevelState::Revive>(this));
    subscriptions.Hear<LootRaidEvents::OnLootRaidLeave>(*_services.Messages,
                                                        Bind(this, [this] { _services.Progress->LeaveRaid(); }));
}

void LootRaidLoseLevelState::Revive() {
    EventHolder<UIEvents::OnFadeIn>::CallEvent({Bind<&LootRaidLoseLevelState::OnFadedIn>(this)});
}

void LootRaidLoseLevelState::OnFadedIn() {
    EventHolder<UIEvents::OnFadeOut>::CallEvent({});
    levelController->SetState(LevelType::Process);
    _services.Screens->Close(UIType::DefaultFullscreen, levelController.Get());
    // Sent last, when the level is back in Process. The objectives handler answers it by checking
    // for completion and may set RaidComplete at once, which a later switch to Process would undo.
    EventHolder<LevelEvents::OnRestart>::CallEvent({.IsReviev = true});
}

}  // namespace game
