/*
 * Carries out those operations of a character that do more than raise one event: health, walking,
 * targets, weapons and breaking things. The fields are mostly changed before the event that
 * reports them, so a listener reads the new state. Where an event may only follow a real change,
 * std::exchange sets the field and tells its former value in one step. Character must be set
 * before maximum health, weapons or squad points are needed, and CallInitEvent must have given
 * health before blows count.
 */
#include "game/entities/character/model/CharacterModel.h"

#include "game/config/GameConfig.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/model/PlayerHpRegenerationHandler.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/weapons/ArmorDamageResolver.h"
#include "game/entities/weapons/RangeWeapon.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/AdvertEvents.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

CharacterModel::CharacterModel() = default;
// Defined here, where PlayerHpRegenerationHandler is complete; the header only declares it.
CharacterModel::~CharacterModel() = default;

void CharacterModel::SetHpRegenerationHandler(Ptr<PlayerHpRegenerationHandler> handler) {
    _hpRegenerationHandler = std::move(handler);
}

const CharacterConfig& CharacterModel::CharacterConfig() const { return *GameConfig::Instance->Character; }
const SquadsConfig& CharacterModel::SquadConfig() const { return *GameConfig::Instance->SquadsConfig; }

// Life and health

void CharacterModel::CallInitEvent(int health) {
    IsObstacleAhead = false;
    // Former hunters are dropped without AttackRelease, unlike in ResetEnemies.
    _enemyHuntingRegistry.Reset();
    InitHealth(health);
    OnInit();
}

void CharacterModel::InitHealth(int health) {
    CurrentHealth = health;
    OnHealthInit();
}

void CharacterModel::CallReceiveDamageEvent(int damage, bool isReceiveDamage) {
    // Health 0 means that OnHealthOver has already been raised; further blows must not raise it
    // again.
    if (CurrentHealth == 0) return;
    if (!isReceiveDamage) return OnDamageVisualize(damage);
    if (_armorResolver) damage = _armorResolver->Resolve(damage);
    // A blow of 50 at 30 health ends at 0, not -20, while the views are still shown the full 50.
    CurrentHealth = std::max(0, CurrentHealth - damage);
    // Before OnHealthOver, so the last blow is shown before the dying begins.
    PlayDamageImpact(damage);
    if (CurrentHealth == 0) OnHealthOver();
}

void CharacterModel::LoseAllHealth() {
    // Does nothing at health 0, which keeps it to one OnHealthOver for each death.
    if (std::exchange(CurrentHealth, 0) > 0) OnHealthOver();
}

void CharacterModel::PlayDamageImpact(int damage) {
    const float now = Clock::Time();
    // Only the camera shake is limited in time, and only the hero has it; the damage events below
    // follow every blow.
    if (IsPlayerCharacter &&
        now - LastDamageImpactPlayTime >= CharacterConfig().CharacterDamageReceive.EnemyDamageImpactReloadTime) {
        LastDamageImpactPlayTime = now;
        EventHolder<CameraEvents::OnShakeAsked>::CallEvent({ShakeType::EnemyAttack});
    }
    OnDamaged(CurrentHealth, MaxHealth());
    OnDamageVisualize(damage);
}

int CharacterModel::RecoverHealth(int recoveryValue) {
    const int before = CurrentHealth;
    // The inner max keeps the upper bound from falling below 0, for which std::clamp is undefined.
    // With 90 of 100 health, 25 more gives 100 and a gain of 10; above the maximum the gain is
    // negative.
    CurrentHealth = std::clamp(before + recoveryValue, 0, std::max(0, MaxHealth()));
    const int gained = CurrentHealth - before;
    OnHealthRecovered(CurrentHealth, MaxHealth());
    return gained;
}

void CharacterModel::StartHpRegeneration() {
    if (_hpRegenerationHandler) _hpRegenerationHandler->Start();
}

void CharacterModel::StopHpRegeneration() {
    if (_hpRegenerationHandler) _hpRegenerationHandler->Stop();
}

int CharacterModel::MaxHealth() const { return Character->GetMaxHealth(); }

// The enemies that hunt it

