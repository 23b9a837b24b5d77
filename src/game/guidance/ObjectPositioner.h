#pragma once

namespace game {

/// Beside a trigger collider: when the hero comes, an object is put at a point. Its size is 1 then.
class ObjectPositioner final : public Component {
public:
    void ActivatePositioner();
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Transform> _point;
    Ref<Transform> _objectToMove;

public:
    DECLARE_REFLECTION(ObjectPositioner)
};

/// Begins with the positioner that is nearest to the hero, and again whenever she is about to be put at a checkpoint.
class ObjectPositionerOnStartChecker final : public Component {
public:
    void Construct(PlayerCharacterController& character);
    void CheckClosest();

    void OnStart() override;
    /// Those below it, if designers list none.
    void FillUnset() override;

private:
    std::vector<Ref<ObjectPositioner>> _objectsToCheck;
    Ref<PlayerCharacterController> _characterController;

public:
    DECLARE_REFLECTION(ObjectPositionerOnStartChecker)
};

}  // namespace game
