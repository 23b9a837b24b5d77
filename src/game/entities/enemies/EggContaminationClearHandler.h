#pragma once

namespace game {

/// On what the Murk has grown around an egg. Once the egg is dead its roots fade one after the other, from the inside
/// out.
class EggContaminationClearHandler final : public Component {
public:
    /// Switches its object off at the end.
    Task<> ClearAreaAsync();

    void FillUnset() override;
    DECLARE_REFLECTION(EggContaminationClearHandler)

private:
    Task<> DissolveAsync(Ref<MeshRenderer> tentacle, float delay);

    std::vector<Ref<MeshRenderer>> _tentacleMeshRenderers;
    Ptr<ParticleSystem> _clearParticlePrefab;
    // Seconds
    float _dissolveDuration = 0.8f;
    float _particleSpawnDelay = 0.05f;  // from one to the next
    float _rootDisableDelayBeforeDissolve = 1;
    float _rootDisableDelayAfterDissolve = 0;
};

}  // namespace game