bool CharacterModel::IsHuntedByMost() {
    return _enemyHuntingRegistry.IsMaxReached(CharacterConfig().Attributes.MaxHunters);
}

void CharacterModel::ResetEnemies() {
    for (const Ref<IEnemyDamageable>& enemy : _enemyHuntingRegistry.ResetAndRelease()) {
        if (enemy) enemy->AttackRelease();
    }
}

// Walking and turning

void CharacterModel::MoveTo(Vector3 direction, float pressForce) {
    direction = OnCameraRelativeDirectionRequest(direction);
    constexpr float Determined = 0.9f;  // who pushes less wants to stop there
    if (pressForce >= Determined) {
        if (const Vector3 past = WayPast(direction); past.SqrLength() > 0) direction = past;
    }
    // Turning comes before the obstacle check, so a blocked character can still turn away. When
    // blocked, it gets neither a step nor a walking animation.
    OnRotateTo(direction, pressForce);
    if (IsObstacleForward()) return CallObstacleAheadEvent();
    OnMoveTo(direction, pressForce);
    OnMoveAnimEvent(pressForce);
    CallObstacleDisappearEvent();
}

void CharacterModel::MoveAccordingEnemyEvent(Vector3 direction, float pressForce) {
    OnMoveAccordingEnemy(OnCameraRelativeDirectionRequest(direction), pressForce);
}

void CharacterModel::CallObstacleAheadEvent() {
    // MoveTo calls this at each blocked step; only the first one raises the event.
    if (std::exchange(IsObstacleAhead, true)) return;
    OnObstacleAhead();
}

void CharacterModel::CallObstacleDisappearEvent() {
    if (!std::exchange(IsObstacleAhead, false)) return;
    OnObstacleDisappear();
}

void CharacterModel::CallStartMoveEvent() {
    IsMotion = true;
    OnStartMove();
}

void CharacterModel::CallStopMoveEvent() {
    // The obstacle is forgotten without OnObstacleDisappear, so walking into it again raises
    // OnObstacleAhead anew.
    IsMotion = IsObstacleAhead = false;
    OnStopMove();
}

void CharacterModel::CallStartAttackingEvent() {
    // Moving in an attack counts as motion too, which keeps IsInLootState false meanwhile.
    IsMotion = true;
    OnStartAttackMotion();
}

void CharacterModel::CallStopAttackEvent() {
    IsMotion = false;
    OnStopAttackMotion();
}

// Targets

bool CharacterModel::IsTargetValid() const { return Target && !Target->IsDead() && Target->IsActivated(); }

void CharacterModel::CallTargetCatchedEvent(const Ref<IEnemyDamageable>& enemy) {
    // Only a target that is still valid is told that it is let go. Otherwise a new fight begins,
    // and OnShootingStateEnter is raised while Target still holds the old value.
    if (IsTargetValid()) {
        Target->LostAsTarget();
    } else {
        OnShootingStateEnter();
    }
    Target = enemy;
    IsTargetSet = true;
    if (enemy) enemy->SetAsTarget();
    OnTargetCatched();
}

void CharacterModel::CallTargetLostEvent() {
    if (!Target.IsSet()) return;
    SetLostTarget();
    IsTargetSet = false;
    OnTargetLost();
}

void CharacterModel::SetLostTarget() {
    // Target is emptied before the enemy is told, so anything it sets off already finds no target.
    if (const Ref<IEnemyDamageable> lost = std::exchange(Target, {})) lost->LostAsTarget();
}

void CharacterModel::CallTargetNoticedEvent(const Ref<IEnemyDamageable>& enemy) {
    // Repeating the same enemy must not release it and notice it again.
    if (Noticed == enemy) return;
    if (const Ref<IEnemyDamageable> former = std::exchange(Noticed, enemy)) former->LostAsTarget();
    if (enemy) enemy->Noticed();
}

void CharacterModel::CallTargetUnnoticedEvent() {
    // With an enemy noticed, the first call releases it, the second silently clears IsTargetSet,
    // and the third raises OnTargetLost. Later calls raise it again until something is noticed or
    // caught. Target itself is not touched here.
    if (const Ref<IEnemyDamageable> former = std::exchange(Noticed, {})) {
        former->LostAsTarget();
    } else if (!std::exchange(IsTargetSet, false)) {
        OnTargetLost();
    }
}

