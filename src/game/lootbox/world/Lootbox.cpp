/*
 * Runs a chest from the player's approach to its disappearance. Entering the trigger publishes a
 * message with the price and a callback to Open, and leaving it publishes the hide message. Open
 * switches the visuals, starts Leave and raises OnOpened, from which the spawner has the loot
 * given.
 */
#include "game/lootbox/world/Lootbox.h"

#include "game/device/HapticController.h"
#include "game/entities/character/CameraEvents.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(Lootbox, NoBase, _lootboxType, _gemPrice, _interactionTrigger, _head, _animator, _idle, _burst)
REGISTER_TYPE(Lootbox);

void Lootbox::Construct(IMessagingService& messages, Optional<HapticController> haptics) {
    _messages = &messages;
    _haptics = std::move(haptics);
}

void Lootbox::OnWake() {
    _interactionTrigger->OnEnter.Add(Bind<&Lootbox::ShowInterface>(this));
    _interactionTrigger->OnExit.Add(Bind<&Lootbox::HideInterface>(this));
}

bool Lootbox::CanBeOpened() const { return !_isOpen && _interactionTrigger->Owner().IsActive(); }

void Lootbox::ShowInterface() {
    // The values are copied on entry, so SetFree has to come before the player does; a later call
    // shows at the next entry.
    _messages->Publish(LootboxWorldUIShowMessage{.LootboxType = _lootboxType,
                                                 .WorldUITarget = _head,
                                                 .OpenCallback = Bind<&Lootbox::Open>(this),
                                                 .IsFreeOpen = _isFree,
                                                 .GemPrice = _gemPrice});
}
void Lootbox::HideInterface() { _messages->Publish(LootboxWorldUIHideMessage()); }

void Lootbox::Open(LootboxOpenContext context) {
    // The exchange returns the old value: false on the first call, which goes on, and true on a
    // repeated one, which stops before OnOpened is raised again.
    if (std::exchange(_isOpen, true)) return;
    _interactionTrigger->DisableTrigger();
    _animator->SetTrigger("Open");
    _idle->SetActive(false);
    _burst->SetActive(true);
    // Not awaited, so OnOpened doesn't wait for the 2.6 seconds (0.6 and then 2) that Leave
    // pauses.
    Leave().Forget();
    OnOpened(context);
}

/// The game stands still behind the window with what was in it, and so does this.
Task<> Lootbox::Leave() {
    co_await Seconds(SecondsToOpen);
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({ShakeType::HeavyShootAttack});
    if (_haptics) _haptics->PlayHeavy();
    constexpr float SecondsOpen = 2;
    co_await Seconds(SecondsOpen);
    SetInactiveWithAnimation(this);
}

}  // namespace game
