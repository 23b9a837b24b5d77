/*
 * Turns the contacts of a bullet's trigger collider into events about an enemy, a character or an
 * obstacle. For the hero's side contacts come in two ways, from the physics callback and from a
 * look around when a flight begins, and an enemy found either way ends in Hit. Without a resolver
 * from Initialize both ways report nothing, so it has to come before BeginFlight.
 */
#include "game/entities/weapons/bullets/BulletTriggers.h"

#include "engine/objects/Layers.h"
#include "engine/physics/Physics.h"
#include "game/entities/enemies/EnemyColliderResolver.h"

namespace game {

DEFINE_REFLECTION(BulletTrigger, NoBase, _obstacleGraceDuration)
REGISTER_TYPE(BulletTrigger);
REGISTER_TYPE(EnemyBulletTrigger);

namespace {

Vector3 FlatDirection(Vector3 from, Vector3 to, Vector3 fallback) {
    constexpr float Least = 0.001f;
    for (const Vector3 way : {to - from, fallback}) {
        // A way straight up flattens to nothing: (0, 3, 0) becomes (0, 0, 0), fails the test
        // below, and the fallback gets its turn.
        const Vector3 flat = ProjectOnPlane(way, Vector3::Up);
        if (flat.SqrLength() > Least) return flat.Normalized();
    }
    return Vector3::Forward;
}

}  // namespace

void BulletTrigger::BeginObstacleGrace() { _obstacleGraceEndTime = Clock::Time() + _obstacleGraceDuration; }

void BulletTrigger::Hit(const Ref<IEnemyDamageable>& enemy, Vector3 from, Vector3 to, Vector3 point, bool isImmediate) {
    // Before the event, since its listener may call BeginFlight at once, which clears the flag.
    // Set afterwards, it would shut the new flight's contacts out.
    _isConsumed = true;
    OnTargetTriggered({.Damageable = enemy,
                       .Direction = FlatDirection(from, to, Owner().Transform().Forward()),
                       .HitPoint = point,
                       .IsImmediate = isImmediate});
}

void BulletTrigger::OnTriggerEnter(Collider& other) {
    if (_isConsumed || !_colliderResolver) return;
    const Vector3 place = Owner().Transform().Position();
    if (const Ref<IEnemyDamageable> enemy = _colliderResolver->TryResolve(Ref<Collider>(&other))) {
        // The enemy it is leaving uses up nothing, so the flight can still report somebody else.
        if (enemy != _left) Hit(enemy, place, other.WorldBounds().Center, other.ClosestPoint(place), false);
    } else if (Clock::Time() >= _obstacleGraceEndTime && !FliesPast(other)) {
        _isConsumed = true;
        OnObstacleTriggered();
    }
}

bool BulletTrigger::FliesPast(const Collider& obstacle) const {
    constexpr float Back = 0.5f;  // it may have begun in there
    constexpr float Length = 20;  // longer than any flight
    const Transform& transform = Owner().Transform();
    // The ray starts 0.5 behind the bullet, so it reaches 19.5 ahead. Only the obstacle's own
    // layer counts, and if another collider of that layer comes first, this one counts as passed.
    const auto hit = Physics::Current()->Raycast(transform.Position() - transform.Forward() * Back, transform.Forward(),
                                                 Length, LayerMask::Of(obstacle.Owner().Layer()), Triggers::Ignore);
    return !hit || hit->Target != Ref<const Collider>(&obstacle);
}

void BulletTrigger::BeginFlight(const Ref<IEnemyDamageable>& left) {
    _left = left;
    // Has to come before the look around: a hit found there sets the flag again, and that must
    // last.
    _isConsumed = false;
    Owner().SetActive(true);
    HitWhoIsHere();
}

void BulletTrigger::HitWhoIsHere() {
    constexpr float Radius = 0.2f;
    constexpr float BackOffset = 0.4f;
    if (!_colliderResolver) return;
    const Transform& transform = Owner().Transform();
    const Vector3 place = transform.Position();
    std::array<Ref<Collider>, 8> found;
    const int count = Physics::Current()->OverlapSphere(place, Radius, Layers::MeetingWith(Owner().Layer()), found);
    for (int i = 0; i < count; ++i) {
        const Ref<Collider>& collider = found[static_cast<size_t>(i)];
        const Ref<IEnemyDamageable> enemy = _colliderResolver->TryResolve(collider);
        if (!enemy || enemy == _left) continue;
        // The point lies 0.4 behind the bullet. Measured from there, the direction stays usable
        // even when the bullet sits right at the collider's centre.
        const Vector3 origin = place - transform.Forward() * BackOffset;
        return Hit(enemy, origin, collider->WorldBounds().Center, origin, true);
    }
}

void EnemyBulletTrigger::OnTriggerEnter(Collider& other) {
    const Ref<IDamageableCharacter> character = other.Owner().Get<IDamageableCharacter>();
    if (!character) return OnObstacleTriggered();
    const Transform& transform = Owner().Transform();
    // One unit back, so that a bullet already at the character's position still gets a direction:
    // from (0, 0, -1) to (0, 0, 0) gives (0, 0, 1).
    const Vector3 from = transform.Position() - transform.Forward();
    OnTargetTriggered(character, ProjectOnPlane(other.Owner().Transform().Position() - from, Vector3::Up).Normalized());
}

}  // namespace game
