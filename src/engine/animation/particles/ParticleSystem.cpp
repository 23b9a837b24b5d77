/*
 * Ties a ParticleSimulation to a scene object and tells the game what becomes of its particles.
 * Enabled systems stand in one shared list, which the frame loop walks twice: first each system
 * takes its step and raises OnExpired, then those whose whole effect is over raise OnStopped.
 * _wasAlive links the two: NoteLife sets it on a system and on those above it, and TellEnd takes
 * it back when it reports the end.
 */
#include "engine/animation/particles/ParticleSystem.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "engine/data/TypeRegistry.h"
#include "engine/objects/PassList.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(ParticleSystem, NoBase, AS(_simulation.Settings, "Effect"), _playOnActivate, _unscaled)
REGISTER_TYPE(ParticleSystem);

namespace {

PassList& AtWork() {
    // Never deleted, so that systems disabled while the program shuts down still find it.
    static PassList& systems = *new PassList;
    return systems;
}

}  // namespace

/// Only those that are switched on.
template <class Call>
void ParticleSystem::ForAll(bool withChildren, const Call& call) {
    if (!withChildren) {
        if (IsActiveAndEnabled()) call(*this);
        return;
    }
    for (const Ref<ParticleSystem>& system : Owner().GetAllBelow<ParticleSystem>()) {
        if (system && system->IsActiveAndEnabled()) call(*system);
    }
}

void ParticleSystem::Play(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
        system._simulation.Play();
        system.NoteLife();
    });
}

void ParticleSystem::Stop(bool withChildren, StopMode mode) {
    ForAll(withChildren, [&](ParticleSystem& system) {
        // OnStopped is not raised here but by TellEnd in the frame loop, once no particles or
        // orders are left below either.
        system._simulation.Stop();
        if (mode == StopMode::Clear) system._simulation.Clear();
    });
}

void ParticleSystem::Clear(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) { system._simulation.Clear(); });
}

void ParticleSystem::Emit(int count) {
    if (!IsActiveAndEnabled()) return;
    _simulation.Emit(count, Owner().Transform().LocalToWorld());
    NoteLife();
}

/// It is a part of every effect above it, and keeps them alive.
void ParticleSystem::NoteLife() {
    for (Ref<SceneObject> object(Owner()); object; object = object->Parent()) {
        if (const Ref<ParticleSystem> system = object->Get<ParticleSystem>()) system->_wasAlive = true;
    }
}

void ParticleSystem::Simulate(float seconds) {
    if (!IsActiveAndEnabled()) return;
    std::vector<Particle> expired;
    _simulation.Simulate(seconds, Owner().Transform().LocalToWorld(), expired);
    // Before the handlers run: one that deactivates the system clears _wasAlive, and a later note
    // would set it again.
    NoteLife();
    Pay(expired);
}

bool ParticleSystem::IsAlive() const {
    if (_simulation.IsAlive()) return true;
    const auto isAliveBelow = [](const auto& self, const SceneObject& object) -> bool {
        bool isAlive = false;
        object.ForEachChild([&](const SceneObject& child) {
            // An inactive or doomed child is skipped with everything below it. An object without a
            // system is still searched, as its children may have one.
            if (isAlive || !child.IsActive() || child.IsDoomed()) return;
            const Ref<ParticleSystem> system = child.Get<ParticleSystem>();
            isAlive = (system && system->_simulation.IsAlive()) || self(self, child);
        });
        return isAlive;
    };
    return isAliveBelow(isAliveBelow, Owner());
}

void ParticleSystem::Pay(const std::vector<Particle>& expired) {
    // A handler may destroy this very system. The list belongs to the caller and not to the
    // simulation, so handlers may also emit or clear while it is walked.
    const detail::Hold hold(LifeOf(*this));
    for (const Particle& particle : expired) OnExpired.RaiseGuarded(particle);
}

void ParticleSystem::Advance() {
    const float delta = _unscaled ? Clock::UnscaledDelta() : Clock::Delta();
    const Matrix4& place = Owner().Transform().LocalToWorld();
    // While time stands still nothing ages, but local particles must still go along with an object
    // that is moved.
    if (delta == 0) return _simulation.Follow(place);
    std::vector<Particle> expired;
    _simulation.Step(delta, place, expired);
    Pay(expired);
}

void ParticleSystem::TellEnd() {
    if (!_wasAlive || IsAlive()) return;
    // Cleared before the event, so that a handler which plays the effect again sets it anew and
    // hears of the next end too.
    _wasAlive = false;
    const detail::Hold hold(LifeOf(*this));
    OnStopped();
}

void ParticleSystem::OnEnable() {
    AtWork().Add(*this, _place);
    if (_playOnActivate) Play();
}

void ParticleSystem::OnDisable() {
    AtWork().Remove(_place);
    _simulation.Stop();
    // These particles vanish without OnExpired, and with _wasAlive cleared this system raises no
    // OnStopped for them either.
    _simulation.Clear();
    _wasAlive = false;
}

void Particles::Advance() {
    AtWork().ForEach([](Component& system) { static_cast<ParticleSystem&>(system).Advance(); });
    // When all have moved: an effect is over with the last of its children.
    AtWork().ForEach([](Component& system) { static_cast<ParticleSystem&>(system).TellEnd(); });
    InterfaceParticles::AdvanceAll();
}

}  // namespace engine
