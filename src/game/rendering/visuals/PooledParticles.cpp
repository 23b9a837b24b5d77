/*
 * Returns pooled effects without help from whoever took them. One type relies on a timer alone;
 * the other listens for the end of its particles and keeps a timer as a fallback. Both timers
 * start on enabling and are cancelled on disabling, so an old one can't cut short the next use.
 */
#include "game/rendering/visuals/PooledParticles.h"

#include "engine/objects/Pool.h"

namespace game {

DEFINE_REFLECTION(AutoDespawnParticleSystem, NoBase, _particleSystem, _despawnDelay)
DEFINE_REFLECTION(ParticleObject, NoBase, _particleSystem)
REGISTER_TYPE(AutoDespawnParticleSystem);
REGISTER_TYPE(ParticleObject);

void AutoDespawnParticleSystem::FillUnset() {
    if (!_particleSystem) _particleSystem = Owner().Get<ParticleSystem>();
}
void AutoDespawnParticleSystem::OnEnable() {
    _despawn = After(_despawnDelay, Bind<&AutoDespawnParticleSystem::Despawn>(this));
}
void AutoDespawnParticleSystem::Despawn() {
    // Particles still alive would otherwise go back into the pool with the object.
    if (_particleSystem) _particleSystem->Clear();
    Pool::Return(Ref<Object>(this));
}

void ParticleObject::FillUnset() {
    if (!_particleSystem) _particleSystem = Owner().Get<::engine::ParticleSystem>();
}
void ParticleObject::OnWake() {
    FillUnset();  // made by code
    // Added once on waking, whereas the timer is started at each enabling.
    if (_particleSystem) _particleSystem->OnStopped.Add(Bind<&ParticleObject::Return>(this));
}
void ParticleObject::OnEnable() {
    constexpr double FallbackDespawnDelay = 5;
    _fallback = After(FallbackDespawnDelay, Bind<&ParticleObject::Return>(this), ClockKind::Unscaled);
}
void ParticleObject::Return() { Pool::Return(Ref<Object>(this)); }

}  // namespace game
