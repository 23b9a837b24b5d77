/*
 * Joins health, attack places and colliders into one target for enemies. Waking sets up the
 * health, starting registers the colliders, and destruction undoes both. ApplyDamage and Break
 * both end in HandleDead, once for each death, until ReviveAction restores the health.
 */
#include "game/raids/PlayerTransport.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/stats/StatsController.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/entities/weapons/ObstacleColliderResolver.h"
#include "game/home/stations/ITransportService.h"

namespace game {

DEFINE_REFLECTION(PlayerTransport, NoBase, AS(_observableId, "ObservableID"), _statsController, _hpHandler,
                  _slotsHandler, _obstacleColliders)
REGISTER_TYPE(PlayerTransport);

void PlayerTransport::FillUnset() {
    if (!_statsController) _statsController = Owner().Get<StatsController>();
}

void PlayerTransport::OnWake() {
    const auto bought = static_cast<float>(_services.Transport->CurrentStats().Hp);
    // Before Init, which fills the health up: the bought points have to be in the stat by then.
    _statsController->GetStat(StatID::Health)->AddModifier(StatModifierType::FlatBonus, bought, {});
    _hpHandler.Init(*_statsController, _services.DamageTexts, _services.Sounds);
}

void PlayerTransport::OnStart() {
    if (!_services.ColliderResolver) return;
    for (const Ref<Collider>& collider : _obstacleColliders) _services.ColliderResolver->Register(this, collider);
}

void PlayerTransport::OnDestroy() {
    if (_services.ColliderResolver) {
        for (const Ref<Collider>& collider : _obstacleColliders) _services.ColliderResolver->Unregister(collider);
    }
    _hpHandler.Dispose();
}

// Rounded up, so 0.3 left reads as 1 and not as 0 while the ship still stands.
int PlayerTransport::CurrentHp() const { return static_cast<int>(std::ceil(_hpHandler.CurrentHp())); }
int PlayerTransport::MaxHp() const { return static_cast<int>(std::ceil(_hpHandler.MaxHp())); }

Vector3 PlayerTransport::ClaimAttackPoint(Vector3 from) {
    const std::optional<Vector3> slot = _slotsHandler.Claim(from);
    // Claim gives nothing only if there are no usable places. Then the nearest point of the
    // colliders serves, or the ship's own position without any.
    return slot ? *slot : ObstacleAttackPointResolver::ResolveFromColliders(_obstacleColliders, from, GetPosition());
}

void PlayerTransport::ApplyDamage(const DamageInfo& info) {
    // Later blows on a wreck would otherwise fire OnDead again.
    if (IsDead()) return;
    _hpHandler.ApplyDamage(info.Damage);
    // Fires for the deadly blow too, ahead of OnDead.
    OnDamageReceived();
    if (IsDead()) HandleDead();
}

void PlayerTransport::Break() {
    if (IsDead()) return;
    _hpHandler.LoseAll();
    HandleDead();
}

void PlayerTransport::HandleDead() {
    _slotsHandler.ReleaseAll();
    OnDead();
    OnDeactivateAsWaypointTarget(*this);
}

void PlayerTransport::ReviveAction() {
    // Health first, so that listeners of OnRevived find the ship alive.
    _hpHandler.Revive();
    OnRevived();
}

}  // namespace game
