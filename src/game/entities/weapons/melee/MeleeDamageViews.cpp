/*
 * Turns melee swings into damage for the hero, her crew and enemies. The weapon model announces
 * when the hitting part of a swing starts and ends, and the views switch their trigger objects on
 * and off to match. A touch in between raises the trigger's OnEnter; the handler asks the trigger
 * whom it met, works out damage and direction, applies them and reports the hit back to the model.
 */
#include "game/entities/weapons/melee/MeleeDamageViews.h"

#include "game/config/GameConfig.h"
#include "game/device/HapticController.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/tools/ToolController.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/weapons/melee/MeleeTriggers.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(CharacterMeleeDamageView, BaseMeleeDamageView, _toolController, _trigger, _bloodEffect)
DEFINE_REFLECTION(EnemyMeleeWeaponDamageView, BaseMeleeDamageView, _trigger, _obstacleTrigger, _bloodEffect, _staticVfx,
                  _startVfx, _startHitEffect)
REGISTER_TYPE(MeleeWeaponDamageView);
REGISTER_TYPE(SquadMeleeWeaponDamageView);
REGISTER_TYPE(EnemyMeleeWeaponDamageView);

namespace {

const CharacterCombatConfig& Combat() { return GameConfig::Instance->Character->CharacterCombat; }

// Drops the height difference, so nobody is pushed up or down, and has length 1, so distance
// doesn't change the force: from (0, 1, 0) to (3, 5, 4) it gives (0.6, 0, 0.8).
Vector3 FlatWay(Vector3 from, Vector3 to) { return ProjectOnPlane(to - from, Vector3::Up).Normalized(); }

// A missing trigger is skipped, which lets an enemy go without an obstacle trigger. Ending a swing
// twice changes nothing, since the state already fits.
void Switch(const Ref<WeaponTrigger>& trigger, bool isOn) {
    if (trigger && trigger->Owner().IsActiveSelf() != isOn) trigger->Owner().SetActive(isOn);
}

// Only a DefaultEnemyController can count as dead here; for any other enemy the cast gives null
// and the answer is false.
bool HasDied(const IEnemyDamageable& enemy) {
    const auto* moving = dynamic_cast<const DefaultEnemyController*>(&enemy);
    return moving && !moving->IsCurrentHp();
}

}  // namespace

// Both handlers go through the virtual methods, so each weapon decides what a swing switches.
// Overrides call this first, or swings would not reach them.
void BaseMeleeDamageView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnMeleeAttackHitStart, Bind(this, [this] { MeleeAttackStart(); }));
    subscriptions.Add(Model->OnMeleeAttackHitEnd, Bind(this, [this] { MeleeAttackEnd(); }));
}

// Characters

void CharacterMeleeDamageView::OnSubscribeEvents() {
    BaseMeleeDamageView::OnSubscribeEvents();
    subscriptions.Add(_trigger->OnEnter, Bind(this, [this] { DamageEnemy(); }));
}
void CharacterMeleeDamageView::MeleeAttackStart() { Switch(_trigger, true); }
void CharacterMeleeDamageView::MeleeAttackEnd() { Switch(_trigger, false); }

// The trigger may still remember an enemy when the weapon is hidden or the enemy deactivated, so
// both are asked again at the moment of the hit.
Ref<IEnemyDamageable> CharacterMeleeDamageView::TouchedEnemy() const {
    const Ref<IEnemyDamageable>& enemy = _trigger->Enemy();
    const bool canHurt = Model->IsShowed && Model->MeleeWeaponData;  // bare hands don't
    return canHurt && enemy && enemy->IsActivated() ? enemy : nullptr;
}

Vector3 CharacterMeleeDamageView::ContactPoint() const { return _trigger->GetLastClosestPoint(); }

Vector3 CharacterMeleeDamageView::PushForce(const IEnemyDamageable& enemy) const {
    return FlatWay(ContactPoint(), enemy.GetPosition()) * Combat().PushForce;
}

// Measured from the owner, while PushForce starts at the contact point, so the two can differ when
// the blade touches from the side.
Vector3 CharacterMeleeDamageView::HitDirection(const IEnemyDamageable& enemy) const {
    const Ref<IDamageable> owner = WeaponOwner();
    return FlatWay(owner ? owner->GetPosition() : ContactPoint(), enemy.GetPosition());
}

// A tool's damage goes before that of the weapon data. Both steps round up, so a fraction becomes
// a full point: a crew weapon of 15 with a multiplier of 0.5 gives 7.5, so 8, and a boost that
// raises this to 8.8 makes it 9.
int CharacterMeleeDamageView::Damage() const {
    int damage = 0;
    if (_toolController) {
        damage = _toolController->WeaponDamage();
    } else if (Model->MeleeWeaponData) {
        damage = Model->MeleeWeaponData->WeaponDamage;
    }
    if (!Model->IsPlayerDamage) damage = CeilToInt(static_cast<float>(damage) * Model->SquadDamageMultiplier);
    const Ref<BaseCharacterController> owner = Cast<BaseCharacterController>(WeaponOwner());
    return owner ? CeilToInt(owner->GetBoost().Apply(BoostType::Damage, static_cast<float>(damage))) : damage;
}

void CharacterMeleeDamageView::TellHit() {
    PooledVfxSpawner::Play(_bloodEffect, ContactPoint(), {});
    Model->OnMeleeHit();
    Model->OnSuccessAttack();
}

// The hero

