#include "game/entities/character/views/EnemyOverlapHandler.h"

#include "engine/physics/Physics.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/OverlapCharacterView.h"
#include "game/entities/character/views/WeaponCharacterView.h"
#include "game/entities/squad/SquadsConfig.h"

namespace game {

namespace {
/// Nearer enemies count even behind a corner.
constexpr float PathCheckSkipDistance = 0.8f;
/// Enemies are searched by their bodies, but see her by her middle.
constexpr float SeenMargin = 1;
/// Her gun reaches who stands so far inside its range with the edge of his body.
constexpr float AimMargin = 0.5f;
/// So near the crew's gunners fight whoever is after one of them: nobody fights alone.
constexpr float HelpRadius = 12;
}  // namespace

void EnemyOverlapHandler::ForceCheck() {
    _lastCheck = -1e9;
    OnOverlapEnemy();
}

void EnemyOverlapHandler::OnOverlapEnemy() {
    if (!_view->IsCanOverlap()) return;
    // A unit that strayed too far keeps whatever target it has.
    if (!_model->IsPlayerCharacter) _view->CalculatePlayerDistance();
    const float reach = _model->SquadConfig().General.MaxCombatDistanceFromPlayer;
    if (!_model->IsPlayerCharacter && reach > 0 && _view->DistanceToPlayer > reach) return;
    const double now = Clock::Now(ClockKind::Game);
    if (now - _lastCheck < _view->EnemyCheckDelay()) return;
    _lastCheck = now;

    Ref<IEnemyDamageable> enemy = FindClosest(EngageRadius());
    if (!enemy) enemy = FindWhomHeroSees();
    const bool isGunner = !_model->IsPlayerCharacter && _model->IsRangeWeaponAvailable();
    if (!enemy && isGunner) enemy = FindClosest(HelpRadius, true);
    if (enemy) {
        Engage(enemy);
    } else {
        Disengage();
    }
}

// The hero takes on only whom her gun reaches, and without one who has seen her and comes: she would face all others
// idly, unable to work.
float EnemyOverlapHandler::EngageRadius() const {
    if (_model->IsPlayerCharacter) {
        return _model->IsRangeWeaponAvailable()
                   ? _model->Character->WeaponView()->RangeWeapon()->GetRadius() - AimMargin
                   : _view->AttackRadius() - SeenMargin;
    }
    return _view->AttackRadius() + _model->CharacterConfig().Overlap.EnemyOverlapExtraRadius;
}

Ref<IEnemyDamageable> EnemyOverlapHandler::FindClosest(float radius, bool onlyHunting) {
    const Vector3 center = _view->OverlapPosition();
    const int count =
        Physics::Current()->OverlapSphere(center, radius, _model->CharacterConfig().Overlap.Layer, _colliders);
    Ref<IEnemyDamageable> closest;
    float nearest = std::numeric_limits<float>::max();
    for (int i = 0; i < count; ++i) {
        const Ref<IEnemyDamageable> enemy = _resolver->TryResolve(_colliders[static_cast<size_t>(i)]);
        if (!enemy || !enemy->IsActivated() || (onlyHunting && !enemy->IsHunting())) continue;
        const float distance = Distance(center, enemy->GetPosition());
        if (distance >= nearest) continue;
        if (distance > PathCheckSkipDistance && !_model->IsPathToEnemyFree(enemy->GetPosition())) continue;
        closest = enemy;
        nearest = distance;
    }
    return closest;
}

// Her crew helps her also against those whom it doesn't see from where it stands.
Ref<IEnemyDamageable> EnemyOverlapHandler::FindWhomHeroSees() const {
    if (_model->IsPlayerCharacter || !_view->Hero()) return {};
    const CharacterModel& hero = _view->Hero()->Model();
    const Ref<IEnemyDamageable>& enemy = hero.IsTargetValid() ? hero.Target : hero.Noticed;
    return enemy && enemy->IsActivated() && !enemy->IsDead() ? enemy : nullptr;
}

void EnemyOverlapHandler::Engage(const Ref<IEnemyDamageable>& closest) {
    const bool useMelee = ShouldUseMeleeWeapon(Distance(_view->OverlapPosition(), closest->GetPosition()));
    if (_model->IsTargetValid()) {
        const float apart = Distance(closest->GetPosition(), _model->Target->GetPosition());
        if (closest == _model->Target || apart < _model->CharacterConfig().Overlap.MinDistanceToChangeTarget) {
            const Ref<WeaponController>& weapon = _model->Character->WeaponView()->ActiveWeapon();
            const bool hasMelee = weapon && weapon->Model().MeleeWeaponData;
            if (useMelee == hasMelee) return;
            _model->IsInAttackArea = true;
            return ApplyWeapon(useMelee);
        }
        _model->IsInAttackArea = true;
        _model->CallTargetUnnoticedEvent();
    }
    _model->IsInAttackArea = true;
    _model->CallTargetCatchedEvent(closest);
    ApplyWeapon(useMelee);
}

void EnemyOverlapHandler::Disengage() {
    _model->IsInAttackArea = false;
    if (_model->IsTargetValid()) {
        _model->CallTargetLostEvent();
        _model->ChangeIsRangeEnterQuick(false);
    }
    if (const Ref<IEnemyDamageable> enemy = FindClosest(_view->AttackRadius())) {
        _model->CallTargetNoticedEvent(enemy);
    } else {
        _model->CallTargetUnnoticedEvent();
    }
}

bool EnemyOverlapHandler::ShouldUseMeleeWeapon(float distance) const {
    if (!_model->IsRangeWeaponAvailable()) return true;
    const CharacterCombatConfig& combat = _model->CharacterConfig().CharacterCombat;
    return _model->IsPlayerCharacter && !combat.DisableMeleeSwitch &&
           distance <= combat.MeleeOverlapAttackRadius + 0.5f;
}

void EnemyOverlapHandler::ApplyWeapon(bool useMelee) {
    if (useMelee) {
        _model->CallChangeToMeleeAttack();
    } else {
        _model->CallChangeToRangeAttack();
    }
}

}  // namespace game
