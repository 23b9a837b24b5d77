/*
 * Holds the data of one enemy and raises the events by which its parts hear of changes. Damage
 * lowers the health and reports when none is left; the death itself is a separate call. Two claims
 * on others run alongside the target: the enemy is signed in as hunter with a character, or holds
 * a place at an obstacle. Operations that change the target give these back first, since a claim
 * that is forgotten would stay with its owner. Restore ends a life and InitData begins the next.
 */
#include "game/entities/enemies/model/BaseEnemyModel.h"

#include "game/config/GameConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"

namespace game {

DEFINE_REFLECTION(BaseEnemyModel, FighterModel, AS(_serializedEnemyData, "EnemyData"), IsDebug)

BaseEnemyModel::~BaseEnemyModel() = default;

const EnemyConfig& BaseEnemyModel::EnemyConfig() { return *GameConfig::Instance->Enemy; }

void BaseEnemyModel::SetData(Ptr<IEnemyData> data) {
    _runtimeEnemyData = std::move(data);
    // Reads EnemyData(), so the new data has to be in place. Health is not touched here; it
    // follows with the next ResetHealth.
    RefreshEndAttackDistance();
    IsPathCompleted = false;
    AppearType = EnemyAppearType::Wall;
    IsDamageBlocked = false;
}

void BaseEnemyModel::RefreshEndAttackDistance() {
    EndAttackDistance = EnemyData()->IsRangeWeapon ? AttackRadius() : EnemyData()->MeleeWeaponRadius;
}

// Lives

void BaseEnemyModel::InitData() {
    IsDead = false;
    Target = {};
    IsOverlapActivated = true;
    ReleaseAttackPoint();
    RefreshEndAttackDistance();
    IsPathCompleted = IsGuard = false;
    BoostHandler = {};
    LastAttacker = {};
    IsObstacleAttackActive = false;
    IsRightLastHit = false;
    LastHitDirection = {};
    _angryUntil = 0;
    ResetHealth();
    OnInit();
}

void BaseEnemyModel::Restore() {
    // Has to come before InitData, which empties Target: the hunted character is known only
    // through it.
    ReleaseCharacter();
    OnRestore();
    InitData();
}

void BaseEnemyModel::CallDeadEvent() {
    ReleaseCharacter();
    ReleaseAttackPoint();
    IsObstacleAttackActive = false;
    IsDead = true;
    OnObstacleAttackActiveChanged(false);
    OnDead();
    IsRightLastHit ? OnDeadFromRight() : OnDeadFromLeft();
}

// Health

void BaseEnemyModel::ResetHealth() {
    _maxHealth = EnemyData()->GetMaxHp();
    // Gunners have half the health, rounded down but at least 1: 25 becomes 12, and 1 stays 1.
    if (EnemyData()->IsRangeWeapon) _maxHealth = std::max(1, _maxHealth / 2);
    _currentHealth = _maxHealth;
    OnHealthInit();
}

void BaseEnemyModel::CallReceiveDamageEvent(int damage, bool isCharacter, bool isCritical, int critLevel) {
    if (IsDead) return;
    if (!isCharacter) damage = RoundToInt(BoostHandler.Apply(BoostType::DamageReceive, static_cast<float>(damage)));
    // Health stops at 0, but the full damage is shown: 50 against 20 left gives 0 and a displayed
    // 50. Zero only raises OnHealthOver; IsDead is set in CallDeadEvent.
    _currentHealth = std::max(0, _currentHealth - damage);
    OnHealthUpdate(_maxHealth, _currentHealth);
    if (_reactions.MayRepeat(EnemyConfig().Combat.EnemyDamageImpactReloadTime)) OnDamaged();
    OnDamageVisualize(damage, isCritical, critLevel);
    if (_currentHealth == 0) OnHealthOver();
}

// Targets

void BaseEnemyModel::SetTarget(const Ref<IDamageable>& target) {
    // Both comparisons need the old target, so Target changes last. The same character or obstacle
    // again keeps its claim.
    if (Cast<IDamageableCharacter>(target) != HuntedCharacter()) ReleaseCharacter();
    if (Cast<IObstacle>(target) != _claimedObstacle) ReleaseAttackPoint();
    Target = target;
}

void BaseEnemyModel::ReleaseCharacter() {
    const Ref<IDamageableCharacter> character = HuntedCharacter();
    const Ref<IEnemyDamageable> self = OnEnemyRequest();
    if (character && self) character->RemoveHunter(self);
}

void BaseEnemyModel::CallCharacterCatchedEvent(const Ref<IDamageableCharacter>& character) {
    SetTarget(character);
    character->AddHunter(OnEnemyRequest());
    OnCharacterCatched(character);
}

void BaseEnemyModel::CallProvokedEvent(const Ref<IDamageableCharacter>& character) {
    constexpr float AngerSeconds = 5;
    // Hit by A at second 10, it is angry until 15. B at 12 is ignored while A lives and is hunted;
    // A at 12 extends the anger to 17 without signing in twice. From 17 on, B can draw it away.
    if (IsAngry() && IsTargetAlive() && HuntedCharacter() && HuntedCharacter() != character) return;
    _angryUntil = Clock::Time() + AngerSeconds;
    if (HuntedCharacter() != character) CallCharacterCatchedEvent(character);
}
bool BaseEnemyModel::IsAngry() const { return Clock::Time() < _angryUntil; }

void BaseEnemyModel::CallCharacterLostEvent() {
    ReleaseCharacter();
    // Listeners can still read whom it lost, as Target is emptied only afterwards.
    OnTargetLost();
    Target = {};
}

void BaseEnemyModel::CallAttackReleaseEvent() {
    ReleaseCharacter();
    OnAttackRelease();
    Target = {};
}

void BaseEnemyModel::CallTargetDeterminatedEvent(const Ref<IDamageable>& obstacle) {
    SetTarget(obstacle);
    OnTargetDeterminated();
}

void BaseEnemyModel::CallNullTargetDeterminatedEvent(const Ref<IDamageable>& obstacle) {
    SetTarget(obstacle);
    OnNullTargetDeterminated();
}

void BaseEnemyModel::ForgetFullObstacle() {
    if (!HuntedCharacter() && !_claimedAttackPoint) Target = {};
}

void BaseEnemyModel::ClaimAttackPoint(const Ref<IObstacle>& obstacle) {
    // A place it already has is kept. If the last claim brought none, it asks the same obstacle
    // again.
    if (_claimedObstacle == obstacle && _claimedAttackPoint) return;
    ReleaseAttackPoint();
    _claimedObstacle = obstacle;
    _claimedAttackPoint = obstacle->ClaimAttackPoint(EnemyTransform->Position());
}

void BaseEnemyModel::ReleaseAttackPoint() {
    // Both fields are emptied before the obstacle is called, so a repeated release gives nothing
    // back twice.
    const std::optional<Vector3> point = std::exchange(_claimedAttackPoint, {});
    const Ref<IObstacle> obstacle = std::exchange(_claimedObstacle, {});
    if (obstacle && point) obstacle->ReleaseAttackPoint(*point);
}

void BaseEnemyModel::CallObstacleAttackStateChangedEvent(bool isActive) {
    OnObstacleAttackActiveChanged(IsObstacleAttackActive = isActive);
}

// Ways, places, weapons

void BaseEnemyModel::CallSlowDownStartEvent(float speedCoef) {
    IsSlowDown = true;
    OnSlowDownStart(speedCoef);
}
void BaseEnemyModel::CallSlowDownStopEvent() {
    // The flag falls after the event, so listeners still find IsSlowDown true, as they do at the
    // start.
    OnSlowDownStop();
    IsSlowDown = false;
}

void BaseEnemyModel::CallZoneIdleEvent(const Ref<Transform>& point) {
    IsGuard = true;
    ZonePoint = point;
    OnZoneIdle();
}
void BaseEnemyModel::CallZoneAppearEvent(const Ref<Transform>& point) {
    IsGuard = true;
    ZonePoint = point;
    OnZoneAppear();
}

void BaseEnemyModel::CallFenceScanEvent() { OnFenceScan.IsEmpty() ? OnFenceNotExist() : OnFenceScan(); }

void BaseEnemyModel::CallTakeOutRangeWeaponEvent() {
    if (EnemyData()->IsRangeWeapon) OnRangeWeaponTakeOut();
}

}  // namespace game