void MeleeWeaponDamageView::OnSubscribeEvents() {
    CharacterMeleeDamageView::OnSubscribeEvents();
    // Hiding the weapon in mid-swing ends the swing too: the trigger goes off and the list of
    // those hit is emptied.
    subscriptions.Add(Model->OnHide, Bind(this, [this] { MeleeAttackEnd(); }));
}
void MeleeWeaponDamageView::MeleeAttackStart() {
    _hitEnemiesThisSwing.clear();
    CharacterMeleeDamageView::MeleeAttackStart();
}
void MeleeWeaponDamageView::MeleeAttackEnd() {
    _hitEnemiesThisSwing.clear();
    CharacterMeleeDamageView::MeleeAttackEnd();
}

void MeleeWeaponDamageView::DamageEnemy() {
    const Ref<IEnemyDamageable> enemy = TouchedEnemy();
    if (!enemy || std::ranges::find(_hitEnemiesThisSwing, enemy) != _hitEnemiesThisSwing.end()) return;
    // Noted before the damage, so another OnEnter from the same enemy in this swing stops at the
    // check above.
    _hitEnemiesThisSwing.push_back(enemy);

    const Vector3 push = PushForce(*enemy);
    enemy->ApplyDamage({.Damage = Damage(),
                        .IsCharacter = true,
                        .HitDirection = HitDirection(*enemy),
                        .ScaleImpact = Combat().ScaleImpact});
    enemy->TrySetTarget(WeaponOwner());
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({.ShakeType = ShakeType::MeleeAttack});
    if (_hapticController) _hapticController->MeleeCharacterHit();
    // Asked after ApplyDamage, so the killing blow itself pushes twice as hard: a force of 5
    // becomes 10.
    const Vector3 force = HasDied(*enemy) ? push * 2 : push;
    enemy->SimplePush(force);
    enemy->Push(force);
    TellHit();
}

// Her crew

void SquadMeleeWeaponDamageView::DamageEnemy() {
    const Ref<IEnemyDamageable> enemy = TouchedEnemy();
    if (!enemy) return;
    const Ref<IDamageable> owner = WeaponOwner();
    const Vector3 push = PushForce(*enemy) * (HasDied(*enemy) ? 2.0f : 1.0f);
    // Unlike the hero's hit, this one carries the attacker's transform and leaves IsCharacter at
    // its default; no camera shake or haptics follow.
    enemy->ApplyDamage({.Damage = Damage(),
                        .HitDirection = HitDirection(*enemy),
                        .AttackerTransform = owner ? owner->GetTransform() : nullptr,
                        .ScaleImpact = Combat().ScaleImpact});
    enemy->TrySetTarget(owner);
    enemy->SimplePush(push);
    TellHit();
}

// Enemies

void EnemyMeleeWeaponDamageView::OnSubscribeEvents() {
    BaseMeleeDamageView::OnSubscribeEvents();
    subscriptions.Add(_trigger->OnEnter, Bind<&EnemyMeleeWeaponDamageView::DamageCharacter>(this));
    if (!_obstacleTrigger) return;
    subscriptions.Add(_obstacleTrigger->OnEnter, Bind<&EnemyMeleeWeaponDamageView::DamageObstacle>(this));
}

void EnemyMeleeWeaponDamageView::MeleeAttackStart() {
    Switch(_trigger, true);
    Switch(_obstacleTrigger, true);
    // There is no contact yet, so the weapon's own position is handed in instead.
    if (_startVfx) PooledVfxSpawner::Play(_startHitEffect, EffectPoint(Owner().Transform().Position()), {});
}
void EnemyMeleeWeaponDamageView::MeleeAttackEnd() {
    Switch(_trigger, false);
    Switch(_obstacleTrigger, false);
}

void EnemyMeleeWeaponDamageView::DamageCharacter() {
    const Ref<BaseCharacterController> character = _trigger->Character();
    if (!character) return;
    const Vector3 contact = _trigger->GetLastClosestPoint();
    const EnemyCombatBlock& combat = GameConfig::Instance->Enemy->Combat;
    Hurt(*character, character->Model().IsPlayerCharacter ? combat.PlayerHitScale : combat.HitScale);
    PooledVfxSpawner::Play(_bloodEffect, EffectPoint(contact), {});
    Model->OnMeleeHit();
}

void EnemyMeleeWeaponDamageView::DamageObstacle() {
    const Ref<IDamageable> obstacle = _obstacleTrigger->Obstacle();
    if (!obstacle || obstacle->IsDead()) return;
    // Obstacles take the same damage as characters, but with an impact scale of 0 and no blood.
    Hurt(*obstacle, 0);
    Model->OnMeleeHit();
}

void EnemyMeleeWeaponDamageView::Hurt(IDamageable& target, float scaleImpact) {
    target.ApplyDamage({.Damage = Model->OverrideDamage,
                        .HitDirection = FlatWay(Owner().Transform().Position(), target.GetPosition()),
                        .ScaleImpact = scaleImpact});
}

// With _staticVfx on and an owner present, the point lies 0.2 ahead of the owner: one at (4, 0, 0)
// facing along Z gives (4, 0, 0.2). Otherwise the contact is used as it is.
Vector3 EnemyMeleeWeaponDamageView::EffectPoint(Vector3 contact) const {
    constexpr float Ahead = 0.2f;
    const Ref<IDamageable> owner = _staticVfx ? WeaponOwner() : nullptr;
    return owner ? owner->GetPosition() + owner->GetTransform()->Forward() * Ahead : contact;
}

}  // namespace game
