/*
 * Drives a character's states from its model's events: initialization, weapon events and the end
 * of a walk to a given place. A weapon event puts a living character into None and afterwards into
 * Motion.
 */
#include "game/entities/character/states/StateSwitcherCharacterView.h"

#include "game/entities/character/model/BaseCharacterController.h"

namespace game {

DEFINE_REFLECTION(StateSwitcherCharacterView, NoBase, _isDebug)

void StateSwitcherCharacterView::SetState(CharacterState match) {
    if (_isDebug) Log::Debug("[StateSwitcherCharacterView] SetState(" + std::string(NameOf(match)) + ")");
    StateSwitcherView::SetState(match);
}

void StateSwitcherCharacterView::OnSubscribeEvents() {
    // The method is virtual, so the pointer leads to the override of the derived class, which
    // picks the first state.
    subscriptions.Add(Model->OnInit, Bind<&StateSwitcherCharacterView::OnInit>(this));
    subscriptions.Add(Model->OnWeaponEventStart, Bind<&StateSwitcherCharacterView::OnWeaponEventStart>(this));
    subscriptions.Add(Model->OnWeaponEventOver, Bind<&StateSwitcherCharacterView::OnWeaponEventOver>(this));
    subscriptions.Add(Model->OnProceedToCompleted, Bind<&StateSwitcherCharacterView::OnProceedToCompleted>(this));
    FollowTicks(*_messagingService);
}

void StateSwitcherCharacterView::OnWeaponEventStart() {
    // A dead character keeps its state.
    if (!Model->Character->IsDead()) SetState(CharacterState::None);
}

// Who died while holding up the new weapon stays down.
void StateSwitcherCharacterView::OnWeaponEventOver() {
    if (!Model->Character->IsDead()) SetState(CharacterState::Motion);
}

}  // namespace game
