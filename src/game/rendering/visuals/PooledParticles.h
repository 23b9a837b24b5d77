#pragma once

// On effects out of the engine's pool: they bring themselves back.

namespace game {

/// Goes back some time after it was taken, whatever it still shows.
class AutoDespawnParticleSystem final : public Component {
public:
    void Despawn();

    void OnEnable() override;
    void OnDisable() override { _despawn.Cancel(); }
    void FillUnset() override;
    DECLARE_REFLECTION(AutoDespawnParticleSystem)

private:
    Ref<::engine::ParticleSystem> _particleSystem;
    float _despawnDelay = 0;
    TimerHandle _despawn;
};

/// Goes back when the last particle has gone, and if that never happens after five seconds of real time.
class ParticleObject final : public Component {
public:
    const Ref<::engine::ParticleSystem>& ParticleSystem() const { return _particleSystem; }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _fallback.Cancel(); }
    void FillUnset() override;
    DECLARE_REFLECTION(ParticleObject)

private:
    void Return();

    Ref<::engine::ParticleSystem> _particleSystem;
    TimerHandle _fallback;
};

}  // namespace game
