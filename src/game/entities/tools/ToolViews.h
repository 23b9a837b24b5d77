#pragma once

#include "game/entities/tools/ToolController.h"

namespace game {

class LootableColliderResolver;

/// Beside the trigger collider with which a swinging tool sweeps.
class TriggerToolView final : public ToolView {
public:
    void Construct(Optional<LootableColliderResolver> lootables) { _lootables = std::move(lootables); }
    /// Larger while a critical hit lands.
    void OnCritSize(bool isCrit);

    void OnInitializing() override { SetActive(false); }
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { SetActive(false); }
    void OnTriggerEnter(Collider& other) override;

private:
    void SetActive(bool isActive);

    Vector3 _critTriggerSize{2, 2, 2};
    Optional<SceneObject> _trail;  // seen while it sweeps
    Ref<LootableColliderResolver> _lootables;

public:
    REFLECT(TriggerToolView, _critTriggerSize, _trail)
};

/// In the hand, or across the back. The shape grows wherever the tool is put.
class PositionerToolView final : public ToolView {
public:
    void SetPoints(const Ref<Transform>& back, const Ref<Transform>& hand);

    void OnSubscribeEvents() override;

private:
    void PutTo(bool isInHand);
    void Place();
    float ShownScale() const;
    void Grow();

    Ref<Transform> _shape;
    Ref<Transform> _back;
    Ref<Transform> _hand;
    bool _isInHand = false;
    Tween _growth;

public:
    DECLARE_REFLECTION(PositionerToolView)
};

/// Shows the shape of the present level.
class MeshToolView final : public ToolView {
public:
    void OnSubscribeEvents() override;

private:
    void UpdateShape();

    Ref<SceneObject> _holder;
    Ref<SceneObject> _shown;

public:
    DECLARE_REFLECTION(MeshToolView)
};

/// Sparkles while it hits harder.
class FXToolView final : public ToolView {
public:
    void OnSubscribeEvents() override;

private:
    Ref<ParticleSystem> _boostedFX;

public:
    DECLARE_REFLECTION(FXToolView)
};

}  // namespace game
