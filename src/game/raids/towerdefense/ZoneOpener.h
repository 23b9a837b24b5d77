#pragma once

namespace game {

/// What bars a way until a zone is held: it sinks into the ground, and what shimmers about it fades.
class ZoneOpener final : public Object {
public:
    void OpenZone();
    /// The ground goes in the middle of it.
    void Release();

    DECLARE_REFLECTION(ZoneOpener)

private:
    Ref<SceneObject> _root;                              // switched off at the end
    std::vector<Ref<SceneObject>> _objectsToDeactivate;  // at once: what bars the way
    std::vector<Ref<ParticleSystem>> _particlesToStop;
    std::vector<Ref<Renderer>> _renderersToFade;
    std::vector<Ref<Transform>> _objectsToMoveDown;
    float _effectDuration = 0.5f;
    std::vector<Tween> _tweens;
};

}  // namespace game
