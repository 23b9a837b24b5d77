/*
 * Plays particles on the model's events. The damage and tool boost systems are fixed and played
 * directly, while the EffectFX kinds are spawned from a pool and kept in _active, one instance for
 * each kind. A stopped effect stays there until its End timer gives it back, so a start in the
 * meantime can take it up again.
 */
#include "game/entities/character/views/VFXCharacterView.h"

#include "engine/objects/Pool.h"

namespace game {

namespace {
constexpr float OneShotSeconds = 3;
}

DEFINE_REFLECTION(VFXCharacterView::EffectEntry, NoBase, Effect, Prefab, AttachPoint)
DEFINE_REFLECTION(VFXCharacterView, NoBase, _damageFX, _toolBoostFX, _effects, _despawnDelay, _defaultAttachPoint)
REGISTER_TYPE(VFXCharacterView);

VFXCharacterView::VFXCharacterView() = default;
VFXCharacterView::~VFXCharacterView() = default;

void VFXCharacterView::OnSubscribeEvents() {
    // The reference is captured at subscribing; if it is unset, the handler does nothing.
    const auto play = [this](const Ref<ParticleSystem>& particles) {
        return Bind(this, [particles] {
            if (particles) particles->Play();
        });
    };
    const auto stop = [this](const Ref<ParticleSystem>& particles) {
        return Bind(this, [particles] {
            if (particles) particles->Stop();
        });
    };
    subscriptions.Add(Model->OnDamaged, play(_damageFX));
    subscriptions.Add(Model->OnBoostToolStart, play(_toolBoostFX));
    subscriptions.Add(Model->OnBoostToolComplete, stop(_toolBoostFX));
    subscriptions.Add(Model->OnStartEffectFX, Bind<&VFXCharacterView::HandleStartEffect>(this));
    subscriptions.Add(Model->OnStopEffectFX, Bind<&VFXCharacterView::HandleStopEffect>(this));
    subscriptions.Add(Model->OnDead, Bind<&VFXCharacterView::StopAllEffects>(this));
    subscriptions.Add(Model->OnRestore, Bind<&VFXCharacterView::StopAllEffects>(this));
}

// GiveBack erases the entry, so the loop takes the first one again and again instead of iterating
// over a map that changes.
void VFXCharacterView::OnUnsubscribeEvents() {
    while (!_active.empty()) GiveBack(_active.begin()->first);
}

void VFXCharacterView::HandleStartEffect(EffectFX effect) {
    if (effect == EffectFX::None || effect == EffectFX::All) return;
    // A second Revive gives back the running instance first and so starts afresh with its full
    // time.
    if (effect == EffectFX::Revive) GiveBack(effect);  // plays once and ends by itself
    Running& running = _active[effect];
    // An effect restarted during its despawn delay keeps its instance, and the old timer must not
    // take it away.
    running.End.Cancel();
    if (!running.Instance) running.Instance = Spawn(effect);
    if (!running.Instance) {
        // Nothing could be spawned, so the entry just made by operator[] goes again.
        _active.erase(effect);
        return;
    }
    running.Instance->Play();
    if (effect == EffectFX::Revive) EndAfter(effect, OneShotSeconds);
}

void VFXCharacterView::HandleStopEffect(EffectFX effect) {
    for (auto& [kind, running] : _active) {
        const bool isMeant = effect == EffectFX::All || effect == kind;
        // Revive has its own timer. An effect that is already ending is passed over, so repeated
        // stops don't put off its return.
        if (!isMeant || kind == EffectFX::Revive || running.End.IsPending()) continue;
        if (running.Instance) running.Instance->Stop();
        // The kind is already a key, so EndAfter inserts nothing into the map during this loop.
        EndAfter(kind, _despawnDelay);
    }
}

void VFXCharacterView::EndAfter(EffectFX effect, float seconds) {
    _active[effect].End = After(seconds, Bind(this, [this, effect] { GiveBack(effect); }));
}

void VFXCharacterView::GiveBack(EffectFX effect) {
    const auto found = _active.find(effect);
    if (found == _active.end()) return;
    Running running = std::move(found->second);
    _active.erase(found);
    running.End.Cancel();
    if (!running.Instance) return;
    running.Instance->Stop(true, StopMode::Clear);
    Pool::Return(running.Instance);
}

Ref<ParticleSystem> VFXCharacterView::Spawn(EffectFX effect) {
    // Searched from the back: if a kind is listed twice, the last entry counts.
    const auto entry = std::ranges::find(_effects.rbegin(), _effects.rend(), effect, &EffectEntry::Effect);
    if (entry == _effects.rend() || !entry->Prefab) return {};
    // The entry's own point comes first, then the default one, then the character itself.
    const Ref<Transform> place = entry->AttachPoint.Or(_defaultAttachPoint);
    return Pool::Take(*entry->Prefab, Ref<SceneObject>(place ? place->Owner() : Owner()));
}

}  // namespace game
