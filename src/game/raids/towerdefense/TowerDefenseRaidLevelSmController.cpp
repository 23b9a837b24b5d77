/*
 * Moves a defense raid between its level states: from play to the lose state when the transport
 * dies, back to play after a revival, and to the final state when the raid handler reports
 * completion. Init subscribes to these signals before it starts the raid handler. The lose state
 * then waits for a revive or a reset message, and a revival passes through a fade before play goes
 * on.
 */
#include "game/raids/towerdefense/TowerDefenseRaidLevelSmController.h"

#include "game/core/LevelEvents.h"
#include "game/core/SceneMessages.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherLink.h"
#include "game/raids/IRaidWindows.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidCompleteLevelState.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/ui/UIEvents.h"
#include "game/ui/states/UISMController.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidLevelSmController, GeneralLevelSMController)
REGISTER_TYPE(TowerDefenseRaidLevelSmController);

void TowerDefenseRaidLevelSmController::Init() {
    // The hero's death is only stored here and changes no state, unlike the ship's below.
    subscriptions.Add(_services.Hero->OnDead, Bind(this, [this] { _services.Raid->RememberFall(RaidFall::Hero); }));
    subscriptions.Hear<OnFadeHidedMessage>(*_services.Messages, Bind(this, [this] { RepeatFall(); }));
    subscriptions.Hear<TowerDefenseRaidEvents::OnTDTransportDead>(*_services.Messages, Bind(this, [this] {
        _services.Raid->RememberFall(RaidFall::Ship);
        // In another state, such as RaidComplete, the fall is still remembered but the state
        // stays, so a late loss can't replace the end of a won raid.
        if (CurrentState() == LevelType::Process) {
            SetState(LevelType::Lose);
        }
    }));
    subscriptions.Add(_services.Raid->OnCompleted, Bind(this, [this] { SetState(LevelType::RaidComplete); }));
    // Comes after the subscriptions, so that whatever the handler raises while it starts is heard.
    _services.Raid->Initialize();
    GeneralLevelSMController::Init();
}

/// Who closes the game instead of answering finds things as they were.
void TowerDefenseRaidLevelSmController::RepeatFall() {
    // With None neither line below acts. The ship can be broken only if a transport is there.
    const RaidFall fall = _services.Raid->UnansweredFall();
    if (fall == RaidFall::Hero) _services.Hero->Model().LoseAllHealth();
    if (fall == RaidFall::Ship && _services.Raid->Transport()) _services.Raid->Transport()->Break();
}

void TowerDefenseRaidLevelSmController::CreateStateMachine() {
    GeneralLevelSMController::CreateStateMachine();
    AddState(LevelType::Lose, New<TowerDefenseLoseLevelState>(*this, _services));
    AddState(LevelType::RaidComplete, New<RaidCompleteLevelState>(*this, _services.Screens, _services.CompleteCanvas));
}

void TowerDefenseLoseLevelState::Enter() {
    PublisherLink::DeadTDEvent();
    _services.Screens->SetDefaultFullscreenState(levelController.Get());
    EventHolder<LevelEvents::OnLoseEnter>::CallEvent({});
    subscriptions.Hear<TowerDefenseRaidEvents::OnTDRevive>(*_services.Messages,
                                                           Bind<&TowerDefenseLoseLevelState::Revive>(this));
    subscriptions.Hear<TowerDefenseRaidEvents::OnTDReset>(*_services.Messages,
                                                          Bind(this, [this] { _services.Raid->ResetSession(); }));
}

void TowerDefenseLoseLevelState::Revive() {
    // The session is revived before the fade begins. The restart event, the clearing of enemies
    // and the change of state wait for OnFadedIn.
    _services.Raid->ReviveSession();
    EventHolder<UIEvents::OnFadeIn>::CallEvent({Bind<&TowerDefenseLoseLevelState::OnFadedIn>(this)});
}

void TowerDefenseLoseLevelState::OnFadedIn() {
    EventHolder<UIEvents::OnFadeOut>::CallEvent({});
    EventHolder<LevelEvents::OnRestart>::CallEvent({.IsReviev = true});
    // Without this return, SetState below would put a finished raid back into play.
    if (_services.Raid->IsOver()) return;  // won while it got dark: its last window comes
    // Enemies near the hero are removed before the state is Process again, so she doesn't get up
    // among them.
    _services.Raid->KillEnemiesAround(_services.Hero->GetPosition());
    levelController->SetState(LevelType::Process);
    _services.Screens->Close(UIType::DefaultFullscreen, levelController.Get());
}

}  // namespace game