// Weapons

bool CharacterModel::IsRangeWeaponAvailable() const { return Character->IsRangeWeaponAvailable(); }

void CharacterModel::CallChangeShootingState(bool isShooting) {
    const Ref<WeaponController>& weapon = Character->WeaponView()->ActiveWeapon();
    // With a melee weapon in hand the flag keeps its value, whichever way it was asked to change;
    // with no weapon at all it is set.
    if (!weapon || !weapon->Model().MeleeWeaponData) CanShoot = isShooting;
}

void CharacterModel::CallRangeAttackEnterEvent() {
    OnRangeAttackEnter();
    if (IsPlayerCharacter && _messagingService) _messagingService->Publish(RangeWeapon::OnPlayerRangeAttackEnter{});
}

// Breaking things with the tool

void CharacterModel::CallLootCatchedEvent(const Ref<LootableController>& lootable) {
    Lootable = lootable;
    OnLootCatched();
}

void CharacterModel::CallLootFailedEvent(const Ref<LootableController>& lootable) {
    Lootable = lootable;
    OnLootFailedLootCaught();
}

void CharacterModel::CallOnLootFindEvent(const Ref<LootableController>& lootable) {
    // This also clears SearchLootable, so the release below is for a unit that was still walking
    // to another place.
    if (Lootable) CallLootableLost();
    if (SearchLootable && SearchLootable != lootable) SearchLootable->ReleaseSquadPoint(Character->GetTransform());
    SearchLootable = lootable;
    if (lootable) lootable->GetSquadPoint(Character->GetTransform());
    OnLootFind();
}

void CharacterModel::CallLootableLost() {
    // Both fields are emptied before the first release. If they hold the same thing, it is
    // released twice.
    for (const Ref<LootableController>& lootable : {std::exchange(Lootable, {}), std::exchange(SearchLootable, {})}) {
        if (lootable) lootable->ReleaseSquadPoint(Character->GetTransform());
    }
    OnLootLost();
}

// True also when there is no Lootable, so callers may use it as a guard before they dereference
// it.
bool CharacterModel::CheckIsDestroyed() {
    if (Lootable && !Lootable->IsDestroyed()) {
        _advertisedLootable = {};  // it may be broken once more when it has grown again
        return false;
    }
    // The check runs before and after each hit. The breaking hit asks for the advert in its second
    // check; the next swing finds the same thing remembered and raises only OnLootDestroyed.
    if (IsPlayerCharacter && Lootable.IsSet() && Lootable != _advertisedLootable) {
        _advertisedLootable = Lootable;
        EventHolder<AdvertEvents::AskInterstitial>::CallEvent({"int_after_lootable_destoy"});
    }
    OnLootDestroyed();
    return true;
}

void CharacterModel::CallLootEvent() {
    if (CheckIsDestroyed()) return;
    const Ref<LootableController> lootable = Lootable;  // it may be let go meanwhile
    lootable->Hit(IsPlayerCharacter, false);
    lootable->CallFx(Character->IsToolMultiplay() ? FXType::MultipliedHit : FXType::Hit);
    LootableHitAction();
    OnLootableDamaged();
    if (IsPlayerCharacter && _messagingService) _messagingService->Publish(LootableEvents::OnPlayerToolHit{});
    // Asks only for the critical swing; its damage comes later, through CallCritLootEvent.
    if (IsToolCrit()) AskCritAnim();
    // Reports a thing broken by this very hit at once, instead of at the next swing.
    CheckIsDestroyed();
}

void CharacterModel::CallCritLootEvent() {
    if (CheckIsDestroyed()) return;
    // Kept in a local for the same reason as in CallLootEvent: Hit may lead to Lootable being
    // cleared.
    const Ref<LootableController> lootable = Lootable;
    lootable->Hit(IsPlayerCharacter, true);
    lootable->CallFx(FXType::CriticalLoot);
    OnLootableCritHitAction();
    OnCritLootableDamaged();
    CheckIsDestroyed();
}

void CharacterModel::CallResetCritEvent() {
    OnAskResetHitInfo();
    AskDisableCritAnim();
}

}  // namespace game
