/*
 * Answers the enemy model's requests to look around, and reports back through the model's events.
 * Character checks go through FindWanted, which holds the rules of choice, and IsInSight, which
 * tests range and walls; obstacles and fences have searches of their own. All searches write into
 * one buffer, so a result has to be used up before the next search. A last small view answers
 * requests for the aim point.
 */
#include "game/entities/enemies/views/OverlapEnemyView.h"

#include "engine/physics/Physics.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/AimTargetPoint.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/weapons/IEntityCombatConfig.h"
#include "game/entities/weapons/ObstacleColliderResolver.h"

namespace game {

DEFINE_REFLECTION(OverlapEnemyView, NoBase, _isCheckDelay, _enemyCheckDelay)
REGISTER_TYPE(OverlapEnemyView);
REGISTER_TYPE(AimTargetEnemyView);
REGISTER_TYPE(AimTargetPoint);

namespace {
constexpr float ObstacleCheckInterval = 0.2f;  // seconds
constexpr float FenceRadius = 1;
}  // namespace

void OverlapEnemyView::Construct(CharacterColliderResolver& characterColliderResolver,
                                 IEntityCombatConfig& entityCombatConfig,
                                 Optional<ObstacleColliderResolver> obstacleColliderResolver) {
    // Both are kept as plain pointers, so they have to outlive this view.
    _characterColliderResolver = &characterColliderResolver;
    _entityCombatConfig = &entityCombatConfig;
    _obstacleColliderResolver = obstacleColliderResolver;
}

void OverlapEnemyView::OnSubscribeEvents() {
    using Self = OverlapEnemyView;
    subscriptions.Add(Model->OnCharacterOverlap, Bind<&Self::OnCharacterOverlap>(this));
    subscriptions.Add(Model->OnCharacterWaveOverlap, Bind<&Self::OnCharacterWaveOverlap>(this));
    subscriptions.Add(Model->OnObstacleOverlap, Bind<&Self::OnObstacleOverlap>(this));
    subscriptions.Add(Model->OnNearFenceOverlap, Bind<&Self::OnNearFenceOverlap>(this));
}

Vector3 OverlapEnemyView::Position() const { return Owner().Transform().Position(); }

// Returns a window into _found, not a copy: the next call overwrites it. It holds 32 colliders at
// most.
std::span<const Ref<Collider>> OverlapEnemyView::Search(Vector3 center, float radius, LayerMask layers) {
    const int count = Physics::Current()->OverlapSphere(center, radius, layers, _found);
    return std::span(_found).first(static_cast<size_t>(count));
}

// Characters

void OverlapEnemyView::OnCharacterOverlap() {
    if (_isCheckDelay && !_characterChecks.MayRepeat(_enemyCheckDelay)) return;
    if (Model->IsTargetAlive() && Model->ClaimedAttackPoint()) return;  // busy with an obstacle
    const Ref<IDamageableCharacter> hunted = Model->HuntedCharacter();
    const Ref<IDamageableCharacter> wanted = FindWanted(true);
    if (wanted && wanted != hunted) Model->CallCharacterCatchedEvent(wanted);
    // Reads the model's target now, not the one from before the catch, so a change made by the
    // event above already counts. An angry enemy doesn't lose its target by sight, only by its
    // death.
    const auto isLost = [this] { return !Model->IsAngry() && !IsInSight(Model->Target->GetPosition()); };
    if (hunted && (!Model->IsTargetAlive() || isLost())) Model->CallCharacterLostEvent();
}

// Unlike the normal check, this has no delay, needs no free line of sight and reports the
// character even if it is already hunted.
void OverlapEnemyView::OnCharacterWaveOverlap() {
    if (const Ref<IDamageableCharacter> wanted = FindWanted(false)) Model->CallCharacterCatchedEvent(wanted);
}

Ref<IDamageableCharacter> OverlapEnemyView::FindWanted(bool mustBeSeen) {
    const Ref<IDamageableCharacter> hunted = Model->HuntedCharacter();
    const EnemyData& kind = *Model->EnemyData();
    // The boss of a place comes for whoever hurts him, past those who stand nearer and step aside.
    if (kind.IsBoss && Model->IsGuard && Model->IsAngry() && hunted && Model->IsTargetAlive()) return hunted;
    // Stands after the boss's rule, so an angry boss keeps its living target even while the search
    // is switched off.
    if (!Model->IsOverlapActivated) return {};
    Ref<IDamageableCharacter> nearest;
    float least = std::numeric_limits<float>::max();
    for (const Ref<Collider>& collider : Search(Position() + kind.Offset, _entityCombatConfig->EndOverlapAttackRadius(),
                                                Model->EnemyConfig().Overlap.Layer)) {
        const Ref<IDamageableCharacter> character = _characterColliderResolver->TryResolve(collider);
        // It is one of those who hunt its own.
        if (!character || (character != hunted && character->IsHuntedByMost())) continue;
        // The sought hero counts as distance 0: at 9 metres he still beats somebody at 3. If sight
        // is required, he must pass that test as well.
        const bool isSought = kind.SeeksHero && Cast<PlayerCharacterController>(character);
        const float distance = isSought ? 0 : HorizontalDistance(Position(), character->GetPosition());
        // The distance is compared first, so that no ray is cast for somebody who couldn't win. At
        // equal distance the one found first stays.
        if (distance >= least || (mustBeSeen && !IsInSight(character->GetPosition()))) continue;
        nearest = character;
        least = distance;
    }
    return nearest;
}

bool OverlapEnemyView::IsInSight(Vector3 place) const {
    // Stricter than the search, which also finds a collider that merely touches the sphere: with a
    // radius of 8, a character whose centre is at 8.3 may be found but isn't in sight. The place
    // is put at the enemy's own height, so the ray runs level.
    return HorizontalDistance(Position(), place) <= _entityCombatConfig->EndOverlapAttackRadius() &&
           IsPathToCharacterFree({place.X, Position().Y, place.Z});
}

bool OverlapEnemyView::IsPathToCharacterFree(Vector3 place) const {
    const EnemyPredictorConfig& config = Model->EnemyConfig().Predictor;
    const Vector3 way = place - Position();
    return !Physics::Current()->Raycast(Position() + config.Offset, way, way.Length(), config.PathToCharacterLayers,
                                        Triggers::Ignore);
}

// Things

void OverlapEnemyView::OnObstacleOverlap() {
    // Its state asks for both in one step, and may have caught somebody just now.
    if (Model->HuntedCharacter() && Model->IsTargetAlive()) return;
    if (Model->EnemyData()->IsRangeWeapon) return;  // it shoots at people, and has nothing that breaks things
    if (!_obstacleColliderResolver || !_obstacleChecks.MayRepeat(ObstacleCheckInterval)) return;
    const EnemyTargetDeterminationConfig& config = Model->EnemyConfig().TargetDetermination;
    Ref<IObstacle> nearest;
    float least = std::numeric_limits<float>::max();
    for (const Ref<Collider>& collider : Search(Position() + config.Offset, config.Radius, config.DeterminationLayer)) {
        const Ref<IObstacle> obstacle = _obstacleColliderResolver->TryResolve(collider);
        const float distance = Distance(Position(), collider->Owner().Transform().Position());
        // Colliders that belong to no obstacle and obstacles already destroyed are passed over, so
        // they can't hide a living one further away.
        if (!obstacle || obstacle->IsDead() || distance >= least) continue;
        nearest = obstacle;
        least = distance;
    }
    // Three results: nothing near makes the model forget its full obstacle, one with a free place
    // becomes the target, and one without is reported as full.
    if (!nearest) return Model->ForgetFullObstacle();
    if (nearest->IsFreePlaceExist()) {
        Model->CallTargetDeterminatedEvent(nearest);
    } else {
        Model->CallNullTargetDeterminatedEvent(nearest);
    }
}

void OverlapEnemyView::OnNearFenceOverlap() {
    const auto fences = Search(Position(), FenceRadius, Model->EnemyConfig().Predictor.FencePredictionLayer);
    if (fences.empty()) return;
    // Turns towards the first fence found, not necessarily the nearest. Height is left out, so the
    // enemy stays upright.
    const Vector3 way = ProjectOnPlane(fences.front()->ClosestPoint(Position()) - Position(), Vector3::Up);
    // If it stands on the closest point there is no direction to look in. The limit is a squared
    // length, so it means 0.001 units.
    if (way.SqrLength() > 1e-6f) Owner().Transform().SetRotation(LookRotation(way));
}

void AimTargetEnemyView::OnSubscribeEvents() {
    // Searched anew at each request, inactive objects included.
    subscriptions.Answer(Model->OnAimTargetPointRequest,
                         Bind(this, [this] { return Owner().GetBelow<AimTargetPoint>(Inactive::Include); }));
}

}  // namespace game
