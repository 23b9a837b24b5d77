/*
 * Turns the model's loot events into calls on the tool: its trigger, its place and its damage. A
 * hit comes by one of two ways: the model's damage events strike the model's current Lootable,
 * while the tool's own catch event strikes other things it touches as long as _isLootable is set.
 * _currentHitCount grows with each finished loot animation and decides when a hit is critical.
 * Putting the tool on the back may wait on _lootOverDelay, which taking it in hand cancels.
 */
#include "game/entities/character/views/ToolCharacterView.h"

#include "game/device/HapticController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolController.h"
#include "game/entities/tools/ToolViews.h"
#include "game/loot/LootableController.h"

namespace game {

DEFINE_REFLECTION(ToolCharacterView, NoBase, _tool)
REGISTER_TYPE(ToolCharacterView);

void ToolCharacterView::Construct(Optional<HapticController> haptic, Optional<IToolProgressService> toolProgress) {
    _haptic = haptic;
    _toolProgress = toolProgress;
}

bool ToolCharacterView::IsToolMultiply() const { return _tool && _tool->IsMultiply(); }

void ToolCharacterView::OnSubscribeEvents() {
    // Without a tool nothing is subscribed, which is why the handlers use _tool without checking
    // it.
    if (!_tool) return;
    using Self = ToolCharacterView;
    subscriptions.Add(Model->OnActivateLoot, Bind<&Self::OnActivateLoot>(this));
    subscriptions.Add(Model->OnDeactivateLoot, Bind<&Self::OnDeactivateLoot>(this));
    subscriptions.Add(Model->OnCritHitAnimStart, Bind<&Self::CritStart>(this));
    subscriptions.Add(Model->OnAskResetHitInfo, Bind(this, [this] { _currentHitCount = 0; }));
    subscriptions.Add(Model->OnLootAnimEnd, Bind(this, [this] { ++_currentHitCount; }));
    subscriptions.Add(Model->OnLootHitOver, Bind(this, [this] { _tool->ResetLootables(); }));
    subscriptions.Add(Model->OnLootableDamaged, Bind<&Self::OnLootableDamaged>(this));
    subscriptions.Add(Model->OnCritLootableDamaged, Bind<&Self::OnCritLootableDamaged>(this));
    subscriptions.Add(Model->OnLootableFailHitAction, Bind<&Self::OnLootableFailHitAction>(this));
    subscriptions.Add(_tool->OnLootableCatched, Bind<&Self::OnLootableCatched>(this));
    // Answer returns a value to whoever asks the model, where Add only reacts to an event.
    subscriptions.Answer(Model->OnToolLevel, Bind(this, [this] { return _tool->Level(); }));
    subscriptions.Answer(Model->IsToolCrit, Bind<&Self::IsToolCritAsked>(this));

    subscriptions.Add(Model->OnLootCatched, Bind<&Self::OnLootCatched>(this));
    subscriptions.Add(Model->OnFailStateEnter, Bind<&Self::OnFailStateEnter>(this));
    subscriptions.Add(Model->OnLootOver, Bind<&Self::OnLootOver>(this));
    subscriptions.Add(Model->OnLootFailedOver, Bind<&Self::OnLootFailedOver>(this));
    subscriptions.Add(Model->OnHideLootTool, Bind<&Self::HideLootTool>(this));
    subscriptions.Add(Model->OnDead, Bind<&Self::TurnOffLootOnDead>(this));
    subscriptions.Add(Model->OnRestore, Bind<&Self::TurnOnLootOnRestore>(this));
}

// Hitting

void ToolCharacterView::OnActivateLoot() {
    // Closes a critical hit that is still open, so that a new swing doesn't start with the trigger
    // at its critical size.
    CritEnd();
    _isLootable = true;
    _tool->ActivateToolTrigger();
}

void ToolCharacterView::OnDeactivateLoot() {
    _isLootable = false;
    CritEnd();
    _tool->DeactivateToolTrigger();
}

void ToolCharacterView::CritStart() {
    // The flag is set and its old value tested in one step, so a second start during the same
    // critical hit changes nothing.
    if (std::exchange(_isCriticalHitInProcess, true)) return;
    _isLootable = true;
    _tool->ActivateToolTrigger();
    if (const auto trigger = _tool->TriggerToolView()) trigger->OnCritSize(true);
}

void ToolCharacterView::CritEnd() {
    // Without a critical hit in process the count must survive: OnActivateLoot comes through here
    // too, and clearing it each time would keep it from adding up.
    if (!std::exchange(_isCriticalHitInProcess, false)) return;
    if (const auto trigger = _tool->TriggerToolView()) trigger->OnCritSize(false);
    _currentHitCount = 0;
}

// With BeforeCritHitCount at 3, two finished swings are enough: 2 + 1 >= 3. For a character that
// isn't the player's the answer is always false.
bool ToolCharacterView::IsToolCritAsked() {
    // Asked while a blow lands: it counts already, though its swing hasn't ended.
    return Model->IsPlayerCharacter && _currentHitCount + 1 >= _tool->BeforeCritHitCount();
}

// The target may have gone since the swing began.
void ToolCharacterView::OnLootableDamaged() {
    Vibrate();
    if (Model->Lootable) Model->Lootable->DamageReceive(_tool->Damage());
}
void ToolCharacterView::OnCritLootableDamaged() {
    Vibrate();
    if (Model->Lootable) Model->Lootable->CritDamageReceive(_tool->CritDamage());
}
void ToolCharacterView::OnLootableFailHitAction() {
    Vibrate();
    if (Model->Lootable) Model->Lootable->FailHit(Model->IsPlayerCharacter);
}

void ToolCharacterView::OnLootableCatched(const Ref<LootableController>& lootable) {
    // The model's own target is left out because the damage events above already strike it;
    // otherwise one swing would hurt it twice.
    if (!_isLootable || !lootable || lootable == Model->Lootable) return;
    lootable->Hit(Model->IsPlayerCharacter, false);
    // What is touched on the way takes critical damage too while a critical hit is in process.
    if (_isCriticalHitInProcess) {
        lootable->CritDamageReceive(_tool->CritDamage());
    } else {
        lootable->DamageReceive(_tool->Damage());
    }
}

void ToolCharacterView::Vibrate() {
    if (_haptic) _haptic->LootHit();
}

// Where it is

void ToolCharacterView::TakeInHand() {
    _lootOverDelay.Cancel();
    _tool->OnShow();
    _tool->PutToHand();
}

void ToolCharacterView::PutToBack() { _tool->PutToBack(); }

void ToolCharacterView::OnLootCatched() {
    Model->CallHideMeleeWeapon();
    TakeInHand();
}

void ToolCharacterView::OnFailStateEnter() {
    _lootOverDelay.Cancel();
    // The progress service's level goes before the tool's own. At level 0 the tool stays where it
    // is.
    const int level = _toolProgress ? _toolProgress->Level() : _tool->Level();
    if (level > 0) TakeInHand();
}

void ToolCharacterView::OnLootOver(bool isImmediately) {
    constexpr double Delay = 0.25;
    _isLootable = false;
    _lootOverDelay.Cancel();
    if (isImmediately) {
        PutToBack();
    } else {
        // A swing that starts within this quarter of a second cancels the move through TakeInHand,
        // so the tool isn't pulled out of the hand.
        _lootOverDelay = After(Delay, Bind<&ToolCharacterView::PutToBack>(this));
    }
    // Switched off at once, even if the tool stays in the hand until the delay is over.
    _tool->DeactivateToolTrigger();
}

void ToolCharacterView::OnLootFailedOver() {
    _lootOverDelay.Cancel();
    _isLootable = false;
    PutToBack();
}

void ToolCharacterView::HideLootTool(const Ref<Transform>& place) {
    _isLootable = false;
    _tool->DeactivateToolTrigger();
    // The world pose isn't kept, so the tool moves along with its new parent. Without a place it
    // is hidden under its present one.
    if (place) _tool->Owner().SetParent(Ref<SceneObject>(place->Owner()), KeepWorld::No);
    _tool->OnHide();
}

void ToolCharacterView::TurnOffLootOnDead() {
    _lootOverDelay.Cancel();
    PutToBack();  // in the middle of a swing nobody else does
    _tool->OnHide();
    // Also ends a critical hit that death cut short, and with it resets the count.
    OnDeactivateLoot();
}

// It hits nothing before the next swing.
void ToolCharacterView::TurnOnLootOnRestore() { _tool->OnShow(); }

}  // namespace game
