/*
 * Lends out effects from a pool for each configured unit and gets them back when they stop.
 * Install builds the pools, TryGetFXSystem tells an effect where it came from, and the effect's
 * own stop event brings it back there. PooledVfxSpawner uses the engine's pool instead, with a
 * fixed time and no event.
 */
#include "game/rendering/FXPoolProvider.h"

#include "engine/objects/Pool.h"

namespace game {

DEFINE_REFLECTION(FXSystem, NoBase, AS(_fx, "FX"))
REGISTER_TYPE(FXSystem);
REGISTER_TYPE(FXPoolData);
DEFINE_REFLECTION(FXPoolUnit, NoBase, FXPoolData, PoolType)
DEFINE_REFLECTION(FXPoolProvider, NoBase, AS(_fxPools, "FXPools"), _poolParent)
REGISTER_TYPE(FXPoolProvider);

void FXSystem::FillUnset() {
    if (!_fx) _fx = Owner().Get<ParticleSystem>();
}
void FXSystem::OnWake() { _fx->OnStopped.Add(Bind<&FXSystem::GiveBack>(this)); }
void FXSystem::Play() { _fx->Play(); }
void FXSystem::GiveBack() {
    // An effect that was never given a pool stays where it is when it stops.
    if (_pool) _pool->SetPooledObject(Ref<FXSystem>(this));
}

void FXPoolProvider::Install(Container& container) {
    container.Bind<FXPoolProvider>().Instance(*this);
    for (FXPoolUnit& unit : _fxPools) unit.Pool = New<FXPoolObject>(*unit.FXPoolData, *_poolParent);
}

FXPoolUnit* FXPoolProvider::Find(FXType fxType) {
    // The first unit of a type wins; a second one of the same type is never reached.
    const auto unit = std::ranges::find(_fxPools, fxType, &FXPoolUnit::PoolType);
    return unit == _fxPools.end() ? nullptr : &*unit;
}

Ref<FXSystem> FXPoolProvider::TryGetFXSystem(FXType fxType) {
    const FXPoolUnit* unit = Find(fxType);
    const Ref<FXSystem> fx = unit ? unit->Pool->GetPooledObject() : nullptr;
    if (fx) fx->Initialize(unit->Pool);
    return fx;
}

void FXPoolProvider::Release(FXType fxType, const Ref<FXSystem>& fx) {
    if (const FXPoolUnit* unit = Find(fxType)) unit->Pool->SetPooledObject(fx);
}

void PooledVfxSpawner::Play(const Ptr<ParticleSystem>& source, Vector3 position, Quaternion rotation) {
    if (!source) return;
    const Ref<ParticleSystem> fx = ::engine::Pool::Take(*source, position, rotation);
    // The return waits for the length of the effect plus the longest life of a particle: with 2 s
    // and 1.5 s it comes after 3.5 s, so that even a particle born at the very end can die out.
    fx->Play();
    ::engine::Pool::Return(fx, fx->Duration() + fx->MaxLifetime());
}

}  // namespace game
