#include "game/entities/character/states/StateSwitcherCharacterView.h"

#include "engine/log/Log.h"
#include "game/core/Ticks.h"
#include "game/entities/character/model/BaseCharacterController.h"

namespace game {

DEFINE_REFLECTION(StateSwitcherCharacterView, NoBase, AS(_isDebug, "IsDebug"))

void StateSwitcherCharacterView::SetState(CharacterState match) {
    const auto found = _bundles.find(match);
    if (found == _bundles.end()) return;
    if (_isDebug) Log::Debug("[StateSwitcherCharacterView] SetState(" + std::string(NameOf(match)) + ")");
    _currentState = match;
    _stateMachine.SetState(found->second);
}

void StateSwitcherCharacterView::OnInitializing() {
    InitializeBundles();
    SetState(CharacterState::None);
}

void StateSwitcherCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnInit, Bind<&StateSwitcherCharacterView::OnInit>(this));
    subscriptions.Add(Model->OnWeaponEventStart, Bind<&StateSwitcherCharacterView::OnWeaponEventStart>(this));
    subscriptions.Add(Model->OnWeaponEventOver, Bind<&StateSwitcherCharacterView::OnWeaponEventOver>(this));
    subscriptions.Add(Model->OnProceedToCompleted, Bind<&StateSwitcherCharacterView::OnProceedToCompleted>(this));
    _messagingService->Subscribe<TickData>(Bind<&StateSwitcherCharacterView::HandleTick>(this),
                                           SubscriptionType::Disposable);
    _messagingService->Subscribe<FixedTickData>(Bind<&StateSwitcherCharacterView::HandleFixedTick>(this),
                                                SubscriptionType::Disposable);
    _messagingService->Subscribe<LateTickData>(Bind<&StateSwitcherCharacterView::HandleLateTick>(this),
                                               SubscriptionType::Disposable);
}

void StateSwitcherCharacterView::OnUnsubscribeEvents() {
    CharacterView::OnUnsubscribeEvents();
    _messagingService->Unsubscribe<TickData>(Bind<&StateSwitcherCharacterView::HandleTick>(this));
    _messagingService->Unsubscribe<FixedTickData>(Bind<&StateSwitcherCharacterView::HandleFixedTick>(this));
    _messagingService->Unsubscribe<LateTickData>(Bind<&StateSwitcherCharacterView::HandleLateTick>(this));
}

void StateSwitcherCharacterView::OnDestroy() {
    if (const Ptr<BaseState> state = _stateMachine.CurrentState(); state && Model) state->Exit();
}

void StateSwitcherCharacterView::OnWeaponEventStart() {
    if (!Model->Character->IsDead()) SetState(CharacterState::None);
}

// Who died while holding up the new weapon stays down.
void StateSwitcherCharacterView::OnWeaponEventOver() {
    if (!Model->Character->IsDead()) SetState(CharacterState::Motion);
}

void StateSwitcherCharacterView::HandleTick() {
    if (const Ptr<BaseState> state = _stateMachine.CurrentState()) state->LogicUpdate();
}

void StateSwitcherCharacterView::HandleFixedTick() {
    if (const Ptr<BaseState> state = _stateMachine.CurrentState()) state->PhysicsUpdate();
}

void StateSwitcherCharacterView::HandleLateTick() {
    if (const Ptr<BaseState> state = _stateMachine.CurrentState()) state->LateUpdate();
}

}  // namespace game
