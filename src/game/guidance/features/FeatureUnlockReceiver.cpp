/*
 * Lets a feature's button register itself under the feature's ID on waking, and hide and reappear
 * around the unlock window. Hide makes it invisible and untouchable; Receive undoes both and plays
 * the punch and particles.
 */
#include "game/guidance/features/FeatureUnlockReceiver.h"

#include "engine/animation/particles/InterfaceParticles.h"
#include "game/guidance/features/FeatureUnlockData.h"

namespace game {

void FeatureUnlockRegistry::Unregister(IFeatureUnlockReceiver& receiver) {
    // Searched by address, not by ID: a second button that was turned away must not remove the
    // entry of the first.
    std::erase_if(_receivers, [&receiver](const auto& each) { return each.second == &receiver; });
}
Ref<IFeatureUnlockReceiver> FeatureUnlockRegistry::Get(const std::string& id) const {
    const auto found = _receivers.find(id);
    return found == _receivers.end() ? nullptr : found->second;
}

DEFINE_REFLECTION(FeatureUnlockReceiver, NoBase, _data, _content, _target, _particles, _punchPreset)
REGISTER_TYPE(FeatureUnlockReceiver);

std::string FeatureUnlockReceiver::ID() const { return _data ? _data->ID : ""; }

void FeatureUnlockReceiver::OnWake() {
    if (_featureUnlockRegistry) _featureUnlockRegistry->Register(*this);
}
void FeatureUnlockReceiver::OnDestroy() {
    if (_featureUnlockRegistry) _featureUnlockRegistry->Unregister(*this);
}

void FeatureUnlockReceiver::Hide() {
    _content->SetAlpha(0);
    _content->SetBlocksRaycasts(false);  // her thumb may lie there
}
void FeatureUnlockReceiver::Receive() {
    _content->SetBlocksRaycasts(true);
    // Unscaled, so the button fades in even while game time is slowed or stopped.
    Tween::Fade(_content, 1, 0.1f).SetUnscaled();
    if (_target) _punchPreset.CreateTween(*_target);
    for (const Ref<InterfaceParticles>& particles : _particles) particles->Play();
}

}  // namespace game
