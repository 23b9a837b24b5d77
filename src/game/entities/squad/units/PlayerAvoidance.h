#pragma once

namespace game {

/// Beside a trigger around a unit: it steps aside when the hero walks into it.
class PlayerAvoidance final : public Component {
public:
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnUpdate() override;
    void OnDisable() override { LetPass(); }

    DECLARE_REFLECTION(PlayerAvoidance)

private:
    void StepAside();
    void LetPass();

    float _avoidDistance = 1.5f;
    float _updateInterval = 0.1f;

    Ref<SquadUnitCharacterController> _unit;
    Ref<Transform> _player;
    Ref<SceneObject> _avoidPoint;
    float _timeToUpdate = 0;
};

}  // namespace game
