#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// Particles on the body: for blows, boosts, and effects that last.
class VFXCharacterView final : public CharacterView {
public:
    struct EffectEntry {
        EffectFX Effect = EffectFX::None;
        Ptr<ParticleSystem> Prefab;
        Optional<Transform> AttachPoint;
        DECLARE_REFLECTION(EffectEntry)
    };

    VFXCharacterView();
    ~VFXCharacterView() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

    DECLARE_REFLECTION(VFXCharacterView)

private:
    /// The one instance of a kind, until it was given back.
    struct Running {
        Ref<ParticleSystem> Instance;
        TimerHandle End;
    };

    void HandleStartEffect(EffectFX effect);
    void HandleStopEffect(EffectFX effect);
    void StopAllEffects() { HandleStopEffect(EffectFX::All); }
    void EndAfter(EffectFX effect, float seconds);
    void GiveBack(EffectFX effect);
    Ref<ParticleSystem> Spawn(EffectFX effect);

    Ref<ParticleSystem> _damageFX;
    Optional<ParticleSystem> _toolBoostFX;
    std::vector<EffectEntry> _effects;
    float _despawnDelay = 0.2f;
    Optional<Transform> _defaultAttachPoint;
    std::map<EffectFX, Running> _active;
};

}  // namespace game
